#pragma once

#include <memory>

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

// A new object for a script to keep.
template <class T>
struct New {
    T* object;
};
template <class T>
struct Value<New<T>> {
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

    template <auto... functions, class... Optional>
    Class& Method(const char* name, const Optional&... optional) {
        type_.members.push_back({name, Guarded<CallAdapter<T, functions...>>});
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
        type_.members.push_back({name, Guarded<GetAdapter<T, get>>, Guarded<SetAdapter<T, set>>, true});
        return *this;
    }
    template <auto get>
    Class& ReadOnly(const char* name) {
        type_.members.push_back({name, Guarded<GetAdapter<T, get>>, nullptr, true});
        return *this;
    }

    template <auto event>
    Class& Event(const char* name) {
        using Adapter = EventAdapter<T, event>;
        type_.members.push_back({name, Guarded<Adapter::Get>, Guarded<Adapter::Set>, true});
        return *this;
    }

private:
    const ModuleTable& module_;
    const char* name_;
    Type& type_;
};

// A class without objects.
struct Library {};

template <class T>
class Enum {
public:
    Enum(const ModuleTable& module, const char* name) : module_(module), name_(name) {
        typeOf<T>.values.clear();
    }
    Enum(const Enum&) = delete;
    ~Enum() { module_.Add(name_, typeOf<T>); }
    Enum& Value(const char* name, T value) {
        typeOf<T>.values.emplace_back(name, static_cast<int>(value));
        return *this;
    }

private:
    const ModuleTable& module_;
    const char* name_;
};

// A table of classes, libraries and enums that scripts reach by its dotted path.
class Module : private ModuleTable {
public:
    explicit Module(State& state) : ModuleTable(state.L()) {}  // The global one.
    // The one of that name inside the other. It may be the table of a class.
    Module(const Module& outer, const char* name) : ModuleTable(outer, name) {}

    // `Base` is the next class above T that scripts know of, now or later.
    template <class T, class Base = void>
    Lua::Class<T> Class(const char* name) const {
        if constexpr (!std::is_void_v<Base>) SetBase<T, Base>();
        return {*this, name, typeOf<T>};
    }
    Lua::Class<Lua::Library> Library(const char* name) const { return {*this, name, LibraryType(name)}; }
    template <class T>
    Lua::Enum<T> Enum(const char* name) const {
        return {*this, name};
    }
    template <class T>
    void Callback(const char* name) const {
        AddCallback(name, typeOf<T>);
    }
};

}  // namespace Lua
