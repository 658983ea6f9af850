/*
 * Puts packets into frames and takes them out again. A frame is a header of four bytes, low byte
 * first, whose top bit marks scrambling and whose other bits give the length, and then the packet.
 * FrameReader keeps unread bytes between begin_ and end_ and hands packets out in place.
 */
#include "native/network/frame.h"

#include <algorithm>

namespace PNet {
namespace {

constexpr std::size_t headerSize = 4, commandSize = 2;
constexpr std::uint32_t scrambledMark = 0x80000000;
constexpr std::size_t leastRoom = 64 * 1024;

std::uint32_t ReadHeader(const char* at) {
    auto byte = [at](int i) {
        // Without the unsigned char, a byte from 0x80 up could extend its sign over the higher
        // bytes.
        return static_cast<std::uint32_t>(static_cast<unsigned char>(at[i])) << 8 * i;
    };
    return byte(0) | byte(1) | byte(2) | byte(3);
}

// XOR undoes itself, so this serves both directions. Each packet starts with a fresh number: 6
// bytes use up two, and the rest of the second is dropped.
void Scramble(std::span<char> packet, BKPublic::PseudoRandom& session) {
    std::uint32_t mask = 0;
    for (std::size_t i = 0; i < packet.size(); ++i, mask >>= 8) {
        if (i % 4 == 0) mask = session.BRandom();
        packet[i] = static_cast<char>(packet[i] ^ static_cast<char>(mask));
    }
}

}  // namespace

void AppendFrame(std::string& out, std::string_view packet, BKPublic::PseudoRandom* session) {
    auto header = static_cast<std::uint32_t>(packet.size()) | (session ? scrambledMark : 0);
    for (int i = 0; i < 4; ++i) out += static_cast<char>(header >> 8 * i);
    out += packet;
    if (session) Scramble(std::span(out).last(packet.size()), *session);
}

std::span<char> FrameReader::Room() {
    if (begin_ == end_) begin_ = end_ = 0;
    if (bytes_.size() - end_ < leastRoom) {
        std::copy(bytes_.begin() + begin_, bytes_.begin() + end_, bytes_.begin());
        end_ -= begin_;
        begin_ = 0;
        if (bytes_.size() - end_ < leastRoom) bytes_.resize(std::max(2 * bytes_.size(), end_ + leastRoom));
    }
    return std::span(bytes_).subspan(end_);
}

std::optional<std::size_t> FrameReader::WholePacket() {
    if (damaged_ || end_ - begin_ < headerSize) return std::nullopt;
    std::uint32_t header = ReadHeader(&bytes_[begin_]);
    std::size_t size = header & ~scrambledMark;
    // Judged from the header alone, so an impossible length is never waited for.
    damaged_ = size < commandSize || size > largest || (header & scrambledMark && !session);
    if (damaged_ || end_ - begin_ - headerSize < size) return std::nullopt;
    return size;
}

std::optional<std::string_view> FrameReader::Next() {
    auto size = WholePacket();
    if (!size) return std::nullopt;
    auto packet = std::span(bytes_).subspan(begin_ + headerSize, *size);
    if (ReadHeader(&bytes_[begin_]) & scrambledMark) Scramble(packet, *session);
    begin_ += headerSize + *size;
    return std::string_view(packet.data(), packet.size());
}

}  // namespace PNet
