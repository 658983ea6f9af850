#pragma once

#include "engine/scene/view.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

using OnClick = Engine::Delegate<void(), struct OnClickName>;

// The dialog of the login scene: a text, a close button and up to three more. It works before any content is
// installed.
class LaunchTip : public Engine::Component {
public:
    // The one that is open, as it was left, or a new one. Nothing outside of the login scene.
    static Engine::Ref<LaunchTip> Open();
    static Engine::Ref<LaunchTip> OpenOn(Engine::SceneObject& canvas);  // A new one, in any scene.

    void SetText(const std::string& tip);
    void SetClose(const OnClick& onClick) { _onCloseClick = onClick; }
    void SetBtnLeft(const std::string& name, const OnClick& onClick);
    void SetBtnCenter(const std::string& name, const OnClick& onClick);
    void SetBtnRight(const std::string& name, const OnClick& onClick);
    void Close();  // Without its buttons and what they do.
    void DestroySelf() { Destroy(); }
    Engine::Ref<Engine::Button> btn_close() { return view->close; }

    void OnCreated() override;
    void OnStart() override;

private:
    void HideButtons();
    void Connect(Engine::Button& button, OnClick LaunchTip::* action);

    struct Parts {
        Engine::SceneObject& dialog;
        Engine::Ref<Engine::Label> text = dialog.Need("Tips/TipText");
        Engine::Ref<Engine::Button> close = dialog.Need("Buttons/ButtonClose");
        Engine::Ref<Engine::Button> left = dialog.Need("Buttons/ButtonLeft");
        Engine::Ref<Engine::Button> center = dialog.Need("Buttons/ButtonCenter");
        Engine::Ref<Engine::Button> right = dialog.Need("Buttons/ButtonRight");
    };
    Engine::View<Parts> view{*this};
    OnClick _onCloseClick, _onLeftBtnClick, _onCenterBtnClick, _onRightBtnClick;
};
