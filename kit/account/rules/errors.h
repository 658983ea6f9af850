#pragma once

#include <string>

#include "kit/foundation/text_map.h"

namespace BKPublic::DaDed::Vessel {

// What players read for an error key. A letter tells where the error comes from: "w" the input, "n" no answer
// of the account centre, "g" none of the game server, "d" with a code that one of them gave. Each text is
// itself a key that can be translated.
class Errors {
public:
    Errors();
    std::string ParseErrorCode(const std::string& errorCode) const;  // The key itself when it has no text.
    void SetNewErrorCodes(const std::string& key, const std::string& newValue);  // Only for a known key.

private:
    TextMap errors;
};

}  // namespace BKPublic::DaDed::Vessel
