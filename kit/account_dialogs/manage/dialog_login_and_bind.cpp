#include "kit/account_dialogs/manage/dialog_login_and_bind.h"

#include "engine/base/text.h"
#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/validators.h"
#include "kit/account_dialogs/base/answers.h"
#include "kit/account_dialogs/base/device_id.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/remind/dialog_remind.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogLoginAndBind::OnCreated() {
    for (const char* button : {"PanelLoginAndBind/ButtonBack", "PanelLoginAndBind/ButtonClose"})
        Rewire(Owner().Need<PubButton>(button).onClick, {this, &DialogLoginAndBind::Close});
    Rewire(Owner().Need<PubButton>("PanelLoginAndBind/ButtonLoginAndBind").onClick,
           {this, &DialogLoginAndBind::OnBtnLoginAndBindClick});
    Rewire(view->reset->onClick, [this] { ways.ResetPassword(account, rawAreaCode, mobile); });
}

void DialogLoginAndBind::Open(const std::string& acct, const std::string& areaCode,
                              const std::string& typed) {
    Open();
    account = acct;
    rawAreaCode = areaCode;
    mobile = typed;
    view->account->SetText(areaCode.empty() ? typed : "+" + areaCode + ' ' + typed);
    view->reset->Owner().SetActive(!QLConfig::DisableResetPassword);
}

void DialogLoginAndBind::Close() {
    DialogBase::Close();
    view->password->SetText("");
}

void DialogLoginAndBind::OnBtnLoginAndBindClick() {
    const std::string password(Engine::Trim(view->password->Text()));
    if (!LoginPasswordValidator().Validate(password)) return;
    QLImplGS::BindQuilLonToCurMoible(account, password, DeviceID(),
                                     OnSuccess<BindResult>(*this, [bound = account](const BindResult&) {
                                         QLUIManager::CloseAll();
                                         accountUI.OpenManageDialog();
                                         DialogRemind::Tell<RemindPanelSuccessfulBind>(bound);
                                     }));
}

}  // namespace BKPublic::DaDed::Vessel::UI
