#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "engine/scene/animator.h"

namespace DAvevorizi {

// Tells the scripts when each clip of the widget's animator begins and ends. With `lazy` the animator is
// switched off while nothing plays.
class LuaUIAnimationHelper : public Engine::Component {
public:
    Engine::Delegate<void(std::string clip, std::string phase)> onEventNotify;  // "start" or "end".
    bool lazy = false;

    void Fields(auto& io) { io("lazy", lazy); }
    static void Operations(auto& list) { list("EventNotify", &LuaUIAnimationHelper::EventNotify); }

    void Play(const std::string& name);    // A state that plays already goes on.
    void RePlay(const std::string& name);  // From its beginning.

    void OverrideAnimation();  // Gives the animator clips of its own.
    void SetAnimationEvent();  // Lets each clip call EventNotify, with "Open@start" and "Open@end".
    void EventNotify(const std::string& value);

    void OnCreated() override;

private:
    void WakeAnimator();
    Engine::Routine SetEnableFalse();

    Engine::Ref<Engine::Animator> m_Animator;
    bool inWaitSetEnableFalse = false;
};

}  // namespace DAvevorizi
