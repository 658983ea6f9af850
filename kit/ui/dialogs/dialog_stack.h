#pragma once

#include <map>

#include "kit/ui/dialogs/dialog_tips.h"

namespace BKPublic::UI {

// A family's dialogs on their canvas, with the mask that dims what lies below the topmost one, and with their
// toast. DialogManager is the door to it.
class DialogStack : public Engine::Component {
public:
    void SoftMask();
    Engine::Delegate<void()> UpdateEventHandler;  // Runs every frame, also for dialogs that are hidden.
    void OnFrame(float step) override;

protected:
    // The canvas from that package. One that exists already is taken as it is.
    static Engine::SceneObject& Canvas(const std::string& package, const std::string& name);

    Engine::Ref<DialogBase> Existing(const Engine::ComponentClass& type) const;
    DialogBase& Get(const Engine::ComponentClass& type, const std::string& package,
                    const std::string& prefab);
    void Clear();

    struct Parts {
        Engine::SceneObject& canvas;
        Engine::Ref<Engine::SceneObject> dialogs = canvas.Need("Dialogs");
        Engine::Ref<Engine::SceneObject> mask = canvas.Need("Dialogs/Mask");
        Engine::Ref<DialogTips> toast = canvas.Need("tips_item");
    };
    Engine::View<Parts> view{*this};

private:
    std::map<const Engine::ComponentClass*, Engine::Ref<DialogBase>> openedDialogsCache;
};

}  // namespace BKPublic::UI
