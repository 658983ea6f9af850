#pragma once

#include <cstdint>
#include <limits>

namespace BKPublic {

// The generator that client and game server share: the same seed gives both the same numbers. It is quick and
// even, and anyone can foretell it; docs/wire.md tells what it is used for.
class PseudoRandom {
public:
    explicit PseudoRandom(std::uint64_t seed = 0) { Seed(seed); }

    void Seed(std::uint64_t seed) { state_ = seed; }

    std::uint32_t BRandom() {
        std::uint64_t mixed = state_ += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return static_cast<std::uint32_t>(mixed >> 32);
    }

    // From 0 up to, but not including, 1.
    double Random() { return BRandom() / 4294967296.0; }

    // From minNum to maxNum, both included; the greatest int when maxNum is the smaller one.
    std::int32_t Randint(std::int32_t minNum, std::int32_t maxNum) {
        if (minNum == maxNum) return minNum;
        if (maxNum < minNum) return std::numeric_limits<std::int32_t>::max();
        auto count = static_cast<std::int64_t>(maxNum) - minNum + 1;
        return static_cast<std::int32_t>(minNum + (BRandom() * static_cast<std::uint64_t>(count) >> 32));
    }

    static std::uint32_t int32(std::uint64_t num) { return static_cast<std::uint32_t>(num); }

private:
    std::uint64_t state_;
};

}  // namespace BKPublic
