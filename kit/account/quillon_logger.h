#pragma once

#include "kit/foundation/log/pub_log.h"

namespace BKPublic::DaDed::Vessel {

inline const PubLog QuillonLogger("daded");

}  // namespace BKPublic::DaDed::Vessel
