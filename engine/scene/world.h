#pragma once

#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/routine_runner.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/step_list.h"
#include "engine/scene/template.h"

namespace Engine {

enum class LoadMode { Replace, Add };

class Scene {
public:
    std::string name;
    int buildIndex = -1;  // Its place in the list of scenes.

    std::vector<Ref<SceneObject>> Roots() const;

private:
    friend class SceneObject;
    friend class World;

    SlotList<SceneObject, &SceneObject::slot_> roots_;
};

// A scene on its way; a routine can wait for it.
class SceneLoad : public Wait {
public:
    float Progress() const { return done_ ? 1.0f : 0.0f; }
    bool Done() override { return done_; }

private:
    friend class World;
    bool done_ = false;
};

// The clocks of the running game, in seconds. Nothing in the game reads another. The unscaled ones tell real
// time: they go on in a paused game, and lose nothing of a long frame.
struct FrameTime {
    float scale = 1;
    float step = 0, unscaledStep = 0;  // Of the current frame.
    float longestStep =
        std::numeric_limits<float>::max();  // The game goes on where it was after a longer frame.
    float fixedStep = 0.02f;
    double sinceStart = 0, unscaledSinceStart = 0, atSceneLoad = 0, atFixedStep = 0;
    std::uint64_t frame = 0;
};

// Everything that lives in the running game, moved on frame by frame. There is one at a time; a test makes
// its own and steps it by hand.
class World {
public:
    World();
    World(const World&) = delete;
    ~World();
    static World& Current();  // Throws when there is none.
    static bool Exists();

    // One frame: messages from other threads; starts; fixed steps; frame step; routines; animation; late
    // step; layout and drawing; routines that wait for the end of the frame; removal of what was destroyed.
    void Step(float seconds);
    // Before their turn, for whoever needs new components at once, or the place of what was destroyed.
    void StartNew();
    void RemoveDestroyed();

    FrameTime time;

    // Where other parts of the engine take their turn in a frame.
    Event<> polling;
    Event<float> animating;
    Event<> layingOut, drawing;

    // The list of scenes, and how one is read. A load takes effect between two frames.
    std::vector<std::string> sceneList;
    Delegate<Ref<Template>(const std::string& name)> openScene;
    std::shared_ptr<SceneLoad> LoadScene(const std::string& name, LoadMode mode = LoadMode::Replace);
    void UnloadScene(const std::string& name);
    const Scene& ActiveScene() const { return *scenes_.back(); }
    std::size_t SceneCount() const { return scenes_.size(); }
    // Told when the objects of a scene were created, before any of them starts.
    Event<const Scene&, LoadMode> sceneLoaded;

    // Notices of the system to every component.
    void Pause(bool paused);
    void Focus(bool focused);
    void Quit();
    Event<> lowMemory;

    template <class T>
    std::vector<Ref<T>> FindAll(Inactive inactive = Inactive::Skip) const {
        std::vector<Ref<T>> found;
        Visit(inactive, [&](const SceneObject& object) { object.Collect(found); });
        return found;
    }
    template <class T>
    Ref<T> FindAny() const {
        auto found = FindAll<T>();
        return found.empty() ? nullptr : found.front();
    }

    // From any thread: calls the operation on the active object of that name, in a later frame and in order.
    // An unknown object or operation is logged.
    static void PostMessage(std::string object, std::string operation, std::string text);

private:
    friend class Component;
    friend class RoutineHandle;
    friend class RoutineRunner;
    friend class SceneObject;

    struct PendingScene {
        std::string name;
        LoadMode mode;
        std::shared_ptr<SceneLoad> load;
    };

    template <class Visitor>
    void Visit(Inactive inactive, const Visitor& visitor) const {
        auto visit = [&](const Scene& scene) {
            for (std::size_t i = 0; i < scene.roots_.Slots(); ++i)
                if (SceneObject* root = scene.roots_[i]) root->Visit(inactive, visitor);
        };
        visit(persistent_);
        for (const auto& scene : scenes_) visit(*scene);
    }
    void Tell(auto callback);

    void ApplySceneLoads();
    void Open(const PendingScene& pending);
    void Empty(Scene& scene);
    void SwitchSteps(Component& component, bool on);
    void RunFixedSteps();

    void Bury(SceneObject& object);
    void Bury(Component& component);
    void Part(SceneObject& object);  // The last callbacks of everything in it.
    void Part(Component& component);

    RoutineRunner routines_;
    StepList frameList_{&Component::frameSlot_}, lateList_{&Component::lateSlot_},
        fixedList_{&Component::fixedSlot_};
    std::vector<Component*> waitForStart_;
    float fixedRest_ = 0;

    Scene persistent_;
    std::vector<std::unique_ptr<Scene>> scenes_;
    std::vector<PendingScene> pendingScenes_;

    std::vector<Ref<SceneObject>> doomedObjects_;
    std::vector<Ref<Component>> doomedComponents_;
    std::vector<std::unique_ptr<Object>>
        graveyard_;  // Gone, but its code may still be running in this frame.
};

}  // namespace Engine
