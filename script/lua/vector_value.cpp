/*
 * Moves small sets of floats between C++ and script tables. A table belongs to a kind when its
 * metatable is the very table that the registry holds under the kind's name. OpenValues fills
 * those entries from the table a base script leaves on the stack, so it has to run before values
 * are pushed or read.
 */
#include "script/lua/vector_value.h"

#include "script/lua/adapter.h"
#include "script/lua/libraries.h"

namespace Lua {
namespace {

using Engine::Quaternion;
using Engine::Vector3;

template <auto f>
constexpr lua_CFunction function = Guarded<CallAdapter<void, f>>;

void PushKind(lua_State* L, const NumbersKind& kind) { lua_getfield(L, LUA_REGISTRYINDEX, kind.name); }

}  // namespace

bool IsNumbers(lua_State* L, int at, const NumbersKind& kind) {
    // lua_getmetatable pushes nothing when it fails, so this return leaves the stack level.
    if (!lua_istable(L, at) || !lua_getmetatable(L, at)) return false;
    PushKind(L, kind);
    bool same = lua_rawequal(L, -1, -2);
    lua_pop(L, 2);
    return same;
}

void ReadNumbers(lua_State* L, int at, const NumbersKind& kind, float* numbers) {
    if (!IsNumbers(L, at, kind)) ThrowWrongType(L, at, kind.name);
    // A negative index would shift once a key is pushed. With five values on the stack, -1 becomes
    // 5.
    if (at < 0) at += lua_gettop(L) + 1;
    for (int i = 0; i < kind.count; ++i) {
        lua_pushstring(L, kind.fields[i]);
        // Raw access skips metamethods. An absent field arrives as nil, on which ReadNumber
        // throws.
        lua_rawget(L, at);
        numbers[i] = static_cast<float>(ReadNumber(L, -1));
        lua_pop(L, 1);
    }
}

void PushNumbers(lua_State* L, const NumbersKind& kind, const float* numbers) {
    lua_createtable(L, 0, kind.count);
    for (int i = 0; i < kind.count; ++i) {
        lua_pushstring(L, kind.fields[i]);
        lua_pushnumber(L, numbers[i]);
        lua_rawset(L, -3);
    }
    PushKind(L, kind);
    lua_setmetatable(L, -2);
}

void OpenValues(lua_State* L) {
    static constexpr luaL_Reg rotations[] = {
        {"Euler", function<&Quaternion::Euler>},
        {"AngleAxis", function<&Quaternion::AngleAxis>},
        {"Inverse", function<[](Quaternion a) { return a.Inverse(); }>},
        {"ToEuler", function<[](Quaternion a) { return a.ToEuler(); }>},
        {"Join", function<[](Quaternion a, Quaternion b) { return a * b; }>},
        {"Turn", function<[](Quaternion a, Vector3 point) { return a * point; }>},
        {nullptr, nullptr},
    };
    RunBaseScript(L, "values", rotations);
    // lua_setfield pops the value and leaves the key for lua_next. Keys have to be strings, since
    // lua_tostring would convert a number in place and confuse the traversal.
    lua_pushnil(L);
    while (lua_next(L, -2)) lua_setfield(L, LUA_REGISTRYINDEX, lua_tostring(L, -2));
    lua_pop(L, 1);
}

}  // namespace Lua
