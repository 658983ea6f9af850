/*
 * Runs the game frame by frame and owns the scenes and all that live in them. Step sets the clock,
 * opens the scenes asked for, starts new components and then calls them in fixed phases, up to
 * drawing and the removal of what was destroyed. Removal has two stages: Part and Bury make the
 * last callbacks and take an object out of the tree, but its memory stays in the graveyard until
 * the frame is over. Since callbacks may create, destroy or load at any moment, the loops here
 * work on lists they have taken over or copied.
 */
#include "engine/scene/world.h"

#include <algorithm>

#include "engine/base/asset.h"
#include "engine/base/lasting.h"
#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "engine/scene/known.h"

namespace Engine {
namespace {

World* current = nullptr;

// A frame that took very long is not made up for: the game would only fall further behind.
constexpr float longestCatchUp = 1.0f / 3;

}  // namespace

// A copy that leaves out empty slots, so the caller may remove roots while going through it.
std::vector<Ref<SceneObject>> Scene::Roots() const {
    std::vector<Ref<SceneObject>> roots;
    for (std::size_t i = 0; i < roots_.Slots(); ++i)
        if (roots_[i]) roots.emplace_back(roots_[i]);
    return roots;
}

World::World() {
    if (current) throw Error("there is a world already");
    current = this;
    // There is at least one scene from the start; UnloadScene refuses to take the last.
    scenes_.push_back(std::make_unique<Scene>());
}

// current is cleared last, because the callbacks made on the way may still ask for the world.
World::~World() {
    Lasting::EndAll();
    for (const auto& scene : scenes_) Empty(*scene);
    Empty(persistent_);
    graveyard_.clear();
    Lasting::EndAll();  // What objects made on their way out.
    MainThread::Discard();
    current = nullptr;
}

World& World::Current() {
    if (!current) throw Error("there is no world");
    return *current;
}

bool World::Exists() { return current != nullptr; }

void World::Step(float seconds) {
    time.unscaledStep = seconds;
    // Bounded first, then scaled: with a longestStep of 0.1 and a scale of 0.5, a frame of 0.3
    // counts as 0.05. The unscaled times keep the full 0.3.
    time.step = std::min(seconds, time.longestStep) * time.scale;
    time.unscaledSinceStart += time.unscaledStep;
    time.sinceStart += time.step;
    ++time.frame;

    // Before any component is called, so that no scene is replaced in the middle of a frame.
    ApplySceneLoads();
    routines_.BeginFrame();
    MainThread::RunPosted();
    polling();
    StartNew();
    RunFixedSteps();
    // Copied, so that all components get the same step even if one of them changes the time.
    const float step = time.step;
    frameList_.Run([step](Component& component) { component.OnFrame(step); });
    routines_.Run(RoutinePhase::Frame);
    animating(time.step);
    lateList_.Run([step](Component& component) { component.OnLateFrame(step); });
    layingOut();
    drawing();
    routines_.Run(RoutinePhase::EndOfFrame);
    RemoveDestroyed();
    // Only now, when the phases are through: a component that was removed during its own callback
    // still had to return from it.
    graveyard_.clear();
    Asset::ReleaseNoLongerHeld();
}

// Goes on until nobody waits, as OnStart may create more. All therefore start before their first
// step, also those made by others here.
void World::StartNew() {
    while (!waitForStart_.empty()) {
        auto starting = std::exchange(waitForStart_, {});
        // Stable, so that components of equal order start in the order they came.
        std::ranges::stable_sort(starting, {},
                                 [](const Component* component) { return component->class_->order; });
        for (Component* component : starting) {
            component->waitsForStart_ = false;
            // This also passes over one that an earlier OnStart destroyed. Its memory is still in
            // the graveyard, so the pointer holds.
            if (!component->running_) continue;  // It will be asked again when it is switched on.
            component->started_ = true;
            component->Call(&Component::OnStart);
            if (component->gone_) continue;
            const ComponentClass& description = *component->class_;
            if (description.frame) frameList_.Add(*component);
            if (description.lateFrame) lateList_.Add(*component);
            if (description.fixedStep) fixedList_.Add(*component);
            component->listed_ = true;
            // OnStart may have switched it off again. SwitchSteps did nothing then, as it was not
            // listed yet, so this catches up.
            SwitchSteps(*component, component->running_);
        }
    }
}

void World::SwitchSteps(Component& component, bool on) {
    if (!component.listed_) return;
    if (component.class_->frame) frameList_.Switch(component, on);
    if (component.class_->lateFrame) lateList_.Switch(component, on);
    if (component.class_->fixedStep) fixedList_.Switch(component, on);
}

// Saves up frame time and spends it in equal steps. With a fixedStep of 0.1, a rest of 0.05 and a
// frame of 0.2 it makes two steps and keeps 0.05. A frame of 1 s is cut to a third and makes
// three.
void World::RunFixedSteps() {
    fixedRest_ = std::min(fixedRest_ + time.step, longestCatchUp);
    for (; fixedRest_ >= time.fixedStep; fixedRest_ -= time.fixedStep) {
        fixedList_.Run([&](Component& component) { component.OnFixedStep(time.fixedStep); });
        routines_.Run(RoutinePhase::FixedStep);
    }
    // The moment that the fixed steps have reached, behind the frame by the rest.
    time.atFixedStep = time.sinceStart - fixedRest_;
}

// Only notes the wish. The scene opens at the beginning of the next frame, and the result tells
// when that is over.
std::shared_ptr<SceneLoad> World::LoadScene(const std::string& name, LoadMode mode) {
    pendingScenes_.push_back({name, mode, std::make_shared<SceneLoad>()});
    return pendingScenes_.back().load;
}

void World::ApplySceneLoads() {
    // Taken over as a whole, so a load asked for while one opens waits for the next frame.
    for (const PendingScene& pending : std::exchange(pendingScenes_, {})) {
        try {
            Open(pending);
        } catch (...) {
            Log::Exception(std::current_exception());
        }
        // Also after an error, or a routine waiting for it would wait for ever.
        pending.load->done_ = true;
    }
}

void World::Open(const PendingScene& pending) {
    Ref<Template> file = openScene ? openScene(pending.name) : nullptr;
    // Checked before anything is emptied, so a wrong name leaves the present scenes as they are.
    if (!file) throw Error("there is no scene \"" + pending.name + '"');
    if (pending.mode == LoadMode::Replace) {
        for (const auto& scene : scenes_) Empty(*scene);
        scenes_.clear();
    }
    Scene& scene = *scenes_.emplace_back(std::make_unique<Scene>());
    scene.name = pending.name;
    auto place = std::ranges::find(sceneList, pending.name);
    if (place != sceneList.end()) scene.buildIndex = static_cast<int>(place - sceneList.begin());

    // The file's root only holds the scene's objects together.
    CopiedObjects copies;
    std::unique_ptr<SceneObject> tree(file->Root().CopyTree(copies));
    tree->CopyFields(file->Root(), copies);
    std::vector<Component*> touched;
    for (const auto& object : tree->Children()) {
        object->Leave();
        object->Enter(&scene, nullptr);
    }
    // Only once all objects are in the scene, so that no component is switched on in half of one.
    for (const auto& object : scene.Roots()) object->UpdateActivity(touched);
    SceneObject::Refresh(std::move(touched));
    time.atSceneLoad = time.sinceStart;
    sceneLoaded(scene, pending.mode);
}

void World::UnloadScene(const std::string& name) {
    auto found = std::ranges::find(scenes_, name, [](const auto& scene) { return scene->name; });
    if (found == scenes_.end() || scenes_.size() == 1)
        throw ArgumentError("the scene \"" + name + "\" can't be unloaded");
    // Leaves the list before it is emptied, so callbacks no longer find it there, yet it lives
    // until they are done.
    auto scene = std::move(*found);
    scenes_.erase(found);
    Empty(*scene);
}

void World::Empty(Scene& scene) {
    // The last callbacks may make more.
    while (scene.roots_.Count() > 0)
        for (const auto& root : scene.Roots())
            if (root) Bury(*root);
}

void World::RemoveDestroyed() {
    // The last callbacks may destroy more.
    while (!doomedObjects_.empty() || !doomedComponents_.empty()) {
        // A reference is empty if its component went earlier, such as with its object or through
        // another callback.
        for (const auto& component : std::exchange(doomedComponents_, {}))
            if (component) Bury(*component);
        for (const auto& object : std::exchange(doomedObjects_, {}))
            if (object) Bury(*object);
    }
}

void World::Bury(SceneObject& object) {
    // Comes first, so that the last callbacks still find the object in its place, with its
    // references.
    Part(object);
    object.Leave();
    object.Visit(Inactive::Include, [](const SceneObject& gone) {
        for (const auto& component : gone.components_) component->EmptyReferences();
        const_cast<SceneObject&>(gone).EmptyReferences();
    });
    // Takes ownership, children included. Leave must have taken it from its parent or scene
    // before.
    graveyard_.emplace_back(&object);
}

void World::Bury(Component& component) {
    Part(component);
    component.EmptyReferences();
    auto& components = component.owner_->components_;
    // Looked up after Part, whose callbacks may have changed the list.
    auto place = std::ranges::find(components, &component, &std::unique_ptr<Component>::get);
    graveyard_.push_back(std::move(*place));
    components.erase(place);
    ++treeEdition;
}

void World::Part(SceneObject& object) {
    // By index, as a callback may add components to the list.
    for (std::size_t i = 0; i < object.components_.size(); ++i) Part(*object.components_[i]);
    for (const auto& child : object.Children())
        if (child) Part(*child);
}

void World::Part(Component& component) {
    // Each component goes through this once, even if it is destroyed both by itself and with its
    // object.
    if (component.gone_) return;
    // Cleared before the call, so OnDisabled can't be called again from within itself.
    if (std::exchange(component.running_, false)) component.Call(&Component::OnDisabled);
    component.StopAllRoutines();
    if (component.created_) component.Call(&Component::OnDestroyed);
    component.gone_ = true;
    if (component.waitsForStart_) std::erase(waitForStart_, &component);
    if (!component.listed_) return;
    if (component.class_->frame) frameList_.Remove(component);
    if (component.class_->lateFrame) lateList_.Remove(component);
    if (component.class_->fixedStep) fixedList_.Remove(component);
}

// Reaches inactive components too, but not those that were never created. A callback may destroy
// others, whose references are then empty.
void World::Tell(auto callback) {
    for (const auto& component : FindAll<Component>(Inactive::Include))
        if (component && component->created_) callback(*component);
}

void World::Pause(bool paused) {
    Tell([=](Component& component) { component.Call(&Component::OnPause, paused); });
}
void World::Focus(bool focused) {
    Tell([=](Component& component) { component.Call(&Component::OnFocus, focused); });
}
void World::Quit() {
    Tell([](Component& component) { component.Call(&Component::OnQuit); });
}

void World::PostMessage(std::string object, std::string operation, std::string text) {
    // The texts are copied, and the object is looked up only when the message is handled, at the
    // beginning of a frame. It may be gone by then, which gives a warning and no error.
    MainThread::Post([=] {
        auto target = SceneObject::Find(object);
        if (!target)
            Log::Warning("no object \"" + object + "\" for the message " + operation);
        else if (!target->Send(operation, text))
            Log::Warning(object + " has no operation " + operation);
    });
}

}  // namespace Engine
