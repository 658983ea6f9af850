/*
 * Lets C++ types made of floats cross into scripts as tables with named number fields. numbersKind
 * gives a type its kind, and a count above zero is what enables the Value specialisation below.
 * Value treats the object as a bare float array, so the field names must stand in the memory order
 * of the type.
 */
#pragma once

#include "engine/base/vector.h"
#include "script/lua/value.h"

namespace Lua {

// Vectors, colours and rotations are tables of their own kinds in scripts; a base script defines them.
struct NumbersKind {
    // Serves both as the registry key of the metatable and as the type name in errors.
    const char* name;
    const char* fields[4];
    int count;
};
bool IsNumbers(lua_State* L, int at, const NumbersKind& kind);
void ReadNumbers(lua_State* L, int at, const NumbersKind& kind, float* numbers);
void PushNumbers(lua_State* L, const NumbersKind& kind, const float* numbers);

// The count of zero here keeps other types out of the specialisation.
template <class T>
constexpr NumbersKind numbersKind{};
template <>
inline constexpr NumbersKind numbersKind<Engine::Vector2>{"Vector2", {"x", "y"}, 2};
template <>
inline constexpr NumbersKind numbersKind<Engine::Vector3>{"Vector3", {"x", "y", "z"}, 3};
template <>
inline constexpr NumbersKind numbersKind<Engine::Vector4>{"Vector4", {"x", "y", "z", "w"}, 4};
template <>
inline constexpr NumbersKind numbersKind<Engine::Color>{"Color", {"r", "g", "b", "a"}, 4};
template <>
inline constexpr NumbersKind numbersKind<Engine::Quaternion>{"Quaternion", {"x", "y", "z", "w"}, 4};

template <class T>
    requires(numbersKind<T>.count > 0)
struct Value<T> {
    static constexpr ValueType type{numbersKind<T>.name};
    static bool Matches(lua_State* L, int at) { return IsNumbers(L, at, numbersKind<T>); }
    static T Read(lua_State* L, int at) {
        T value;
        // Writes count floats straight into the object, so T must begin with that many, without
        // gaps.
        ReadNumbers(L, at, numbersKind<T>, reinterpret_cast<float*>(&value));
        return value;
    }
    static void Push(lua_State* L, const T& value) {
        PushNumbers(L, numbersKind<T>, reinterpret_cast<const float*>(&value));
    }
};

}  // namespace Lua
