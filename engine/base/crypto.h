#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Engine {

enum class HexCase { Lower, Upper };

std::string ToHex(std::string_view bytes, HexCase letters = HexCase::Lower);
std::string FromHex(std::string_view hex);  // Both throw an ArgumentError for text that isn't theirs.
std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);

// A digest of what is added piece by piece.
class Md5 {
public:
    Md5();
    ~Md5();
    void Add(std::string_view bytes);
    std::string Finish();  // 16 bytes.

    static std::string Of(std::string_view bytes);
    static std::string HexOf(std::string_view bytes, HexCase letters = HexCase::Lower) {
        return ToHex(Of(bytes), letters);
    }

private:
    struct State;
    std::unique_ptr<State> state_;
};

enum class Cipher { AesEcb, AesCbc, DesEcb };
enum class Padding { None, Pkcs7 };

// The key's length chooses the strength of AES: 16, 24 or 32 bytes. A wrong length, damaged padding or a
// piece of a block throws an ArgumentError. `start` is the first block's partner in CBC.
std::string Encipher(Cipher cipher, std::string_view key, std::string_view bytes, std::string_view start = {},
                     Padding padding = Padding::Pkcs7);
std::string Decipher(Cipher cipher, std::string_view key, std::string_view bytes, std::string_view start = {},
                     Padding padding = Padding::Pkcs7);

// What nobody can guess: keys, tokens, codes. The letters come from those given.
std::string RandomBytes(std::size_t count);
std::string RandomText(std::size_t length, std::string_view letters);

// Key bytes from a password, after RFC 2898 with HMAC-SHA1.
std::string DeriveKey(std::string_view password, std::string_view salt, int rounds, std::size_t length);

}  // namespace Engine
