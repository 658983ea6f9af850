#pragma once

#include "kit/account/account_records.h"
#include "script/lua/any_value.h"

namespace Lua {

// Scripts look for the guest's roles, so they make these records themselves, as plain tables.
template <>
struct Value<BKPublic::DaDed::GuestAccountData> {
    using Data = BKPublic::DaDed::GuestAccountData;

    static bool Matches(lua_State* L, int at) { return lua_istable(L, at); }
    static Data Read(lua_State* L, int at) {
        Data data;
        Engine::ReadValue(Value<Engine::Json>::Read(L, at), data);
        return data;
    }
    static void Push(lua_State* L, const Data& data) { Value<Engine::Json>::Push(L, Engine::WriteValue(data)); }
};

}  // namespace Lua
