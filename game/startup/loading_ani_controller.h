/*
 * Passes the events of an animation on to listeners from the scripts. The events come in by the
 * names listed in Operations, and Tell skips a listener that isn't set.
 */
#pragma once

#include "engine/scene/animator.h"
#include "script/lua/function.h"

// Lets scripts follow a loading animation and set its speed. The animation's own events call it.
class LoadingAniController : public Engine::Component {
public:
    void AddListener(const Lua::Function& onTipShow, const Lua::Function& onBoomStar,
                     const Lua::Function& onStop, const Lua::Function& onFinish);
    void Run(float speed);
    void Stop() { Run(0); }

    void OnTipShow() { Tell(_onTipsShow); }
    void OnStartBoomStar() { Tell(_onBoomStar); }
    void OnFinish() { Tell(_onFinish); }
    void OnAnimStop() {
        // The stop comes first, so a listener may call Run to go on; the other way round its speed
        // would be overwritten with 0.
        Stop();
        Tell(_onStop);
    }
    static void Operations(auto& list) {
        list("OnTipShow", &LoadingAniController::OnTipShow);
        list("OnStartBoomStar", &LoadingAniController::OnStartBoomStar);
        list("OnFinish", &LoadingAniController::OnFinish);
        list("OnAnimStop", &LoadingAniController::OnAnimStop);
    }

    // Stays null on an object without an Animator, which Run checks.
    void OnStart() override { _animator = Owner().Get<Engine::Animator>(); }

private:
    static void Tell(const Lua::Function& listener) {
        if (listener) listener();
    }

    Engine::Ref<Engine::Animator> _animator;
    Lua::Function _onTipsShow, _onBoomStar, _onStop, _onFinish;
};
