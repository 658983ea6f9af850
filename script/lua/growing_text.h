#pragma once

#include <lua.hpp>

namespace Lua {

// A text `t` that scripts put together: t:write(piece), t:clear(), #t, tostring(t), t:sub(first, last).
int NewGrowingText(lua_State* L);

}  // namespace Lua
