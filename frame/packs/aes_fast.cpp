/*
 * Splits a pack longer than 1024 bytes into a head that goes through AesTool and a rest that is
 * only mixed by XOR. Encrypt and Decrypt both take the mix source from the plain head, so the head
 * must be deciphered before the rest can be undone. Mix can start anywhere in the rest, which lets
 * a stream work piece by piece.
 */
#include "frame/packs/aes_fast.h"

#include <algorithm>

#include "engine/base/error.h"
#include "frame/packs/aes_tool.h"

namespace DAvevorizi {

std::string AesFast::Encrypt(std::string_view plain, std::string_view key, bool fast) {
    if (!fast || plain.size() <= EcptSize) return AesTool::Encrypt(plain, key);
    std::string_view head = plain.substr(0, EcptSize);
    std::string stored = AesTool::Encrypt(head, key);
    stored.append(plain.substr(EcptSize));
    Mix(std::span(stored).subspan(EcptedSize), EcptSize, MakeMixSrc(head));
    return stored;
}

std::string AesFast::Decrypt(std::string_view stored, std::string_view key, bool fast) {
    if (!fast || stored.size() <= EcptedSize) return AesTool::Decrypt(stored, key);
    std::string plain = DecryptHead(stored.substr(0, EcptedSize), key);
    // The source is half as long as what it is made of, so it is taken before the rest is
    // appended.
    std::string mixSrc = MakeMixSrc(plain);
    plain.append(stored.substr(EcptedSize));
    Mix(std::span(plain).subspan(EcptSize), EcptSize, mixSrc);
    return plain;
}

std::string AesFast::DecryptHead(std::string_view stored, std::string_view key) {
    std::string head = AesTool::Decrypt(stored, key);
    if (head.size() != EcptSize) throw Engine::ArgumentError("the pack is damaged");
    return head;
}

std::string AesFast::MakeMixSrc(std::string_view head) {
    std::string mixSrc(head.size() / 2, '\0');
    for (std::size_t i = 0; i < mixSrc.size(); ++i) mixSrc[i] = head[2 * i];
    return mixSrc;
}

void AesFast::Mix(std::span<char> piece, std::size_t place, std::string_view mixSrc) {
    // `place` must be at least 1024, or this wraps round. A piece at 1030 gives before 6, index 1
    // and at 10, so the first byte changed is plain byte 1040, with source byte 1.
    std::size_t before = place - EcptSize;
    std::size_t index = (before + mixSpace - 1) / mixSpace;
    std::size_t at = index * mixSpace - before;
    // Large packs spend their reading time here, so each run through the source is a loop without a test.
    for (index %= mixSrc.size(); at < piece.size(); index = 0) {
        std::size_t run = std::min((piece.size() - at + mixSpace - 1) / mixSpace, mixSrc.size() - index);
        char* to = piece.data() + at;
        const char* mix = mixSrc.data() + index;
        for (std::size_t i = 0; i < run; ++i) to[i * mixSpace] ^= mix[i];
        at += run * mixSpace;
    }
}

}  // namespace DAvevorizi
