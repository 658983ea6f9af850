#include "script/lua/any_value.h"

namespace Lua {

using Engine::Json;

AnyText Value<AnyText>::Read(lua_State* L, int at) {
    lua_pushvalue(L, at);
    lua_getglobal(L, "tostring");
    lua_insert(L, -2);
    lua_call(L, 1, 1);
    std::string text = lua_isnil(L, -1) ? "nil" : Value<std::string>::Read(L, -1);
    lua_pop(L, 1);
    return {std::move(text)};
}

bool Value<Json>::Matches(lua_State* L, int at) {
    int type = lua_type(L, at);
    return type == LUA_TNIL || type == LUA_TBOOLEAN || type == LUA_TNUMBER || type == LUA_TSTRING ||
           type == LUA_TTABLE;
}

Json Value<Json>::Read(lua_State* L, int at) {
    if (lua_isnil(L, at)) return {};
    if (lua_isboolean(L, at)) return Value<bool>::Read(L, at);
    if (lua_type(L, at) == LUA_TSTRING) return Value<std::string>::Read(L, at);
    if (lua_type(L, at) == LUA_TNUMBER) {
        double number = lua_tonumber(L, at);
        if (std::abs(number) < 9e15 && number == std::trunc(number)) return static_cast<std::int64_t>(number);
        return number;
    }
    if (IsInteger64(L, at)) return ReadInteger64(L, at);
    if (!lua_istable(L, at)) ThrowWrongType(L, at, "a value that JSON knows");
    if (!lua_checkstack(L, LUA_MINSTACK) || lua_gettop(L) > 1000)
        throw Engine::ArgumentError("the table lies in itself or is too deep");

    if (at < 0) at += lua_gettop(L) + 1;
    auto length = static_cast<int>(lua_objlen(L, at));
    Json::Array items;
    for (int i = 1; i <= length; ++i) {
        lua_rawgeti(L, at, i);
        items.push_back(Read(L, -1));
        lua_pop(L, 1);
    }
    if (length) return items;
    Json::Object members;
    lua_pushnil(L);
    while (lua_next(L, at)) {
        lua_pushvalue(L, -2);
        members.emplace_back(Value<std::string>::Read(L, -1), Read(L, -2));
        lua_pop(L, 2);
    }
    return members;
}

void Value<Json>::Push(lua_State* L, const Json& value) {
    luaL_checkstack(L, 4, "the value is too deep");
    if (value.IsNull()) {
        lua_pushnil(L);
    } else if (value.IsBool()) {
        Lua::Push(L, value.ToBool());
    } else if (value.IsInteger()) {
        PushExact(L, value.ToInteger());
    } else if (value.IsNumber()) {
        Lua::Push(L, value.ToNumber());
    } else if (value.IsText()) {
        Lua::Push(L, value.ToText());
    } else if (value.IsArray()) {
        lua_createtable(L, static_cast<int>(value.Items().size()), 0);
        int index = 0;
        for (const Json& item : value.Items()) {
            Push(L, item);
            lua_rawseti(L, -2, ++index);
        }
    } else {
        lua_createtable(L, 0, static_cast<int>(value.Members().size()));
        for (const auto& [name, member] : value.Members()) {
            Lua::Push(L, name);
            Push(L, member);
            lua_rawset(L, -3);
        }
    }
}

}  // namespace Lua
