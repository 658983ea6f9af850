#pragma once

#include "kit/foundation/log/pub_log.h"

namespace BKPublic::WordsCheck {

// Gives the words check one log, which its sources share.
inline const PubLog shieldLog("wordscheck");

}  // namespace BKPublic::WordsCheck
