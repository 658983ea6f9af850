#include "kit/ui/confirm_panel.h"

#include "kit/ui/confirm_panel_mgr.h"

namespace BKPublic::ConfirmPanel {
namespace {

void SetAcross(UI::PubButton& button, float x) {
    button.Frame().SetPosition({x, button.Frame().Position().y});
}

// An empty key would leave the last question's text.
void Show(UI::PubText& text, const std::string& key, const TextMap& parameters = {}) {
    text.SetText("");
    text.SetKey(key, parameters);
}

}  // namespace

void ConfirmPanel::OnCreated() {
    view->ok->onClick.Add({this, &ConfirmPanel::OnOk});
    view->cancel->onClick.Add({this, &ConfirmPanel::OnCancel});
    view->close->onClick.Add({this, &ConfirmPanel::OnClose});
}

void ConfirmPanel::SetConfirmPanelInfo(const ConfirmPanelData& param) {
    Show(*view->title, param.title);
    Show(*view->message, param.message, param.paramDict);
    view->message->Frame().SetPosition({0, 0});  // The last one may have been scrolled.
    Show(*view->okText, param.okName);
    Show(*view->cancelText, param.cancelName);
    okAction = param.okAction;
    cancelAction = param.cancelAction;

    float side = param.toggleBtnsPos ? 130 : -130;
    SetAcross(*view->ok, param.noNeedCancelBtn ? 0 : side);
    SetAcross(*view->cancel, -side);
    view->cancel->Owner().SetActive(!param.noNeedCancelBtn);
    view->close->Owner().SetActive(param.needCloseBtn);
    // Enter means OK. Only a player who is typing just now keeps the field.
    if (!Engine::EventSystem::Current().WantsText()) view->ok->Select();
}

void ConfirmPanel::OnOk() {
    if (okAction) okAction();
    OnClose();
}

void ConfirmPanel::OnCancel() {
    if (cancelAction) cancelAction();
    OnClose();
}

void ConfirmPanel::OnClose() {
    okAction = cancelAction = nullptr;
    Owner().SetActive(false);
    ConfirmPanelMgr::Instance()->ReleaseComfirms(Owner());
}

}  // namespace BKPublic::ConfirmPanel
