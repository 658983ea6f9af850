#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "native/network/pseudo_random.h"

// Packets travel in frames, which tell where each one ends; see docs/wire.md.
namespace PNet {

// With a session, the packet's bytes are scrambled.
void AppendFrame(std::string& out, std::string_view packet, BKPublic::PseudoRandom* session = nullptr);

// Takes in the bytes of a connection and splits them into packets where they lie.
class FrameReader {
public:
    explicit FrameReader(std::size_t largestPacket) : largest(largestPacket) {}

    std::size_t largest;
    std::optional<BKPublic::PseudoRandom> session;  // Needed for scrambled packets.

    // Where the next bytes go; then Filled tells how many came. Packets given out before are gone then.
    std::span<char> Room();
    void Filled(std::size_t count) { end_ += count; }

    bool HasPacket() { return WholePacket().has_value(); }
    std::optional<std::string_view> Next();
    std::string_view Unread() const { return {bytes_.data() + begin_, end_ - begin_}; }
    // No packet can follow: a length was impossible, or something was scrambled without a session.
    bool Damaged() const { return damaged_; }

private:
    std::optional<std::size_t> WholePacket();

    std::vector<char> bytes_;
    std::size_t begin_ = 0, end_ = 0;  // What is not yet given out.
    bool damaged_ = false;
};

}  // namespace PNet
