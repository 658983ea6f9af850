#include "script/lua/time_limit.h"

#include <luajit.h>

#include <chrono>

namespace Lua {
namespace {

using Clock = std::chrono::steady_clock;

constexpr int stepsBetweenLooks = 10'000;

Clock::time_point timeIsUp;  // For the one main thread.

void Look(lua_State* L, lua_Debug*) {
    if (Clock::now() < timeIsUp) return;
    lua_sethook(L, Look, LUA_MASKCOUNT, 1);
    luaL_error(L, "the script runs for too long");
}

}  // namespace

TimeLimit::TimeLimit(State& state, float seconds) : L(state.L()) {
    // Compiled loops look at no clock, and those that are compiled already stay so unless they are thrown
    // away.
    luaJIT_setmode(L, 0, LUAJIT_MODE_ENGINE | LUAJIT_MODE_OFF);
    luaJIT_setmode(L, 0, LUAJIT_MODE_ENGINE | LUAJIT_MODE_FLUSH);
    timeIsUp =
        Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<float>(seconds));
    lua_sethook(L, Look, LUA_MASKCOUNT, stepsBetweenLooks);
}

TimeLimit::~TimeLimit() {
    lua_sethook(L, nullptr, 0, 0);
    luaJIT_setmode(L, 0, LUAJIT_MODE_ENGINE | LUAJIT_MODE_ON);
}

}  // namespace Lua
