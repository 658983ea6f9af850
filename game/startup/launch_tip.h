#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"

using OnClick = Engine::Delegate<void(), struct OnClickName>;

// The dialog of the login scene: a text, a close button and up to three more. It works before any content is
// installed.
class LaunchTip : public Engine::Component {
public:
    // The one that is open, as it was left, or a new one. Nothing outside of the login scene.
    static Engine::Ref<LaunchTip> Open();

    void SetText(const std::string& tip);
    void SetClose(const OnClick& onClick) { _onCloseClick = onClick; }
    void SetBtnLeft(const std::string& name, const OnClick& onClick);
    void SetBtnCenter(const std::string& name, const OnClick& onClick);
    void SetBtnRight(const std::string& name, const OnClick& onClick);
    void Close();  // Without its buttons and what they do.
    void DestroySelf() { Destroy(); }
    Engine::Ref<Engine::Button> btn_close() { return Part(_btn_close, "Buttons/ButtonClose"); }

    void OnCreated() override;
    void OnStart() override;

private:
    void HideButtons();
    void Connect(Engine::Button& button, OnClick LaunchTip::* action);
    template <class T>
    Engine::Ref<T> Part(Engine::Ref<T>& part, const char* path) {
        if (!part) part = Owner().Need<T>(path);
        return part;
    }
    Engine::Ref<Engine::Button> Left() { return Part(_btn_Left, "Buttons/ButtonLeft"); }
    Engine::Ref<Engine::Button> Center() { return Part(_btn_center, "Buttons/ButtonCenter"); }
    Engine::Ref<Engine::Button> Right() { return Part(_btn_right, "Buttons/ButtonRight"); }

    Engine::Ref<Engine::Label> _text;
    Engine::Ref<Engine::Button> _btn_close, _btn_Left, _btn_center, _btn_right;
    OnClick _onCloseClick, _onLeftBtnClick, _onCenterBtnClick, _onRightBtnClick;
};
