#include "kit/account_dialogs/manage/dialog_bind_phone.h"

#include "kit/account/ql_config.h"
#include "kit/account_dialogs/base/answers.h"
#include "kit/account_dialogs/remind/dialog_remind.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogBindPhone::OnCreated() {
    for (const char* button : {"PanelBindPhone/ButtonBack", "PanelBindPhone/ButtonClose"})
        Rewire(Owner().Need<PubButton>(button).onClick, {this, &DialogBindPhone::Close});
    Rewire(Owner().Need<PubButton>("PanelBindPhone/ButtonConfirm").onClick,
           {this, &DialogBindPhone::OnClickConfirmButton});
}

void DialogBindPhone::Open(const std::string& account) {
    Open();
    bindAccount = account;
    std::optional<SMSCode_UseScene> scene;
    if (!QLConfig::IsOverseaVersion) scene = SMSCode_UseScene::EMAIL_BIND_MOBILE_CN;
    view->phone->Start(scene, QLConfig::DefaultAreaCode.value_or(""));
}

void DialogBindPhone::Close() {
    DialogBase::Close();
    view->phone->Clear();
}

void DialogBindPhone::OnClickConfirmButton() {
    auto proof = view->phone->Read();
    if (!proof) return;
    QLImplGS::BindEmailAccountToMobile(bindAccount, proof->mobile, proof->newestKey, proof->code,
                                       proof->areaCode.empty() ? "86" : proof->areaCode,
                                       OnSuccess(*this, [phone = proof->Phone()](const QLResult&) {
                                           DialogRemind::Tell<RemindPanelSuccessfulBind>(phone);
                                           QLUIManager::CloseDialog<DialogBindPhone>();
                                       }));
}

}  // namespace BKPublic::DaDed::Vessel::UI
