#pragma once

#include <cstdint>

#include <lua.hpp>

// Single values of protocol buffers. The message classes that a plugin of protoc generates are made of them.
namespace Lua::Pb {

// A sign is kept in the lowest bit, so that small negative numbers take few bytes.
constexpr std::uint64_t Zigzag(std::uint64_t value) { return value << 1 ^ (~(value >> 63) + 1); }
constexpr std::uint64_t Unzigzag(std::uint64_t bits) { return bits >> 1 ^ (~(bits & 1) + 1); }

// As 64 bits, which is how a signed number of 32 travels.
constexpr std::uint64_t AsSigned32(std::uint64_t bits) {
    return static_cast<std::uint64_t>(std::int64_t{static_cast<std::int32_t>(bits)});
}

extern const luaL_Reg singleValues[];

}  // namespace Lua::Pb
