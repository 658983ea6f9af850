#include "kit/account_dialogs/remind/dialog_remind_confirm.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogRemindConfirm::Open(const Answers& answers, const Engine::Delegate<void()>& confirmed) {
    Open();
    view->confirmText->SetKey(answers.confirm);
    view->cancelText->SetKey(answers.cancel);
    view->confirm->Reg(
        [this, confirmed] {
            Close();
            confirmed();
        },
        answers.secondsToThink);
    Rewire(view->cancel->onClick, {this, &DialogRemindConfirm::Close});
}

void RemindConfirmPanelRegAndBind::Open(const std::string& mail) {
    PanelBase::Open();
    Owner().Need<PubText>("TextMail").SetText(mail);
}

void RemindConfirmPanelChangeAccount1::OnCreated() {
    Rewire(Owner().Need<PubButton>("ButtonTips1").onClick, [] {
        QLUIManager::PopMsg(customContent.empty() ? "可在【系统】图标->【帐号管理】中找回≥10级的游客角色"
                                                  : customContent);
    });
}

void RemindConfirmPanelChangeAccount1::Open() {
    PanelBase::Open();
    Owner().Need<SceneObject>("ButtonTips1").SetActive(activeTipButton);
}

}  // namespace BKPublic::DaDed::Vessel::UI
