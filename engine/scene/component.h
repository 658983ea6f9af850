#pragma once

#include "engine/base/delegate.h"
#include "engine/scene/component_class.h"
#include "engine/scene/routine.h"

namespace Engine {

class Transform;

// A part of a scene object, and the base of all behaviour. Override only the callbacks that are needed; each
// runs on the main thread, and an error in one is logged and ends only that callback.
class Component : public Object {
public:
    ~Component() override;

    SceneObject& Owner() const { return *owner_; }
    Transform& Place() const;
    const std::string& ClassName() const { return class_->name; }
    const ComponentClass& Class() const { return *class_; }

    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    // Enabled, and on an object that is active with all its parents.
    bool Running() const { return running_; }

    // Runs the routine up to its first wait before it returns. Throws when the object is not active. The
    // routine ends when the component goes or its object is switched off.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines();
    // Calls back after `first` seconds and then again every `every` seconds until it is stopped.
    RoutineHandle Repeat(float first, float every, Delegate<void()> callback);

    // At the end of the frame; until then the component works on as ever.
    void Destroy();

    // In the order of a component's life. Created runs inside the call that adds the component or first
    // activates its object; Start before the first frame step.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStart() {}
    virtual void OnFixedStep(float /*step*/) {}
    virtual void OnFrame(float /*step*/) {}
    virtual void OnLateFrame(float /*step*/) {}
    virtual void OnChildrenChanged() {}
    virtual void OnAnimated() {}  // An animation changed a field.
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnQuit() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

private:
    friend class SceneObject;
    friend class World;
    friend class RoutineRunner;

    void Refresh();  // Tells the callbacks what the switches changed.
    template <class... Args>
    void Call(void (Component::*callback)(Args...), Args... args);

    bool running_ = false;
    bool enabled_ = true;
    bool created_ = false, started_ = false, waitsForStart_ = false, doomed_ = false, listed_ = false,
         gone_ = false;
    SceneObject* owner_ = nullptr;
    const ComponentClass* class_ = nullptr;
    std::size_t frameSlot_ = 0, lateSlot_ = 0, fixedSlot_ = 0;
    RoutineTask* routines_ = nullptr;
};

}  // namespace Engine
