#pragma once

#include "kit/foundation/pub_interface.h"

namespace BKPublic::DaDed::Vessel::UI {

// The servers want to know it with each login and registration.
inline std::string DeviceID() { return PubInterfaceMgr::Instance()->GetPubInterface()->GetDeviceUniqueID(); }

}  // namespace BKPublic::DaDed::Vessel::UI
