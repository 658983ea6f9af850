#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/fields.h"

namespace Engine {

class Component;
class SceneObject;

// Which object of a copy stands for which of the original.
using CopiedObjects = std::unordered_map<const Object*, Object*>;

// What the engine knows of a component's class: how to make, fill and copy one, which callbacks it has, and
// which operations can be called by name. A class adds to it only what it needs:
//
// clang-format off
//     class Countdown : public Component {
//     public:
//         static constexpr int order = 10;  // Created and started after lower numbers; 0 unless told.
//         void Fields(auto& io) { io("seconds", seconds); }
//         static void Operations(auto& list) { list("Stop", &Countdown::Stop); }
//         void OnFrame(float step) override;
//     };
// clang-format on
struct ComponentClass {
    using Operation = std::function<void(Component&, const Json& argument)>;

    std::string name;
    int order = 0;
    bool frame = false, lateFrame = false, fixedStep = false;
    Component* (*make)() = nullptr;
    bool (*fits)(const Component&) = nullptr;  // Whether one is of this class or derives from it.
    void (*read)(Component&, const Json&, const FieldRules&) = nullptr;
    void (*copy)(const Component& from, Component& to, const CopiedObjects&) = nullptr;
    // The number at a path into the fields, "alpha" or "color.a"; null when there is none.
    float* (*number)(Component&, std::string_view path) = nullptr;
    std::map<std::string, Operation, std::less<>> operations;

    template <class T>
    static const ComponentClass& Of() {
        static const ComponentClass description = Describe<T>();
        return description;
    }

    // Templates know the classes that were named here.
    template <class... T>
    static void Register() {
        (Add(Of<T>()), ...);
    }
    static const ComponentClass* Find(std::string_view name);

private:
    template <class T>
    static ComponentClass Describe();
    static void Add(const ComponentClass& description);
};

namespace Detail {

// Notes where an object's fields lie, in the order of its list.
struct FieldAddresses {
    std::vector<const void*> addresses;
    void operator()(std::string_view, const auto& field) { addresses.push_back(&field); }
};

// Turns references into the original tree towards the copy.
struct ReferenceShifter {
    const CopiedObjects& copies;

    template <class T>
    void operator()(std::string_view, T& field) {
        Shift(field);
    }
    template <class T>
    void Shift(T& value) {
        if constexpr (IsRef<T>::value) {
            auto found = copies.find(dynamic_cast<const Object*>(value.Get()));
            if (value && found != copies.end())
                value = dynamic_cast<typename IsRef<T>::Target*>(found->second);
        } else if constexpr (IsRow<T>::value) {
            if constexpr (!std::same_as<T, std::vector<bool>>)
                for (auto& item : value) Shift(item);
        } else if constexpr (HasFields<T, ReferenceShifter>) {
            value.Fields(*this);
        }
    }
};

struct FieldCopier {
    const FieldAddresses& from;
    ReferenceShifter shifter;
    std::size_t next = 0;

    template <class T>
    void operator()(std::string_view, T& field) {
        field = *static_cast<const T*>(from.addresses[next++]);
        shifter.Shift(field);
    }
};

struct NumberFinder {
    std::string_view path;
    float* found = nullptr;

    template <class T>
    void operator()(std::string_view name, T& field) {
        if (!path.starts_with(name)) return;
        std::string_view rest = path.substr(name.size());
        if constexpr (std::same_as<T, float>) {
            if (rest.empty()) found = &field;
        } else if (rest.starts_with('.')) {
            Enter(rest.substr(1), field);
        }
    }
    template <class T>
    void Enter(std::string_view part, T& value) {
        auto is = [&](std::string_view name, float& number) {
            if (part == name) found = &number;
        };
        if constexpr (HasFields<T, NumberFinder>) {
            path = part;
            value.Fields(*this);
        } else if constexpr (std::same_as<T, Color>) {
            is("r", value.r), is("g", value.g), is("b", value.b), is("a", value.a);
        } else if constexpr (std::same_as<T, Vector2> || std::same_as<T, Vector3>) {
            is("x", value.x), is("y", value.y);
            if constexpr (std::same_as<T, Vector3>) is("z", value.z);
        }
    }
};

template <class T>
struct OperationList {
    ComponentClass& description;

    template <class Owner>
    void operator()(const char* name, void (Owner::*method)()) {
        description.operations[name] = [method](Component& target, const Json&) {
            (static_cast<T&>(target).*method)();
        };
    }
    template <class Owner, class Argument>
    void operator()(const char* name, void (Owner::*method)(Argument)) {
        description.operations[name] = [method](Component& target, const Json& json) {
            std::remove_cvref_t<Argument> argument{};
            ReadValue(json, argument);
            (static_cast<T&>(target).*method)(std::move(argument));
        };
    }
};

}  // namespace Detail

template <class T>
ComponentClass ComponentClass::Describe() {
    ComponentClass description;
    description.name = TypeName<T>();
    if constexpr (requires { T::order; }) description.order = T::order;
    description.frame = !std::same_as<decltype(&T::OnFrame), void (Component::*)(float)>;
    description.lateFrame = !std::same_as<decltype(&T::OnLateFrame), void (Component::*)(float)>;
    description.fixedStep = !std::same_as<decltype(&T::OnFixedStep), void (Component::*)(float)>;
    if constexpr (std::default_initializable<T>) description.make = []() -> Component* { return new T; };
    description.fits = [](const Component& component) {
        return dynamic_cast<const T*>(&component) != nullptr;
    };
    description.read = [](Component& component, const Json& json, const FieldRules& rules) {
        FieldReader reader(json, rules);
        if constexpr (HasFields<T, FieldReader>) static_cast<T&>(component).Fields(reader);
        reader.RefuseUnknown();
    };
    description.copy = [](const Component& from, Component& to, const CopiedObjects& copies) {
        if constexpr (HasFields<T, Detail::FieldAddresses>) {
            Detail::FieldAddresses addresses;
            const_cast<T&>(static_cast<const T&>(from)).Fields(addresses);
            Detail::FieldCopier copier{addresses, {copies}};
            static_cast<T&>(to).Fields(copier);
        }
    };
    description.number = [](Component& component, std::string_view path) {
        Detail::NumberFinder finder{path};
        if constexpr (HasFields<T, Detail::NumberFinder>) static_cast<T&>(component).Fields(finder);
        return finder.found;
    };
    Detail::OperationList<T> list{description};
    if constexpr (requires { T::Operations(list); }) T::Operations(list);
    return description;
}

}  // namespace Engine
