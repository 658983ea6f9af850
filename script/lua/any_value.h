#pragma once

#include <variant>

#include "engine/base/json.h"
#include "script/lua/function.h"

namespace Lua {

// A value that may be of several kinds: the first that fits.
template <class... T>
struct Value<std::variant<T...>> {
    using Variant = std::variant<T...>;
    static constexpr ValueType type{"any value"};

    static bool Matches(lua_State* L, int at) { return (Value<T>::Matches(L, at) || ...); }
    static Variant Read(lua_State* L, int at) {
        std::optional<Variant> value;
        ((Value<T>::Matches(L, at) && (value = Value<T>::Read(L, at), true)) || ...);
        if (!value) ThrowWrongType(L, at, "another value");
        return std::move(*value);
    }
    static void Push(lua_State* L, const Variant& value) {
        std::visit([L](const auto& kind) { Lua::Push(L, kind); }, value);
    }
};

template <>
struct Value<std::monostate> {
    static constexpr ValueType type{"nil"};
    static bool Matches(lua_State* L, int at) { return lua_isnil(L, at); }
    static std::monostate Read(lua_State*, int) { return {}; }
    static void Push(lua_State* L, std::monostate) { lua_pushnil(L); }
};

// A number of 64 bits, which the host only hands on.
struct Integer64Value {
    std::uint64_t bits;
    bool isSigned;
};
template <>
struct Value<Integer64Value> {
    static constexpr ValueType type{"number"};
    static bool Matches(lua_State* L, int at) { return IsInteger64(L, at); }
    static Integer64Value Read(lua_State* L, int at) {
        bool isSigned = IsSigned64(L, at);
        return {isSigned ? static_cast<std::uint64_t>(ReadInteger64(L, at)) : ReadUnsigned64(L, at),
                isSigned};
    }
    static void Push(lua_State* L, Integer64Value value) {
        value.isSigned ? PushInteger64(L, static_cast<std::int64_t>(value.bits))
                       : PushUnsigned64(L, value.bits);
    }
};

// Any value, as `tostring` writes it.
struct AnyText {
    std::string text;
};
template <>
struct Value<AnyText> {
    static constexpr ValueType type{"any value"};
    static bool Matches(lua_State*, int) { return true; }
    static AnyText Read(lua_State* L, int at);
};

// Whatever a script has.
using Any = std::variant<std::monostate, bool, double, Integer64Value, std::string, Box, Function, Table>;

// A table whose keys are 1, 2, 3 ... is a list, any other one an object. What JSON can't hold is refused.
template <>
struct Value<Engine::Json> {
    static constexpr ValueType type{"any value"};
    static bool Matches(lua_State* L, int at);
    static Engine::Json Read(lua_State* L, int at);
    static void Push(lua_State* L, const Engine::Json& value);
};

}  // namespace Lua
