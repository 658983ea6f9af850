#pragma once

#include <cstdint>
#include <memory>

#include <lua.hpp>

#include "script/lua/errors.h"
#include "script/lua/type.h"

namespace Lua {

// What lies in a script's userdata: the host object, its class, and what keeps it usable.
struct Box {
    static constexpr char ours = 0;

    const void* mark = &ours;  // Nobody else's userdata begins like this.
    Type* type = nullptr;
    void* object = nullptr;
    int number = 0;  // Of an enum value, which has no object.

    // An object that its owner may destroy is watched; any other is held.
    bool watched = false;
    Engine::Ref<Engine::Object> owner;
    std::shared_ptr<void> held;

    bool Alive() const { return object && (!watched || owner); }
};

inline Box* BoxAt(lua_State* L, int at) {
    void* data = lua_touserdata(L, at);
    if (!data || lua_objlen(L, at) < sizeof(Box)) return nullptr;
    Box* box = static_cast<Box*>(data);
    return box->mark == &Box::ours ? box : nullptr;
}

// The object as `wanted`, or nothing for nil and for an object that is gone. Any other value throws.
void* FindObject(lua_State* L, int at, Type& wanted);
bool HoldsObject(lua_State* L, int at, Type& wanted);  // Nil counts.

// The same living object is always the same userdata. Its class is the one it really has, as far as scripts
// know it. Nothing becomes nil.
void PushObject(lua_State* L, Type& type, void* object, Engine::Object& owner);
void PushObject(lua_State* L, Type& type, std::shared_ptr<void> object);
// A value's own copy: each push is a new userdata.
void PushValue(lua_State* L, Type& type, std::shared_ptr<void> value);

// As std::make_shared, but it costs next to nothing to compile for one more class.
template <class T>
std::shared_ptr<void> Share(T* object) {
    if constexpr (requires { object->shared_from_this(); })
        return std::shared_ptr<T>(object);
    else
        return std::shared_ptr<void>(
            static_cast<void*>(object), +[](void* ended) { delete static_cast<T*>(ended); });
}

void PushBox(lua_State* L, const Box& box);

// The class that an object really has, as far as scripts know it.
Type& RealType(Type& declared, void* object);

Type* FindType(lua_State* L, int at);

// How one kind of value goes to a script and comes back:
//
//     static constexpr ValueType type;            // what scripts call it
//     static bool Matches(lua_State* L, int at);  // chooses among overloads
//     static T Read(lua_State* L, int at);        // throws a TypeError for any other kind
//     static void Push(lua_State* L, const T& value);
//
// This one is for objects of host classes; the others are specialisations.
template <class T>
struct Value {
    static constexpr bool isObject = true;
    static constexpr ValueType type{.type = &typeOf<T>};

    static bool Matches(lua_State* L, int at) { return HoldsObject(L, at, typeOf<T>); }
    static T* Find(lua_State* L, int at) {
        Box* box = BoxAt(L, at);
        if (box && box->type == &typeOf<T> && box->Alive()) [[likely]]
            return static_cast<T*>(box->object);
        return static_cast<T*>(FindObject(L, at, typeOf<T>));
    }
    static T& Read(lua_State* L, int at) {
        if (T* object = Find(L, at)) [[likely]]
            return *object;
        throw Engine::NullReferenceError();
    }

    static void Push(lua_State* L, T& object) {
        if constexpr (std::derived_from<T, Engine::Object>)
            PushObject(L, typeOf<T>, &object, object);
        else if constexpr (requires {
                               { object.Owner() } -> std::convertible_to<Engine::Object&>;
                           })
            PushObject(L, typeOf<T>, &object, object.Owner());
        else if constexpr (requires { object.shared_from_this(); })
            PushObject(L, typeOf<T>, object.shared_from_this());
        else
            PushValue(L, typeOf<T>, Share(new T(object)));
    }
    static void Push(lua_State* L, const T& object) { Push(L, const_cast<T&>(object)); }
    static void Push(lua_State* L, T&& value)
        requires std::move_constructible<T>
    {
        PushValue(L, typeOf<T>, Share(new T(std::move(value))));
    }
};

template <class T>
struct Value<T*> {
    static constexpr ValueType type = Value<std::remove_const_t<T>>::type;
    static bool Matches(lua_State* L, int at) { return Value<T>::Matches(L, at); }
    static T* Read(lua_State* L, int at) { return Value<std::remove_const_t<T>>::Find(L, at); }
    static void Push(lua_State* L, T* object) {
        if (object)
            Value<std::remove_const_t<T>>::Push(L, *object);
        else
            lua_pushnil(L);
    }
};

// Any host object.
template <>
struct Value<Box> {
    static constexpr ValueType type{"host object"};
    static bool Matches(lua_State* L, int at) { return BoxAt(L, at); }
    static Box Read(lua_State* L, int at) {
        if (Box* box = BoxAt(L, at)) return *box;
        ThrowWrongType(L, at, "host object");
    }
    static void Push(lua_State* L, const Box& box) { PushBox(L, box); }
};

// The class whose table a script passes.
template <>
struct Value<Type*> {
    static constexpr ValueType type{"class"};
    static bool Matches(lua_State* L, int at) { return FindType(L, at); }
    static Type* Read(lua_State* L, int at) {
        if (Type* type = FindType(L, at)) return type;
        ThrowWrongType(L, at, "class");
    }
};

template <class T>
struct Value<Engine::Ref<T>> {
    static constexpr ValueType type = Value<T>::type;
    static bool Matches(lua_State* L, int at) { return HoldsObject(L, at, typeOf<T>); }
    static Engine::Ref<T> Read(lua_State* L, int at) { return Value<T>::Find(L, at); }
    static void Push(lua_State* L, const Engine::Ref<T>& object) { Value<T*>::Push(L, object.Get()); }
};

template <class T>
struct Value<std::shared_ptr<T>> {
    static constexpr ValueType type = Value<std::remove_const_t<T>>::type;
    static bool Matches(lua_State* L, int at) { return HoldsObject(L, at, typeOf<T>); }
    static std::shared_ptr<T> Read(lua_State* L, int at) {
        T* object = Value<std::remove_const_t<T>>::Find(L, at);
        return object ? std::shared_ptr<T>(BoxAt(L, at)->held, object) : nullptr;
    }
    static void Push(lua_State* L, std::shared_ptr<T> object) {
        PushObject(L, typeOf<std::remove_const_t<T>>,
                   std::const_pointer_cast<std::remove_const_t<T>>(object));
    }
};

}  // namespace Lua
