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
    auto& panel = Owner().Need<Engine::SceneObject>("PanelConfirm");
    titleText = panel.Need<UI::PubText>("TextTitle");
    messageText = panel.Need<UI::PubText>("Message/TextDescription");
    okButton = panel.Need<UI::PubButton>("ButtonConfirm");
    cancelButton = panel.Need<UI::PubButton>("ButtonCancel");
    closeButton = panel.Need<UI::PubButton>("ButtonClose");
    okButtonText = okButton->Owner().GetInside<UI::PubText>(Engine::Inactive::Include);
    cancelButtonText = cancelButton->Owner().GetInside<UI::PubText>(Engine::Inactive::Include);

    okButton->onClick.Add({this, &ConfirmPanel::OnOk});
    cancelButton->onClick.Add({this, &ConfirmPanel::OnCancel});
    closeButton->onClick.Add({this, &ConfirmPanel::OnClose});
}

void ConfirmPanel::SetConfirmPanelInfo(const ConfirmPanelData& param) {
    Show(*titleText, param.title);
    Show(*messageText, param.message, param.paramDict);
    messageText->Frame().SetPosition({0, 0});  // The last one may have been scrolled.
    Show(*okButtonText, param.okName);
    Show(*cancelButtonText, param.cancelName);
    okAction = param.okAction;
    cancelAction = param.cancelAction;

    float side = param.toggleBtnsPos ? 130 : -130;
    SetAcross(*okButton, param.noNeedCancelBtn ? 0 : side);
    SetAcross(*cancelButton, -side);
    cancelButton->Owner().SetActive(!param.noNeedCancelBtn);
    closeButton->Owner().SetActive(param.needCloseBtn);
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
