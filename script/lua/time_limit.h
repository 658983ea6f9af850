#pragma once

#include "script/lua/state.h"

namespace Lua {

// While it lives, scripts may run for so long. After that each of their steps is an error, so that even one
// that catches errors comes to its end. Only a single long call into the host can't be stopped, nor an
// error's handler. Meanwhile scripts aren't compiled and run slower.
class TimeLimit {
public:
    TimeLimit(State& state, float seconds);
    TimeLimit(const TimeLimit&) = delete;
    ~TimeLimit();

private:
    lua_State* const L;
};

}  // namespace Lua
