#pragma once

#include <string>

#include "kit/foundation/singleton.h"

namespace BKPublic::Cryptography::XOR {

// Mixes each character with its position. It restores only texts of up to 256 characters below U+0100, and of
// those not every one: what would become a line break or a zero stays as it is.
class XOR : public Singleton<XOR> {
public:
    std::string XOREncrypt(const std::string& source) const;
    std::string XORDecrypt(const std::string& source) const { return XOREncrypt(source); }
};

}  // namespace BKPublic::Cryptography::XOR
