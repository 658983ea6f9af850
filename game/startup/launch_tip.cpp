/*
 * Opens the dialog and ties its buttons to actions that can be changed at any time. OnCreated
 * hides the left, center and right buttons and drops what the template bound; OnStart then adds
 * handlers that look up the action at each click, so the setters work before and after it. Setting
 * a button also shows it. Close undoes this and switches the dialog's object off.
 */
#include "game/startup/launch_tip.h"

#include "engine/assets/resources.h"
#include "frame/base/log.h"
#include "presentation/language/language_item_base.h"

using Engine::Button;
using Engine::Ref;
using Engine::SceneObject;

namespace {

// The text stays until the next one: what the template had there doesn't come back with another language.
void Write(Engine::Label& label, const std::string& text) {
    if (auto item = label.Owner().Get<DAvevorizi::LanguageTextItem>()) item->Destroy();
    label.SetText(text);
}

void Show(Button& button, const std::string& name) {
    button.Owner().SetActive(true);
    Write(button.Owner().Need<Engine::Label>("Text"), name);
}

}  // namespace

Ref<LaunchTip> LaunchTip::Open() {
    // The object can outlive its component: after DestroySelf a new LaunchTip is added to the same
    // object.
    if (auto dialog = SceneObject::Find("Root/Canvas/Tip")) return dialog->GetOrAdd<LaunchTip>();
    if (auto canvas = SceneObject::Find("Root/Canvas")) return OpenOn(*canvas);
    DAvevorizi::Log::Error("Unable to find tip canvas");
    return nullptr;
}

Ref<LaunchTip> LaunchTip::OpenOn(SceneObject& canvas) {
    auto made = Engine::Resources::Load<Engine::Template>("Tip/Prefab/Tip");
    SceneObject& dialog = made->Root().Clone(&canvas);
    dialog.SetActive(true);
    return dialog.GetOrAdd<LaunchTip>();
}

void LaunchTip::OnCreated() {
    // Left, center and right stay hidden until their setter is called.
    HideButtons();
    // What the template lets them do, which is to leave the app.
    for (const auto& button : {view->close, view->center}) button->onClick.bindings.clear();
}

void LaunchTip::OnStart() {
    Connect(*view->close, &LaunchTip::_onCloseClick);
    Connect(*view->left, &LaunchTip::_onLeftBtnClick);
    Connect(*view->center, &LaunchTip::_onCenterBtnClick);
    Connect(*view->right, &LaunchTip::_onRightBtnClick);
}

// A button does what its action is when it is clicked.
void LaunchTip::Connect(Button& button, OnClick LaunchTip::* action) {
    // The button may still be there when the component is gone, as after DestroySelf. The
    // reference is then null and a click does nothing.
    button.onClick.Add([self = Ref(this), action] {
        if (!self) return;
        // The action is copied before it runs, so it may call Close or set another one without
        // clearing the delegate in use. An unset action is skipped.
        if (OnClick onClick = (*self).*action) onClick();
    });
}

void LaunchTip::SetText(const std::string& tip) { Write(*view->text, tip); }

void LaunchTip::SetBtnLeft(const std::string& name, const OnClick& onClick) {
    Show(*view->left, name);
    _onLeftBtnClick = onClick;
}
void LaunchTip::SetBtnCenter(const std::string& name, const OnClick& onClick) {
    Show(*view->center, name);
    _onCenterBtnClick = onClick;
}
void LaunchTip::SetBtnRight(const std::string& name, const OnClick& onClick) {
    Show(*view->right, name);
    _onRightBtnClick = onClick;
}

void LaunchTip::Close() {
    HideButtons();
    // The handlers from OnStart stay bound, but find nothing to call.
    _onCloseClick = _onLeftBtnClick = _onCenterBtnClick = _onRightBtnClick = nullptr;
    Owner().SetActive(false);
}

void LaunchTip::HideButtons() {
    for (const auto& button : {view->left, view->center, view->right}) button->Owner().SetActive(false);
}
