#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace Engine {

using AdvertisingIdAnswer =
    Delegate<void(std::string id, bool trackingEnabled, std::string error), struct AdvertisingIdentifier>;

// Asks the phone for the number under which advertisers know it. False when it refuses; then nobody is
// called. The answer may come before this returns. "device.advertising" tells what the phone says.
bool RequestAdvertisingId(const AdvertisingIdAnswer& answer);

}  // namespace Engine
