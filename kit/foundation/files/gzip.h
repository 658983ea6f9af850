#pragma once

#include <string>
#include <string_view>

namespace BKPublic {

std::string Gzip(std::string_view bytes);
std::string Gunzip(std::string_view bytes);  // Throws when they are damaged or incomplete.

}  // namespace BKPublic
