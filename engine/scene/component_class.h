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

// What can be done with a component's field, whatever its type.
struct FieldKind {
    FieldReader::ReadInto read;
    void (*copy)(const void* from, void* to, const CopiedObjects&);
    float* (*number)(void* field, std::string_view path);

    template <class T>
    static const FieldKind of;
};

// Goes through a component's list of fields. All that is done with them is written for any class, once.
class FieldVisitor {
public:
    template <class T>
    void operator()(std::string_view name, T& field) {
        Visit(name, &field, FieldKind::of<T>);
    }
    // For what a copy takes over, though no file tells it.
    template <class T>
    void Copied(T& field) {
        if (copies_) Visit("", &field, FieldKind::of<T>);
    }

protected:
    explicit FieldVisitor(bool copies = false) : copies_(copies) {}
    ~FieldVisitor() = default;
    virtual void Visit(std::string_view name, void* field, const FieldKind& kind) = 0;

private:
    const bool copies_;
};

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
    std::size_t size = 0;  // Of one, in bytes, without what it holds elsewhere.
    int order = 0;
    bool frame = false, lateFrame = false, fixedStep = false;
    Component* (*make)() = nullptr;
    bool (*fits)(const Component&) = nullptr;  // Whether one is of this class or derives from it.
    void (*visit)(Component&, FieldVisitor&) = nullptr;
    std::map<std::string, Operation, std::less<>> operations;

    void Read(Component& to, const Json& from, const FieldRules& rules) const;
    void Copy(const Component& from, Component& to, const CopiedObjects& copies) const;
    // The number at a path into the fields, "alpha" or "color.a"; null when there is none.
    float* Number(Component& component, std::string_view path) const;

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

// The number at a path into a value: "" for the value itself, ".a" for a part of it.
template <class T>
float* FindNumber(T& value, std::string_view path);

struct NumberFinder {
    std::string_view path;
    float* found = nullptr;

    void operator()(std::string_view name, auto& field) {
        if (!path.starts_with(name)) return;
        if (float* number = FindNumber(field, path.substr(name.size()))) found = number;
    }
};

template <class T>
float* FindNumber(T& value, std::string_view path) {
    if constexpr (std::same_as<T, float>) {
        return path.empty() ? &value : nullptr;
    } else if constexpr (HasFields<T, NumberFinder>) {
        if (!path.starts_with('.')) return nullptr;
        NumberFinder finder{path.substr(1)};
        value.Fields(finder);
        return finder.found;
    } else if constexpr (std::same_as<T, Color>) {
        return path == ".r"   ? &value.r
               : path == ".g" ? &value.g
               : path == ".b" ? &value.b
               : path == ".a" ? &value.a
                              : nullptr;
    } else if constexpr (std::same_as<T, Vector2> || std::same_as<T, Vector3>) {
        if constexpr (std::same_as<T, Vector3>)
            if (path == ".z") return &value.z;
        return path == ".x" ? &value.x : path == ".y" ? &value.y : nullptr;
    } else {
        return nullptr;
    }
}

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
const FieldKind FieldKind::of{
    FieldReader::Into<T>,
    [](const void* from, void* to, const CopiedObjects& copies) {
        T& field = *static_cast<T*>(to) = *static_cast<const T*>(from);
        Detail::ReferenceShifter{copies}.Shift(field);
    },
    [](void* field, std::string_view path) { return Detail::FindNumber(*static_cast<T*>(field), path); }};

template <class T>
ComponentClass ComponentClass::Describe() {
    ComponentClass description;
    description.name = TypeName<T>();
    description.size = sizeof(T);
    if constexpr (requires { T::order; }) description.order = T::order;
    description.frame = !std::same_as<decltype(&T::OnFrame), void (Component::*)(float)>;
    description.lateFrame = !std::same_as<decltype(&T::OnLateFrame), void (Component::*)(float)>;
    description.fixedStep = !std::same_as<decltype(&T::OnFixedStep), void (Component::*)(float)>;
    if constexpr (std::default_initializable<T>) description.make = []() -> Component* { return new T; };
    description.fits = [](const Component& component) {
        return dynamic_cast<const T*>(&component) != nullptr;
    };
    description.visit = [](Component& component, FieldVisitor& visitor) {
        if constexpr (HasFields<T, FieldVisitor>) static_cast<T&>(component).Fields(visitor);
    };
    Detail::OperationList<T> list{description};
    if constexpr (requires { T::Operations(list); }) T::Operations(list);
    return description;
}

}  // namespace Engine
