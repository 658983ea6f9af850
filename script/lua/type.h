#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <utility>
#include <vector>

#include <lua.hpp>

#include "engine/base/fields.h"
#include "engine/base/object.h"
#include "engine/base/type_name.h"

namespace Lua {

struct Type;
struct CallbackOperations;
struct ListOperations;
enum class Kind { Object, Enum, Callback, List, Event };

// What a parameter or a result is called in scripts: "number", "list of Engine.Button".
struct ValueType {
    enum Form : char { One, List, Event, Out };

    const char* name = nullptr;  // Of a plain value.
    Type* type = nullptr;        // Of any other.
    Form form = One;

    std::string Text() const;
};

struct Signature {
    ValueType gives;
    std::span<const ValueType> takes;

    // "(string, number = 1) -> Engine.Button"; the values are those of the last parameters.
    std::string Text(const std::vector<std::string>& optional = {}) const;
};

// A function or variable of a class, as it was told to scripts.
struct Member {
    const char* name;
    lua_CFunction call;           // Of a variable: reads it.
    lua_CFunction set = nullptr;  // Nothing for a constant one.
    bool isVariable = false;
    std::span<const Signature> signatures;                  // One for each overload.
    std::function<int(lua_State*)> pushOptional = nullptr;  // The values of arguments that may be left out.
};

// What the binding layer knows of a C++ class. There is one for each class in the whole program, whether
// scripts may use the class or only hand its objects around.
struct Type {
    ~Type();  // Compiled once, not for each class.

    std::string_view name;  // As in the code: "BKPublic::KTX::KTXProxy".
    Kind kind = Kind::Object;
    bool isEngineObject = false;

    // Of a class with virtual functions: what an object really is, and where it begins.
    struct Whole {
        const std::type_info* type;
        void* object;
    };
    Whole (*whole)(void* object) = nullptr;
    void* (*fromEngineObject)(Engine::Object* object) = nullptr;
    std::string (*text)(void* object) = nullptr;

    // Of a class that can be made and states its fields.
    std::shared_ptr<void> (*fromJson)(const Engine::Json& json) = nullptr;
    Engine::Json (*toJson)(const void* object) = nullptr;

    // The next class above that scripts know of, and the way there and back. The way back gives nothing for
    // an object of another class.
    Type* base = nullptr;
    void* (*toBase)(void*) = nullptr;
    void* (*fromBase)(void*) = nullptr;
    std::vector<Type*> derived;
    std::unordered_map<std::type_index, Type*> real;  // What objects of this class turned out to be.

    std::vector<Member> members;
    // There are thousands, so this isn't compiled for each of them.
    void AddMember(const char* name, lua_CFunction call, lua_CFunction set, bool isVariable,
                   std::span<const Signature> signatures);
    std::vector<std::pair<std::string_view, int>> values;  // Of an enum.

    const CallbackOperations* callback = nullptr;
    const ListOperations* list = nullptr;

    std::string scriptName;          // Where scripts find it, when that isn't its name in the code.
    std::string ScriptName() const;  // "BKPublic.KTX.KTXProxy"
};

namespace Detail {

template <class T>
Type DescribeType() {
    Type type{.name = Engine::FullTypeName<T>()};
    if constexpr (std::is_enum_v<T>) type.kind = Kind::Enum;
    if constexpr (std::is_class_v<T>) type.isEngineObject = std::derived_from<T, Engine::Object>;
    if constexpr (std::is_polymorphic_v<T>) {
        type.whole = [](void* object) -> Type::Whole {
            T& whole = *static_cast<T*>(object);
            return {&typeid(whole), dynamic_cast<void*>(&whole)};
        };
        type.fromEngineObject = [](Engine::Object* object) -> void* { return dynamic_cast<T*>(object); };
    }
    if constexpr (Engine::HasFields<T, Engine::FieldReader> && std::default_initializable<T> &&
                  !std::derived_from<T, Engine::Object>) {
        type.fromJson = [](const Engine::Json& json) -> std::shared_ptr<void> {
            auto object = std::make_shared<T>();
            Engine::ReadValue(json, *object);
            return object;
        };
        type.toJson = [](const void* object) { return Engine::WriteValue(*static_cast<const T*>(object)); };
    }
    if constexpr (requires(const T& object) {
                      { object.ToString() } -> std::convertible_to<std::string>;
                  })
        type.text = [](void* object) -> std::string { return static_cast<T*>(object)->ToString(); };
    return type;
}

}  // namespace Detail

template <class T>
inline Type typeOf = Detail::DescribeType<T>();

template <class T, class Base>
void SetBase() {
    Type &type = typeOf<T>, &base = typeOf<Base>;
    if (type.base) return;
    type.base = &base;
    type.toBase = [](void* object) -> void* { return static_cast<Base*>(static_cast<T*>(object)); };
    if constexpr (std::is_polymorphic_v<Base>)
        type.fromBase = [](void* object) -> void* { return dynamic_cast<T*>(static_cast<Base*>(object)); };
    base.derived.push_back(&type);
    for (Type* above = &base; above; above = above->base) above->real.clear();
}

}  // namespace Lua
