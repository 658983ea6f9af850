/*
 * Keeps the tree of scene objects and works out which of them are active. Enter and Leave change
 * an object's place among its siblings, raise treeEdition and tell the components of an active
 * parent. They switch nothing on or off themselves, so Create, Clone and SetParent follow up with
 * Refresh, which updates the subtree and then its components. Copies are built outside of any
 * scene and enter one when they are complete, while Destroy only queues an object with the world.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>

#include "engine/scene/known.h"

namespace Engine {

SceneObject::SceneObject(std::string name) : name_(std::move(name)) {}

SceneObject::~SceneObject() {
    // A removed child may have left an empty slot, and deleting null does nothing.
    for (std::size_t i = 0; i < children_.Slots(); ++i) delete children_[i];
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    auto* object = new SceneObject(std::move(name));
    object->Enter(parent ? parent->scene_ : World::Current().scenes_.back().get(), parent);
    object->Refresh();
    return *object;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) {
    Ref<SceneObject> byName, byPath;
    World::Current().Visit(Inactive::Skip, [&](const SceneObject& object) {
        if (byName) return;
        // An object whose whole name equals the path wins, even if a way through the tree was
        // found before it. Such ways begin at a root: for "a/b", the root "a" looks for "b" below
        // itself.
        if (object.name_ == path) byName = const_cast<SceneObject&>(object);
        if (byPath || object.parent_ || !path.starts_with(object.name_ + '/')) return;
        byPath = object.FindBelow(path.substr(object.name_.size() + 1), Inactive::Skip);
    });
    return byName ? byName : byPath;
}

void SceneObject::SetActive(bool active) {
    activeSelf_ = active;
    Refresh();
}

SceneObject& SceneObject::Child(std::size_t index) const {
    // Closes the gaps that removed children left, so that the index counts children and not slots.
    children_.Close();
    if (index >= children_.Slots())
        throw ArgumentError(name_ + " has no child number " + std::to_string(index));
    return *children_[index];
}

Ref<SceneObject> SceneObject::Child(std::string_view path) const {
    return FindBelow(path, Inactive::Include);
}

// An inactive object doesn't hide an active one of its name.
Ref<SceneObject> SceneObject::FindBelow(std::string_view path, Inactive inactive) const {
    for (std::size_t i = 0; i < children_.Slots(); ++i) {
        SceneObject* child = children_[i];
        if (!child || !path.starts_with(child->name_)) continue;
        if (!child->active_ && inactive == Inactive::Skip) continue;
        std::string_view rest = path.substr(child->name_.size());
        if (rest.empty()) return child;
        // The name has to end where a part of the path ends: a child "arm" also begins "armour/x",
        // but "our/x" is left and no slash follows.
        if (rest[0] != '/') continue;
        // Siblings may share a name, so a dead end below one leads on to the next.
        if (auto found = child->FindBelow(rest.substr(1), inactive)) return found;
    }
    return nullptr;
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> children;
    for (std::size_t i = 0; i < children_.Slots(); ++i)
        if (children_[i]) children.emplace_back(children_[i]);
    return children;
}

std::size_t SceneObject::SiblingIndex() const {
    auto* siblings = Siblings();
    if (!siblings) return 0;
    siblings->Close();
    return slot_;
}

void SceneObject::SetSiblingIndex(std::size_t index) {
    auto* siblings = Siblings();
    if (!siblings) return;
    siblings->Move(*this, index);
    ++treeEdition;
    TellParent();
}

bool SceneObject::IsInside(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->parent_)
        if (object == &other) return true;
    return false;
}

void SceneObject::SetParent(SceneObject* parent, KeepPlace keep) {
    if (parent == parent_) return;
    // IsInside begins with the object itself, so this also refuses an object as its own parent. A
    // circle would make the walks up and down the tree endless.
    if (parent && parent->IsInside(*this)) throw ArgumentError(name_ + " can't be put inside itself");
    // Read before leaving, since the place in the world depends on the old parent.
    Vector3 position = transform.Position();
    Quaternion rotation = transform.Rotation();
    Scene* scene = parent ? parent->scene_ : scene_;
    Leave();
    Enter(scene, parent);
    // Position and rotation are restored, but the local scale stays as it is and now counts under
    // the new parent.
    if (keep == KeepPlace::Yes) {
        transform.SetPosition(position);
        transform.SetRotation(rotation);
    }
    Refresh();
}

// A root is listed by its scene. The top of a prototype has neither parent nor scene, hence null.
SlotList<SceneObject, &SceneObject::slot_>* SceneObject::Siblings() const {
    return parent_ ? &parent_->children_ : scene_ ? &scene_->roots_ : nullptr;
}

void SceneObject::Enter(Scene* scene, SceneObject* parent) {
    parent_ = parent;
    // Parent and scene must be set before Siblings is asked, because it finds the list through
    // them.
    SetScene(scene);
    if (auto* siblings = Siblings()) siblings->Add(*this);
    ++treeEdition;
    TellParent();
}

void SceneObject::Leave() {
    auto* siblings = Siblings();
    if (!siblings) return;
    siblings->Remove(*this);
    ++treeEdition;
    // The child is off the list by now, but parent_ must still be there to find whom to tell.
    TellParent();
    parent_ = nullptr;
}

void SceneObject::SetScene(Scene* scene) {
    scene_ = scene;
    for (std::size_t i = 0; i < children_.Slots(); ++i)
        if (children_[i]) children_[i]->SetScene(scene);
}

void SceneObject::TellParent() const {
    if (!parent_ || !parent_->active_) return;
    // One component's call may destroy another, so each is checked right before its own.
    for (const auto& component : parent_->GetAll<Component>())
        if (component && component->running_) component->Call(&Component::OnChildrenChanged);
}

void SceneObject::Refresh() {
    std::vector<Component*> touched;
    // The whole subtree gets its new state before any component hears of it, so that none meets a
    // tree that is only half switched.
    UpdateActivity(touched);
    Refresh(std::move(touched));
}

void SceneObject::UpdateActivity(std::vector<Component*>& touched) {
    bool active = scene_ && activeSelf_ && (!parent_ || parent_->active_);
    // Nothing below can change either, since children depend on this object only through active_.
    if (active == active_) return;
    active_ = active;
    for (const auto& component : components_) touched.push_back(component.get());
    for (std::size_t i = 0; i < children_.Slots(); ++i)
        if (children_[i]) children_[i]->UpdateActivity(touched);
}

void SceneObject::Refresh(std::vector<Component*> touched) {
    // Being stable, the sort keeps parents before children among components of the same order.
    std::ranges::stable_sort(touched, {},
                             [](const Component* component) { return component->class_->order; });
    for (Component* component : touched) component->Refresh();
}

void SceneObject::RefuseNeed(std::string_view wanted, std::string_view path) const {
    throw NullReferenceError(name_ + " has no " + std::string(wanted) + " at \"" + std::string(path) + '"');
}

Component& SceneObject::Attach(const ComponentClass& description) {
    if (!description.make) throw ArgumentError(description.name + " can't be made without arguments");
    Component& component = *components_.emplace_back(description.make());
    component.class_ = &description;
    component.owner_ = this;
    ++treeEdition;
    // Comes last, when the component knows its class and owner.
    component.Refresh();
    return component;
}

bool SceneObject::Send(std::string_view operation, const Json& argument) {
    bool heard = false;
    for (const auto& component : GetAll<Component>()) {
        if (!component) continue;
        auto found = component->class_->operations.find(operation);
        if (found == component->class_->operations.end()) continue;
        // The search goes on after a hit: all components that know the operation get it, and one
        // is enough for true.
        heard = true;
        found->second(*component, argument);
    }
    return heard;
}

SceneObject& SceneObject::Clone(SceneObject* parent) const {
    SceneObject* copy = Prototype().release();
    copy->name_ += " (copy)";
    // Without a scene the copy can't be active. It gets one only now, so its components are
    // switched on with their fields already copied.
    copy->Enter(parent ? parent->scene_ : World::Current().scenes_.back().get(), parent);
    copy->Refresh();
    return *copy;
}

std::unique_ptr<SceneObject> SceneObject::Prototype() const {
    CopiedObjects copies;
    std::unique_ptr<SceneObject> copy(CopyTree(copies));
    // A second pass, once the map knows every twin: a field may refer to an object or component
    // that comes later in the tree.
    copy->CopyFields(*this, copies);
    return copy;
}

SceneObject* SceneObject::CopyTree(CopiedObjects& copies) const {
    auto* copy = new SceneObject(name_);
    copies[this] = copy;
    copy->transform.localPosition = transform.localPosition;
    copy->transform.localRotation = transform.localRotation;
    copy->transform.localScale = transform.localScale;
    copy->layer = layer;
    copy->tag = tag;
    copy->activeSelf_ = activeSelf_;
    for (const auto& component : components_) {
        Component& twin = copy->Attach(*component->class_);
        twin.enabled_ = component->enabled_;
        copies[component.get()] = &twin;
    }
    // The copies get no scene yet; when the top one enters a scene, SetScene hands it down to
    // them.
    for (std::size_t i = 0; i < children_.Slots(); ++i)
        if (children_[i]) children_[i]->CopyTree(copies)->Enter(nullptr, copy);
    return copy;
}

void SceneObject::CopyFields(const SceneObject& from, const CopiedObjects& copies) {
    for (std::size_t i = 0; i < components_.size(); ++i)
        components_[i]->class_->Copy(*from.components_[i], *components_[i], copies);
    // The copy has no gaps, so the source must close its own for the numbers to match: slots a,
    // empty, b were copied as a, b. Components match by number too, as CopyTree attached them in
    // the same order.
    from.children_.Close();
    for (std::size_t i = 0; i < children_.Slots(); ++i) children_[i]->CopyFields(*from.children_[i], copies);
}

void SceneObject::KeepAcrossScenes() {
    Scene& persistent = World::Current().persistent_;
    if (scene_ == &persistent && !parent_) return;
    // Without a parent the object stays in its own scene, as a root. Only then is it moved from
    // that scene's roots to the persistent ones.
    SetParent(nullptr);
    Leave();
    Enter(&persistent, nullptr);
}

void SceneObject::Destroy() {
    // A second call must not queue the object again.
    if (std::exchange(doomed_, true)) return;
    World::Current().doomedObjects_.emplace_back(this);
}

void SceneObject::DestroyNow() { World::Current().Bury(*this); }

}  // namespace Engine
