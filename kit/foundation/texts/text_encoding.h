#pragma once

#include <string>
#include <string_view>

namespace BKPublic {

// Between UTF-8 and an encoding told by its name, "gb2312" for example. What the encoding lacks becomes "?".
// Both throw an ArgumentError for an unknown name.
std::string ToEncoding(const std::string& encoding, std::string_view text);
std::string FromEncoding(const std::string& encoding, std::string_view bytes);

}  // namespace BKPublic
