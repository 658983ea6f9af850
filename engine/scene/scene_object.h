#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/slot_list.h"
#include "engine/scene/transform.h"

namespace Engine {

class Scene;
class World;

enum class KeepPlace { No, Yes };
enum class Inactive { Skip, Include };

// A named node of the scene tree. It owns its components and children; everyone else holds a Ref.
//
// An object made by Create lives in the active scene. One that a Template owns is a prototype: it can be
// changed and copied, but none of its callbacks run.
class SceneObject final : public Object {
public:
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    // An active object by its name or its path from a root, "Root/Canvas/Tip". A name may itself hold
    // slashes.
    static Ref<SceneObject> Find(std::string_view path);

    explicit SceneObject(std::string name);  // A prototype.
    ~SceneObject() override;

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }

    Transform transform{*this};
    int layer = 0;
    std::string tag;

    // The switch of this object alone, and whether it and all its parents are on.
    bool ActiveSelf() const { return activeSelf_; }
    bool Active() const { return active_; }
    void SetActive(bool active);

    SceneObject* Parent() const { return parent_; }
    void SetParent(SceneObject* parent, KeepPlace keep = KeepPlace::Yes);
    std::size_t ChildCount() const { return children_.Count(); }
    SceneObject& Child(std::size_t index) const;          // Throws when there is none.
    Ref<SceneObject> Child(std::string_view path) const;  // "A/B/C"; finds inactive ones too.
    std::vector<Ref<SceneObject>> Children() const;
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t index);
    bool IsInside(const SceneObject& other) const;  // The same object, or somewhere below it.

    template <class T>
    T& Add() {
        return static_cast<T&>(Attach(ComponentClass::Of<T>()));
    }
    Component& Attach(const ComponentClass& description);

    // The first component of that class, or of a class that derives from or implements it.
    template <class T>
    Ref<T> Get() const {
        for (const auto& component : components_)
            if (T* found = dynamic_cast<T*>(component.get())) return Ref<T>(found);
        return nullptr;
    }
    template <class T>
    std::vector<Ref<T>> GetAll() const {
        std::vector<Ref<T>> found;
        Collect(found);
        return found;
    }
    template <class T>
    T& GetOrAdd() {
        auto found = Get<T>();
        return found ? *found : Add<T>();
    }
    // This object first, then everything below it.
    template <class T>
    std::vector<Ref<T>> GetAllInside(Inactive inactive = Inactive::Skip) const {
        std::vector<Ref<T>> found;
        Visit(inactive, [&](const SceneObject& object) { object.Collect(found); });
        return found;
    }
    template <class T>
    Ref<T> GetInside(Inactive inactive = Inactive::Skip) const {
        auto found = GetAllInside<T>(inactive);
        return found.empty() ? nullptr : found.front();
    }
    // The nearest one, this object's own first.
    template <class T>
    Ref<T> GetAbove() const {
        for (const SceneObject* object = this; object; object = object->parent_)
            if (auto found = object->Get<T>()) return found;
        return nullptr;
    }
    // For what must be there, a component or the child itself: throws an error that names the path and the
    // class.
    template <class T>
    T& Need(std::string_view path) const {
        auto child = path.empty() ? Ref<SceneObject>(const_cast<SceneObject*>(this)) : Child(path);
        Ref<T> found;
        if constexpr (std::same_as<T, SceneObject>)
            found = child;
        else if (child)
            found = child->Get<T>();
        if (!found) RefuseNeed(TypeName<T>(), path);
        return *found;
    }
    // The same for a Ref, which tells the class itself: Ref<Label> title = panel.Need("Title");
    struct Needed {
        const SceneObject& object;
        std::string_view path;
        template <class T>
        operator Ref<T>() const {
            return object.Need<T>(path);
        }
    };
    Needed Need(std::string_view path) const { return {*this, path}; }

    // Calls the operation of that name on each component that has one; false when none has.
    bool Send(std::string_view operation, const Json& argument = {});

    // A copy of the whole tree, in the active scene or below a parent. References inside the tree lead to the
    // copy.
    SceneObject& Clone(SceneObject* parent = nullptr) const;
    // A copy that belongs to the caller and to no scene.
    std::unique_ptr<SceneObject> Prototype() const;

    void KeepAcrossScenes();

    // At the end of the frame, or before the player's next press, key or drag in the same one. Until then
    // the object is alive in every respect.
    void Destroy();
    bool Doomed() const { return doomed_; }  // It is gone by the end of this frame.
    // Before the call returns. What runs inside the object right now may finish, but must not use it any
    // more.
    void DestroyNow();

private:
    friend class Component;
    friend class Scene;
    friend class Template;
    friend class World;

    Ref<SceneObject> FindBelow(std::string_view path, Inactive inactive) const;

    std::size_t slot_ = 0;  // Among its siblings.

    template <class T>
    void Collect(std::vector<Ref<T>>& found) const {
        if constexpr (std::same_as<T, SceneObject>) found.emplace_back(const_cast<SceneObject*>(this));
        for (const auto& component : components_)
            if (T* fitting = dynamic_cast<T*>(component.get())) found.emplace_back(fitting);
    }
    template <class Visitor>
    void Visit(Inactive inactive, const Visitor& visitor) const {
        if (inactive == Inactive::Skip && !(scene_ ? active_ : activeSelf_)) return;
        visitor(*this);
        for (std::size_t i = 0; i < children_.Slots(); ++i)
            if (SceneObject* child = children_[i]) child->Visit(inactive, visitor);
    }

    [[noreturn]] void RefuseNeed(std::string_view wanted, std::string_view path) const;
    SceneObject* CopyTree(CopiedObjects& copies) const;
    void CopyFields(const SceneObject& from, const CopiedObjects& copies);
    void Enter(Scene* scene, SceneObject* parent);
    void Leave();
    void SetScene(Scene* scene);
    void Refresh();  // Brings activity and callbacks up to date with the switches.
    void UpdateActivity(std::vector<Component*>& touched);
    static void Refresh(std::vector<Component*> touched);
    void TellParent() const;
    SlotList<SceneObject, &SceneObject::slot_>* Siblings() const;

    std::string name_;
    SceneObject* parent_ = nullptr;
    Scene* scene_ = nullptr;  // None for a prototype.
    mutable SlotList<SceneObject, &SceneObject::slot_> children_;
    std::vector<std::unique_ptr<Component>> components_;
    bool activeSelf_ = true, active_ = false, doomed_ = false;
};

}  // namespace Engine
