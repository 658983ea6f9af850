#pragma once

#include <cmath>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

#include "script/lua/object.h"

namespace Lua {

template <class T>
void Push(lua_State* L, T&& value) {
    Value<std::remove_cv_t<std::decay_t<T>>>::Push(L, std::forward<T>(value));
}

template <class R>
constexpr ValueType typeOfResult = Value<std::remove_cvref_t<R>>::type;
template <>
inline constexpr ValueType typeOfResult<void>{};

template <>
struct Value<bool> {
    static constexpr ValueType type{"boolean"};
    static bool Matches(lua_State* L, int at) { return lua_isboolean(L, at); }
    static bool Read(lua_State* L, int at) {
        if (!lua_isboolean(L, at)) ThrowWrongType(L, at, type.name);
        return lua_toboolean(L, at);
    }
    static void Push(lua_State* L, bool value) { lua_pushboolean(L, value); }
};

// A number out of the range becomes the nearest one in it.
template <std::integral T>
T ToInteger(double number) {
    constexpr double low = static_cast<double>(std::numeric_limits<T>::min()),
                     high = static_cast<double>(std::numeric_limits<T>::max()) + 1;
    if (number > low - 1 && number < high) [[likely]]
        return static_cast<T>(number);
    if (std::isnan(number)) return 0;
    return number < 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
}

inline double ReadNumber(lua_State* L, int at) {
    if (lua_type(L, at) != LUA_TNUMBER) [[unlikely]]
        ThrowWrongType(L, at, "number");
    return lua_tonumber(L, at);
}

template <class T>
concept Integer64 = std::integral<T> && sizeof(T) == 8;

template <class T>
    requires(std::is_arithmetic_v<T> && !Integer64<T>)
struct Value<T> {
    static constexpr ValueType type{"number"};
    static bool Matches(lua_State* L, int at) { return lua_type(L, at) == LUA_TNUMBER; }
    static T Read(lua_State* L, int at) {
        if constexpr (std::floating_point<T>)
            return static_cast<T>(ReadNumber(L, at));
        else
            return ToInteger<T>(ReadNumber(L, at));
    }
    static void Push(lua_State* L, T value) { lua_pushnumber(L, static_cast<double>(value)); }
};

// Beyond 53 bits a script's number is no longer exact, so these travel as the runtime's own 64-bit integers,
// 123LL and 123ULL. Plain numbers are taken too.
std::int64_t ReadInteger64(lua_State* L, int at);
std::uint64_t ReadUnsigned64(lua_State* L, int at);
bool IsInteger64(lua_State* L, int at);
bool IsSigned64(lua_State* L, int at);
void PushInteger64(lua_State* L, std::int64_t value);
void PushUnsigned64(lua_State* L, std::uint64_t value);

// For data that scripts read from bytes: a plain number wherever it is exact.
void PushExact(lua_State* L, std::int64_t value);
void PushExact(lua_State* L, std::uint64_t value);
// And for what they write into bytes: a number of any kind, also as a text. Of a whole one that doesn't fit,
// the low bits count, for `bit` gives scripts negative numbers.
std::uint64_t ReadLowBits(lua_State* L, int at);
double ReadAnyNumber(lua_State* L, int at);

template <Integer64 T>
struct Value<T> {
    static constexpr ValueType type{"number"};
    static bool Matches(lua_State* L, int at) { return lua_type(L, at) == LUA_TNUMBER || IsInteger64(L, at); }
    static T Read(lua_State* L, int at) {
        if constexpr (std::signed_integral<T>)
            return ReadInteger64(L, at);
        else
            return ReadUnsigned64(L, at);
    }
    static void Push(lua_State* L, T value) {
        if constexpr (std::signed_integral<T>)
            PushInteger64(L, value);
        else
            PushUnsigned64(L, value);
    }
};

// A number whose low 16 bits are the character.
template <>
struct Value<char16_t> {
    static constexpr ValueType type{"number"};
    static bool Matches(lua_State* L, int at) { return lua_type(L, at) == LUA_TNUMBER; }
    static char16_t Read(lua_State* L, int at) {
        return static_cast<char16_t>(ToInteger<std::int32_t>(ReadNumber(L, at)));
    }
    static void Push(lua_State* L, char16_t value) { lua_pushinteger(L, value); }
};

// A list of bytes that the host gave. Nil reads as an empty one, and any other value throws.
bool IsBytes(lua_State* L, int at);
std::string_view ReadBytes(lua_State* L, int at);

// Also takes a number, as its text, and a list of bytes. Bytes travel as they are.
template <>
struct Value<std::string_view> {
    static constexpr ValueType type{"string"};
    static bool Matches(lua_State* L, int at) {
        return lua_type(L, at) == LUA_TSTRING || lua_isnil(L, at) || IsBytes(L, at);
    }
    static std::string_view Read(lua_State* L, int at) {
        std::size_t length = 0;
        if (const char* text = lua_tolstring(L, at, &length)) return {text, length};
        return ReadBytes(L, at);
    }
    static void Push(lua_State* L, std::string_view value) { lua_pushlstring(L, value.data(), value.size()); }
};

template <>
struct Value<std::string> : Value<std::string_view> {
    static std::string Read(lua_State* L, int at) {
        return std::string(Value<std::string_view>::Read(L, at));
    }
};

template <>
struct Value<const char*> {
    static constexpr ValueType type{"string"};
    static void Push(lua_State* L, const char* text) { lua_pushstring(L, text); }
};

template <>
struct Value<std::nullptr_t> {
    static constexpr ValueType type{"nil"};
    static void Push(lua_State* L, std::nullptr_t) { lua_pushnil(L); }
};

template <class T>
struct Value<std::optional<T>> {
    static constexpr ValueType type = Value<T>::type;
    static bool Matches(lua_State* L, int at) { return lua_isnil(L, at) || Value<T>::Matches(L, at); }
    static std::optional<T> Read(lua_State* L, int at) {
        if (lua_isnil(L, at)) return std::nullopt;
        return Value<T>::Read(L, at);
    }
    static void Push(lua_State* L, auto&& value) {
        if (value)
            Value<T>::Push(L, *std::forward<decltype(value)>(value));
        else
            lua_pushnil(L);
    }
};

// An enum value is an object of exactly that enum; the same number is always the same object.
int ReadEnum(lua_State* L, int at, Type& type);
void PushEnum(lua_State* L, Type& type, int number);

template <class T>
    requires std::is_enum_v<T>
struct Value<T> {
    static constexpr ValueType type{.type = &typeOf<T>};
    static bool Matches(lua_State* L, int at) {
        Box* box = BoxAt(L, at);
        return box && box->type == &typeOf<T>;
    }
    static T Read(lua_State* L, int at) { return static_cast<T>(ReadEnum(L, at, typeOf<T>)); }
    static void Push(lua_State* L, T value) { PushEnum(L, typeOf<T>, static_cast<int>(value)); }
};

}  // namespace Lua
