#pragma once

#include <string_view>

namespace Engine {

// A bundle begins with these eight bytes and the length of its index, four bytes with the lowest first. The
// index is JSON; the assets' bytes follow it.
inline constexpr std::string_view bundleMark = "bundle 1";
inline constexpr std::size_t bundleHeadLength = 12;

}  // namespace Engine
