#pragma once

#include <map>
#include <string>
#include <string_view>

namespace Lua {

extern const std::map<std::string, std::string_view> baseScripts;  // "base/beats" and so on.

}  // namespace Lua
