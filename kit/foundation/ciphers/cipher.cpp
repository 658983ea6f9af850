/*
 * Saves and loads settings files whose first line tells how to read the rest. Writing goes through
 * Scramble, Gzip and Base64, and reading undoes these in the opposite order. The number in the
 * file is the negated head: head 1 gives "-1" and a scrambled body, 0 gives "0" and -5 gives "5",
 * both with a plain body.
 */
#include "kit/foundation/ciphers/cipher.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/foundation/files/gzip.h"
#include "kit/foundation/log/pub_log.h"

namespace BKPublic::Cryptography::Cipher {
namespace {

const PubLog cipherLog("Cipher");

// Swaps each character with its neighbour in the alphabet, and back.
std::string Scramble(const std::string& text) {
    std::u32string characters = Engine::ToUtf32(text);
    // Flipping the lowest bit turns "b" into "c" and "c" into "b", so the same function undoes
    // itself. It works on whole characters, since flipping bits in single UTF-8 bytes could leave
    // malformed text.
    for (char32_t& c : characters) c ^= 1;
    return Engine::ToUtf8(characters);
}

}  // namespace

std::string Cipher::CipherEncrypt(const std::string& source) const { return Gzip(Scramble(source)); }
std::string Cipher::CipherDecrypt(const std::string& source) const { return Scramble(Gunzip(source)); }

std::string Cipher::LoadCipherFile(const std::string& path) const {
    if (path.empty()) {
        cipherLog.Info("there is no path to load");
        return "";
    }
    auto text = Files()->ReadAllText(path, ReadMode::CheckALL);
    // A file that yields no text is treated like an empty one, and the result is "".
    return CipherFileDataDecrypt(text.value_or(""));
}

std::string Cipher::CipherFileDataDecrypt(const std::string& cipherData) const {
    auto end = cipherData.find("\r\n");
    auto head = Engine::ParseNumber<int>(cipherData.substr(0, end));
    // Without a line break or a leading number the text has no header and goes back whole, as
    // "x\r\ny" does.
    if (end == cipherData.npos || !head) return cipherData;
    std::string data = cipherData.substr(end + 2);
    // An empty body skips the decoding, so "-1\r\n" gives "" and does not fail in Gunzip.
    return *head >= 0 || data.empty() ? data : CipherDecrypt(Engine::FromBase64(data));
}

void Cipher::SaveCipherFile(const std::string& data, const std::string& path, int head) const {
    try {
        WriteFile(data, path, head);
    } catch (const std::exception& error) {
        cipherLog.Info(error.what());
    }
}

// Lets exceptions through, for callers that must know of a failure; SaveCipherFile is the variant
// that swallows them.
void Cipher::WriteFile(const std::string& data, const std::string& path, int head) const {
    Files()->WriteAllText(
        path, std::to_string(-head) + "\r\n" + (head > 0 ? Engine::ToBase64(CipherEncrypt(data)) : data));
    cipherLog.Info("saved " + path);
}

}  // namespace BKPublic::Cryptography::Cipher
