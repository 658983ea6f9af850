#pragma once

#include "engine/scene/view.h"
#include "kit/ui/dialogs/cooldown_counter.h"
#include "kit/ui/dialogs/dialog_base.h"
#include "kit/ui/pub_text.h"

namespace BKPublic::UI {

// A button that sends something. Then it can't be pressed for a minute, which it counts on its label.
class CountdownButton : public UIBehavior {
public:
    void Reg(const Engine::Delegate<void()>& action, const Engine::Delegate<void()>& endAction = {});

    void StartCooldown() { Counter().StartCooldown(); }  // Once something was sent.
    void StartAnew() { Counter().StartAnew(); }          // Also while it counts.
    float GetTicker() const { return cooldown ? cooldown->GetTicker() : 0; }

    void Fields(auto& io) {
        io("waitingText", waitingText);
        io("roundsUp", roundsUp);
    }

private:
    CooldownCounter& Counter();
    void Disable();
    void ShowSeconds(float secondsLeft);
    void Enable();

    struct Parts {
        Engine::SceneObject& object;
        Engine::Ref<PubButton> button = object.Need("");
        Engine::Ref<PubText> label = object.Need("Text");
    };
    Engine::View<Parts> view{*this};
    std::string waitingText = "{0}秒后重试", readyText;
    bool roundsUp = false;  // Whether the minute begins with 60 and ends with 1, or with 59 and 0.
    Engine::Delegate<void()> ended;
    std::unique_ptr<CooldownCounter> cooldown;
};

}  // namespace BKPublic::UI
