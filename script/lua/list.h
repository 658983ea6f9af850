#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "script/lua/value.h"

namespace Lua {

struct ListOperations {
    std::size_t (*size)(const void* list);
    void (*push)(lua_State* L, const void* list, std::size_t index);
};

template <class T>
inline constexpr ListOperations listOperations = {
    [](const void* list) { return static_cast<const std::vector<T>*>(list)->size(); },
    [](lua_State* L, const void* list, std::size_t index) {
        Push(L, (*static_cast<const std::vector<T>*>(list))[index]);
    },
};

template <class T>
inline Type typeOf<std::vector<T>> = {
    .name = Engine::FullTypeName<std::vector<T>>(), .kind = Kind::List, .list = &listOperations<T>};

int ReadLength(lua_State* L, int at);  // Of a table; 0 for nil.

// A script passes a table, or a list that it got from the host. It gets a list: `list[0]` to
// `list[list.Length - 1]`.
template <class T>
struct Value<std::vector<T>> {
    using List = std::vector<T>;
    static constexpr ValueType type{Value<T>::type.name, Value<T>::type.type, ValueType::List};

    static bool Matches(lua_State* L, int at) {
        Box* box = BoxAt(L, at);
        return lua_istable(L, at) || lua_isnil(L, at) || (box && box->type == &typeOf<List>);
    }
    static List Read(lua_State* L, int at) {
        Box* box = BoxAt(L, at);
        if (box && box->type == &typeOf<List>) return *static_cast<List*>(box->object);
        List list;
        int length = ReadLength(L, at);
        list.reserve(length);
        for (int i = 1; i <= length; ++i) {
            lua_rawgeti(L, at, i);
            list.push_back(Value<T>::Read(L, -1));
            lua_pop(L, 1);
        }
        return list;
    }
    static void Push(lua_State* L, List list) {
        PushValue(L, typeOf<List>, std::make_shared<List>(std::move(list)));
    }
};

// A text that scripts get as a list of its bytes. They may pass that list wherever the host takes a text, and
// `tostring` makes a string of it.
struct Bytes {
    std::string text;
};
template <>
inline constexpr ListOperations listOperations<Bytes> = {
    [](const void* list) { return static_cast<const Bytes*>(list)->text.size(); },
    [](lua_State* L, const void* list, std::size_t index) {
        lua_pushinteger(L, static_cast<std::uint8_t>(static_cast<const Bytes*>(list)->text[index]));
    },
};
template <>
inline Type typeOf<Bytes> = {.name = "bytes", .kind = Kind::List, .list = &listOperations<Bytes>};
template <>
struct Value<Bytes> {
    static constexpr ValueType type{"bytes"};
    static void Push(lua_State* L, Bytes bytes) {
        PushValue(L, typeOf<Bytes>, std::make_shared<Bytes>(std::move(bytes)));
    }
};

// Maps by text are plain tables on the script's side.
template <class Map, class T>
struct MapValue {
    static constexpr ValueType type{"table"};
    static bool Matches(lua_State* L, int at) { return lua_istable(L, at) || lua_isnil(L, at); }
    static Map Read(lua_State* L, int at) {
        Map map;
        if (lua_isnil(L, at)) return map;
        ReadLength(L, at);
        if (at < 0) at += lua_gettop(L) + 1;
        lua_pushnil(L);
        while (lua_next(L, at)) {
            lua_pushvalue(L, -2);  // Reading turns a number into a text, which would confuse the walk.
            map[Value<std::string>::Read(L, -1)] = Value<T>::Read(L, -2);
            lua_pop(L, 2);
        }
        return map;
    }
    static void Push(lua_State* L, const Map& map) {
        lua_newtable(L);
        for (const auto& [key, value] : map) {
            Value<std::string>::Push(L, key);
            Value<T>::Push(L, value);
            lua_rawset(L, -3);
        }
    }
};
template <class T>
struct Value<std::map<std::string, T>> : MapValue<std::map<std::string, T>, T> {};
template <class T>
struct Value<Engine::OrderedMap<std::string, T>> : MapValue<Engine::OrderedMap<std::string, T>, T> {};

}  // namespace Lua
