/*
 * Wraps OpenSSL for ciphers, MD5, base64, random bytes and key derivation, and does hex by itself.
 * Bytes travel in std::string throughout, and the Bytes helpers cast them to the unsigned pointers
 * that the library takes. Encipher and Decipher share Run, which checks the lengths of key and
 * starting block before it touches the library. Where a failure is checked, it becomes an
 * exception.
 */
#include "engine/base/crypto.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <random>

#include "engine/base/error.h"

namespace Engine {
namespace {

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

int Digit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    throw ArgumentError(std::string("Invalid hex character: ") + c);
}

// Gives null for a key length that the cipher doesn't have, which Run turns into an error.
const EVP_CIPHER* Find(Cipher cipher, std::size_t keyLength) {
    switch (cipher) {
        case Cipher::DesEcb:
            // The caller's key has 8 bytes, while this cipher reads 24. Run repeats the key to
            // fill them.
            return keyLength == 8 ? EVP_des_ede3_ecb() : nullptr;
        case Cipher::AesEcb:
            return keyLength == 16   ? EVP_aes_128_ecb()
                   : keyLength == 24 ? EVP_aes_192_ecb()
                   : keyLength == 32 ? EVP_aes_256_ecb()
                                     : nullptr;
        case Cipher::AesCbc:
            return keyLength == 16   ? EVP_aes_128_cbc()
                   : keyLength == 24 ? EVP_aes_192_cbc()
                   : keyLength == 32 ? EVP_aes_256_cbc()
                                     : nullptr;
    }
    return nullptr;
}

std::string Run(bool encipher, Cipher cipher, std::string_view key, std::string_view bytes,
                std::string_view start, Padding padding) {
    const EVP_CIPHER* kind = Find(cipher, key.size());
    if (!kind) throw ArgumentError("the key has the wrong length");
    // ECB has no starting block, so start must be empty there. AES in CBC needs 16 bytes.
    if (start.size() != static_cast<std::size_t>(EVP_CIPHER_get_iv_length(kind)))
        throw ArgumentError("the starting block has the wrong length");
    // Triple DES with one key three times is single DES, which the library no longer offers by itself.
    std::string whole(key);
    if (cipher == Cipher::DesEcb) whole.append(key).append(key);

    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                            EVP_CIPHER_CTX_free);
    // Padding can make the result longer than the input: with Pkcs7, 16 bytes encipher to 32, as a
    // full last block gets another one of padding.
    std::string result(bytes.size() + EVP_MAX_BLOCK_LENGTH, '\0');
    int length = 0, rest = 0;
    // The steps depend on each other in this order, and the first that fails stops the rest.
    // Padding must be set before any bytes go in. Without padding, an input of 17 bytes fails only
    // at the final step, where the unfinished block shows.
    bool done = EVP_CipherInit_ex(context.get(), kind, nullptr, Bytes(std::string_view(whole)), Bytes(start),
                                  encipher) &&
                EVP_CIPHER_CTX_set_padding(context.get(), padding == Padding::Pkcs7) &&
                EVP_CipherUpdate(context.get(), Bytes(result), &length, Bytes(bytes),
                                 static_cast<int>(bytes.size())) &&
                EVP_CipherFinal_ex(context.get(), Bytes(result) + length, &rest);
    if (!done)
        throw ArgumentError(encipher ? "the bytes don't fill whole blocks"
                                     : "the bytes are damaged or the key is wrong");
    // The final step wrote its rest behind the first length bytes, so both together are the
    // result.
    result.resize(static_cast<std::size_t>(length + rest));
    return result;
}

}  // namespace

std::string ToHex(std::string_view bytes, HexCase letters) {
    const char* digits = letters == HexCase::Lower ? "0123456789abcdef" : "0123456789ABCDEF";
    std::string hex;
    hex.reserve(bytes.size() * 2);
    // The byte must be unsigned: a negative char would give an index before the digits. 0xaf gives
    // digits[10] and digits[15], "af".
    for (unsigned char byte : bytes) hex += {digits[byte >> 4], digits[byte & 15]};
    return hex;
}

std::string FromHex(std::string_view hex) {
    if (hex.size() % 2) throw ArgumentError("Text cannot be odd length");
    std::string bytes;
    // Each pair makes one byte, the high half first: "4f" gives 4 << 4 | 15 = 79.
    for (std::size_t i = 0; i < hex.size(); i += 2)
        bytes += static_cast<char>(Digit(hex[i]) << 4 | Digit(hex[i + 1]));
    return bytes;
}

std::string ToBase64(std::string_view bytes) {
    // Every three bytes begun make four letters, and the one more is for the zero that
    // EVP_EncodeBlock writes at the end. Four bytes need (4 + 2) / 3 * 4 + 1 = 9, and the returned
    // 8 cuts the zero off.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(
        static_cast<std::size_t>(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::string FromBase64(std::string_view encoded) {
    std::string text(encoded);  // Some servers break it into lines.
    std::erase_if(text, [](char letter) { return std::string_view(" \t\r\n").contains(letter); });
    std::string bytes(text.size() / 4 * 3 + 1, '\0');
    int length =
        text.size() % 4 ? -1 : EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
    // EVP_DecodeBlock counts the filling as decoded zero bytes, so it must be taken off: "QQ=="
    // decodes to 3 bytes, less 2 leaves 1. For an empty text npos + 1 wraps to 0, and so the
    // filling is 0.
    std::size_t filling = text.size() - (text.find_last_not_of('=') + 1);
    if (length < 0 || filling > 2) throw ArgumentError("not a base64 text");
    bytes.resize(static_cast<std::size_t>(length) - filling);
    return bytes;
}

struct Md5::State {
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

Md5::Md5() : state_(std::make_unique<State>()) {
    EVP_DigestInit_ex(state_->context.get(), EVP_md5(), nullptr);
}
Md5::~Md5() = default;
void Md5::Add(std::string_view bytes) { EVP_DigestUpdate(state_->context.get(), bytes.data(), bytes.size()); }

// Ends the digest. The context isn't begun again, so nothing may be added and Finish not called a
// second time; another digest needs a new Md5.
std::string Md5::Finish() {
    std::string digest(16, '\0');
    EVP_DigestFinal_ex(state_->context.get(), Bytes(digest), nullptr);
    return digest;
}

std::string Md5::Of(std::string_view bytes) {
    Md5 digest;
    digest.Add(bytes);
    return digest.Finish();
}

std::string Encipher(Cipher cipher, std::string_view key, std::string_view bytes, std::string_view start,
                     Padding padding) {
    return Run(true, cipher, key, bytes, start, padding);
}

std::string Decipher(Cipher cipher, std::string_view key, std::string_view bytes, std::string_view start,
                     Padding padding) {
    return Run(false, cipher, key, bytes, start, padding);
}

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(Bytes(bytes), static_cast<int>(count)) != 1) throw Error("the system has no random bytes");
    return bytes;
}

std::string RandomText(std::size_t length, std::string_view letters) {
    std::random_device system;
    // Both bounds are included, hence the minus one, and letters must hold at least one. A letter
    // given twice is drawn twice as often.
    std::uniform_int_distribution<std::size_t> any(0, letters.size() - 1);
    std::string text(length, ' ');
    for (char& letter : text) letter = letters[any(system)];
    return text;
}

// The same password, salt, rounds and length give the same key again, so whoever needs it later
// must keep the other three beside the password.
std::string DeriveKey(std::string_view password, std::string_view salt, int rounds, std::size_t length) {
    std::string key(length, '\0');
    if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), Bytes(salt),
                                static_cast<int>(salt.size()), rounds, static_cast<int>(length), Bytes(key)))
        throw ArgumentError("no key can be made of this");
    return key;
}

}  // namespace Engine
