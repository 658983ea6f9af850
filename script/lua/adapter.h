#pragma once

#include <functional>
#include <span>
#include <tuple>
#include <utility>

#include "script/lua/value.h"

// Turns C++ functions and variables into bodies for Guarded. What depends on no type is in adapter.cpp.
namespace Lua {

// A function as scripts call it: a method gets its object as the first argument.
template <class T, class C, class R, class... P>
auto AsCalled(R (C::*)(P...)) -> R (*)(T&, P...);
template <class T, class C, class R, class... P>
auto AsCalled(R (C::*)(P...) const) -> R (*)(T&, P...);
template <class T, class R, class... P>
auto AsCalled(R (*)(P...)) -> R (*)(P...);
template <class T, class Lambda>
auto AsCalled(Lambda lambda) -> decltype(+lambda);
template <class T, auto f>
using Called = decltype(AsCalled<T>(f));

template <class P>
decltype(auto) ReadArgument(lua_State* L, int at) {
    return Value<std::remove_cvref_t<P>>::Read(L, at);
}

// A parameter like `float&` is a result: the script passes the marker `out` in its place and gets the value
// after the function's own result.
template <class P>
constexpr bool isOut = false;
template <class T>
    requires(!std::is_const_v<T>)
constexpr bool isOut<T&> = !requires { Value<T>::isObject; };

struct OutMarker {};
bool IsOutMarker(lua_State* L, int at);

template <class P>
struct Slot {
    Slot(lua_State* L, int at) : value(ReadArgument<P>(L, at)) {}
    decltype(ReadArgument<P>(nullptr, 0)) value;
    int PushOut(lua_State*) { return 0; }
};
template <class P>
    requires isOut<P>
struct Slot<P> {
    Slot(lua_State*, int) {}
    std::remove_reference_t<P> value{};
    int PushOut(lua_State* L) { return Push(L, value), 1; }
};

template <auto f, class... P, std::size_t... I>
int InvokeWithOuts(lua_State* L, std::index_sequence<I...>) {
    std::tuple<Slot<P>...> slots{Slot<P>(L, I + 1)...};
    int results = 0;
    if constexpr (std::is_void_v<std::invoke_result_t<decltype(f), P...>>) {
        std::invoke(f, std::get<I>(slots).value...);
    } else {
        Push(L, std::invoke(f, std::get<I>(slots).value...));
        ++results;
    }
    ((results += std::get<I>(slots).PushOut(L)), ...);
    return results;
}

// Reads the arguments, calls, and pushes the result. Most of what scripts can do is made of this, so it takes
// few templates to compile.
template <auto f, class R, class... P, std::size_t... I>
int Invoke(lua_State* L, R (*)(P...), std::index_sequence<I...> positions) {
    if constexpr ((isOut<P> || ...)) {
        return InvokeWithOuts<f, P...>(L, positions);
    } else if constexpr (std::is_void_v<R>) {
        f(ReadArgument<P>(L, I + 1)...);
        return 0;
    } else {
        Push(L, f(ReadArgument<P>(L, I + 1)...));
        return 1;
    }
}
template <auto f, class R, class T, class... P, std::size_t... I>
    requires std::is_member_function_pointer_v<decltype(f)>
int Invoke(lua_State* L, R (*)(T&, P...), std::index_sequence<0, I...> positions) {
    if constexpr ((isOut<P> || ...)) {
        return InvokeWithOuts<f, T&, P...>(L, positions);
    } else if constexpr (std::is_void_v<R>) {
        (Value<T>::Read(L, 1).*f)(ReadArgument<P>(L, I + 1)...);
        return 0;
    } else {
        Push(L, (Value<T>::Read(L, 1).*f)(ReadArgument<P>(L, I + 1)...));
        return 1;
    }
}

template <class T, class... P>
constexpr bool takesObject = false;
template <class T, class First, class... P>
constexpr bool takesObject<T, First, P...> =
    std::is_base_of_v<std::remove_cvref_t<std::remove_pointer_t<std::remove_cvref_t<First>>>, T>;

// A function of the class itself may be called as a method, too: `cat:Count()` for `Cat.Count()`. This is the
// class of the object that is then one argument too many.
template <class T, class R, class... P>
constexpr Type* ExtraObject(R (*)(P...)) {
    if constexpr (std::is_class_v<T> && !takesObject<T, P...>)
        return &typeOf<T>;
    else
        return nullptr;
}

// One of several functions under the same name, as the choice among them sees it.
struct Overload {
    Type* extraObject;
    int count;
    const void* const* kinds;                     // Of the parameters: equal for equal types.
    bool (*matches)(lua_State* L, int position);  // The argument there, counted from 0.
    int (*call)(lua_State* L);
};

template <class P>
constexpr char kindOf = 0;

template <class P>
bool ArgumentMatches(lua_State* L, int at) {
    if constexpr (isOut<P>)
        return IsOutMarker(L, at);
    else
        return Value<std::remove_cvref_t<P>>::Matches(L, at);
}

template <class T, auto f, class R, class... P>
constexpr Overload DescribeOverload(R (*called)(P...)) {
    static constexpr const void* kinds[] = {&kindOf<std::remove_cvref_t<P>>..., nullptr};
    return {ExtraObject<T>(called), sizeof...(P), kinds,
            [](lua_State* L, int position) {
                static constexpr bool (*tests[])(lua_State*, int) = {&ArgumentMatches<P>..., nullptr};
                return tests[position](L, position + 1);
            },
            [](lua_State* L) {
                return Invoke<f>(L, static_cast<R (*)(P...)>(nullptr), std::index_sequence_for<P...>());
            }};
}

// Fills in what the script left out at the end and takes an extra object away, or throws what is wrong with
// the number of arguments.
void CompleteArguments(lua_State* L, int wanted, Type* extraObject);
const Overload& ChooseOverload(lua_State* L, std::span<const Overload> overloads);

template <class T, auto f, class R, class... P>
int CallComplete(lua_State* L, R (*called)(P...)) {
    if (lua_gettop(L) != sizeof...(P)) [[unlikely]]
        CompleteArguments(L, sizeof...(P), ExtraObject<T>(called));
    return Invoke<f>(L, called, std::index_sequence_for<P...>());
}

template <class T, auto f>
int CallAdapter(lua_State* L) {
    return CallComplete<T, f>(L, Called<T, f>());
}
template <class T, auto... f>
    requires(sizeof...(f) > 1)
int CallAdapter(lua_State* L) {
    static constexpr Overload overloads[] = {DescribeOverload<T, f>(Called<T, f>())...};
    return ChooseOverload(L, overloads).call(L);
}

[[noreturn]] void ThrowMissingObject(lua_State* L);

template <class T>
T& ReadSelf(lua_State* L) {
    if (T* self = Value<T>::Find(L, 1)) return *self;
    ThrowMissingObject(L);
}

// A variable is a field, a method without arguments, or either of them that belongs to the class itself.
template <class T, auto variable>
int GetAdapter(lua_State* L) {
    using Variable = decltype(variable);
    if constexpr (std::is_member_object_pointer_v<Variable>)
        Push(L, ReadSelf<T>(L).*variable);
    else if constexpr (std::is_member_function_pointer_v<Variable>)
        Push(L, (ReadSelf<T>(L).*variable)());
    else if constexpr (requires(T& self) { variable(self); })
        Push(L, variable(ReadSelf<T>(L)));
    else if constexpr (requires { variable(); })
        Push(L, variable());
    else
        Push(L, *variable);
    return 1;
}

template <class Variable>
constexpr bool isWritable = false;
template <class T, class Field>
constexpr bool isWritable<Field T::*> = std::is_object_v<Field> && !std::is_const_v<Field>;
template <class Field>
constexpr bool isWritable<Field*> = std::is_object_v<Field> && !std::is_const_v<Field>;

template <auto set, class T, class R, class P>
void Store(lua_State* L, R (*)(T&, P)) {
    T& self = ReadSelf<T>(L);
    if constexpr (std::is_member_function_pointer_v<decltype(set)>)
        (self.*set)(ReadArgument<P>(L, 2));
    else
        set(self, ReadArgument<P>(L, 2));
}
template <auto set, class R, class P>
void Store(lua_State* L, R (*)(P)) {
    set(ReadArgument<P>(L, 2));
}

template <class T, auto variable>
int SetAdapter(lua_State* L) {
    using Variable = decltype(variable);
    if constexpr (std::is_member_object_pointer_v<Variable>) {
        auto& field = ReadSelf<T>(L).*variable;
        field = ReadArgument<decltype(field)>(L, 2);
    } else if constexpr (std::is_pointer_v<Variable> && std::is_object_v<std::remove_pointer_t<Variable>>) {
        *variable = ReadArgument<decltype(*variable)>(L, 2);
    } else {
        Store<variable>(L, Called<T, variable>());
    }
    return 0;
}

}  // namespace Lua
