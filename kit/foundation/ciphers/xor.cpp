#include "kit/foundation/ciphers/xor.h"

#include "engine/base/text.h"

namespace BKPublic::Cryptography::XOR {

std::string XOR::XOREncrypt(const std::string& source) const {
    std::u16string text = Engine::ToUtf16(source);
    for (std::size_t i = 0; i < text.size(); ++i) {
        auto mixed = static_cast<char16_t>((text[i] & 0xFF) ^ i);
        if (mixed != 10 && mixed != 13 && mixed != 0) text[i] = mixed;
    }
    return Engine::ToUtf8(text);
}

}  // namespace BKPublic::Cryptography::XOR
