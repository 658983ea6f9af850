#pragma once

#include <memory>

#include "engine/base/enum_names.h"
#include "script/lua/adapter.h"
#include "script/lua/callback.h"
#include "script/lua/event.h"
#include "script/lua/list.h"
#include "script/lua/module.h"
#include "script/lua/state.h"

// Tells scripts of C++ classes, one line a member:
//
//     module.Class<SoundBoard>("SoundBoard")
//         .New<void(), void(std::string)>()
//         .Method<&SoundBoard::Play>("Play", 1.0f)                     // the last argument may be left out
//         .Method<&SoundBoard::Stop, &SoundBoard::StopByName>("Stop")  // tried in this order
//         .Variable<&SoundBoard::volume>("volume")
//         .Variable<&SoundBoard::Speed, &SoundBoard::SetSpeed>("Speed")
//         .Event<&SoundBoard::finished>("finished");
//
// Functions and variables of the class itself are told in the same way. So are functions and lambdas that
// take the object first, for what a member can't say.
namespace Lua {

// One of several functions of the same name: `Pick<void(int)>(&Cat::Eat)`.
template <class Signature>
struct Picker;
template <class R, class... P>
struct Picker<R(P...)> {
    constexpr auto operator()(R (*function)(P...)) const { return function; }
    template <class C>
    constexpr auto operator()(R (C::*method)(P...)) const {
        return method;
    }
    template <class C>
    constexpr auto operator()(R (C::*method)(P...) const) const {
        return method;
    }
};
template <class Signature>
inline constexpr Picker<Signature> Pick;

// A new object for a script to keep.
template <class T>
struct New {
    T* object;
};
template <class T>
struct Value<New<T>> {
    static constexpr ValueType type{.type = &typeOf<T>};
    static void Push(lua_State* L, New<T> made) { PushObject(L, typeOf<T>, Share(made.object)); }
};

template <class T, class... P>
New<T> Construct(P... arguments) {
    return {new T(std::forward<P>(arguments)...)};
}
template <class T, class Signature>
struct Constructor;
template <class T, class... P>
struct Constructor<T, void(P...)> {
    static constexpr auto make = &Construct<T, P...>;
};

template <class... Values>
std::function<int(lua_State*)> Optionals(const Values&... values) {
    return [=](lua_State* L) {
        (Push(L, values), ...);
        return static_cast<int>(sizeof...(Values));
    };
}

template <class P>
constexpr ValueType typeOfParameter = Value<std::remove_cvref_t<P>>::type;
template <class P>
    requires isOut<P>
constexpr ValueType typeOfParameter<P> = {Value<std::remove_cvref_t<P>>::type.name,
                                          Value<std::remove_cvref_t<P>>::type.type, ValueType::Out};

template <class R, class... P>
constexpr Signature SignatureOf(R (*)(P...)) {
    static constexpr ValueType takes[] = {typeOfParameter<P>..., {}};
    return {typeOfResult<R>, {takes, sizeof...(P)}};
}
template <class T, auto variable>
constexpr Signature SignatureOfVariable() {
    using Variable = decltype(variable);
    if constexpr (std::is_member_object_pointer_v<Variable>)
        return {typeOfResult<decltype(std::declval<T&>().*variable)>, {}};
    else if constexpr (std::is_pointer_v<Variable> && std::is_object_v<std::remove_pointer_t<Variable>>)
        return {typeOfResult<decltype(*variable)>, {}};
    else
        return {SignatureOf(Called<T, variable>()).gives, {}};
}

template <class T>
class Class {
public:
    Class(const ModuleTable& module, const char* name, Type& type)
        : module_(module), name_(name), type_(type) {
        type.members.clear();
    }
    Class(const Class&) = delete;
    ~Class() { module_.Add(name_, type_); }

    template <class... Signatures>
    Class& New() {
        if constexpr (sizeof...(Signatures) == 0)
            return Method<&Construct<T>>("New");
        else
            return Method<Constructor<T, Signatures>::make...>("New");
    }

    // Only a single function can have arguments that may be left out; others tell one more for each count.
    template <auto... functions, class... Optional>
        requires(sizeof...(functions) == 1 || sizeof...(Optional) == 0)
    Class& Method(const char* name, const Optional&... optional) {
        static constexpr Signature signatures[] = {SignatureOf(Called<T, functions>())...};
        type_.AddMember(name, Guarded<CallAdapter<T, functions...>>, nullptr, false, signatures);
        if constexpr (sizeof...(Optional) > 0) type_.members.back().pushOptional = Optionals(optional...);
        return *this;
    }

    // A field can be written unless it is constant. Of functions the second one writes.
    template <auto get>
    Class& Variable(const char* name) {
        if constexpr (isWritable<decltype(get)>)
            return Variable<get, get>(name);
        else
            return ReadOnly<get>(name);
    }
    template <auto get, auto set>
    Class& Variable(const char* name) {
        static constexpr Signature signatures[] = {SignatureOfVariable<T, get>()};
        type_.AddMember(name, Guarded<GetAdapter<T, get>>, Guarded<SetAdapter<T, set>>, true, signatures);
        return *this;
    }
    template <auto get>
    Class& ReadOnly(const char* name) {
        static constexpr Signature signatures[] = {SignatureOfVariable<T, get>()};
        type_.AddMember(name, Guarded<GetAdapter<T, get>>, nullptr, true, signatures);
        return *this;
    }

    template <auto event>
    Class& Event(const char* name) {
        using Adapter = EventAdapter<T, event>;
        static constexpr Signature signatures[] = {
            {{.type = &typeOf<typename Adapter::Event::Handler>, .form = ValueType::Event}, {}}};
        type_.AddMember(name, Guarded<Adapter::Get>, Guarded<Adapter::Set>, true, signatures);
        return *this;
    }

private:
    const ModuleTable& module_;
    const char* name_;
    Type& type_;
};

// A class without objects.
struct Library {};

// A table of classes, libraries and enums that scripts reach by its dotted path.
class Module : private ModuleTable {
public:
    explicit Module(State& state) : ModuleTable(state.L()) {}  // The global one.
    // The one of that name inside the other, "BKPublic.UI". It may be the table of a class.
    Module(const Module& outer, std::string_view name) : ModuleTable(outer, name) {}

    // `Base` is the next class above T that scripts know of, now or later.
    template <class T, class Base = void>
    Lua::Class<T> Class(const char* name) const {
        if constexpr (!std::is_void_v<Base>) SetBase<T, Base>();
        return {*this, name, typeOf<T>};
    }
    Lua::Class<Lua::Library> Library(const char* name) const { return {*this, name, LibraryType(name)}; }
    // With all of its values below 128, under their names in the code.
    template <class T>
    void Enum(const char* name) const {
        typeOf<T>.values.clear();
        for (std::size_t number = 0; number < Engine::enumNames<T>.size(); ++number)
            if (auto value = Engine::enumNames<T>[number]; !value.empty())
                typeOf<T>.values.emplace_back(value, static_cast<int>(number));
        Add(name, typeOf<T>);
    }
    // With these values, where the code can't have a name or they aren't all below 128.
    template <class T>
    void Enum(const char* name, std::initializer_list<std::pair<std::string_view, T>> values) const {
        typeOf<T>.values.clear();
        for (auto [value, number] : values) typeOf<T>.values.emplace_back(value, static_cast<int>(number));
        Add(name, typeOf<T>);
    }
    // What makes a callback of that type from a script function.
    void Callback(const char* name, Type& type) const { AddCallback(name, type); }
    // Scripts that look for something more in this module, or call it, get an error with its name.
    using ModuleTable::Refuse;
};

}  // namespace Lua
