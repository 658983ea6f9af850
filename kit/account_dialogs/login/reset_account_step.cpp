#include "kit/account_dialogs/login/reset_account_step.h"

#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/base/ways.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

bool RefuseAccount(const char* error) {
    QLImplGS::ErrorOccur(error);
    return false;
}

}  // namespace

ResetAccountStep::ResetAccountStep(std::string defaultAccount, Controls theControls)
    : known(std::move(defaultAccount)), controls(std::move(theControls)) {
    Rewire(controls.next->onClick, {this, &ResetAccountStep::OnBtnNextClick});
}

void ResetAccountStep::Open(const std::string& startCode, const std::string& startAccount) {
    shown = startAccount;
    controls.account.account->SetText("");
    controls.account.typedCode->SetText("");
    input = MakeInputAccount(controls.account, startAccount, startCode, InputAccountMode::AccountMode);
}

void ResetAccountStep::Close() {
    controls.captcha->Close();
    controls.account.account->SetText("");
    controls.tip->SetText("");
}

void ResetAccountStep::OnBtnNextClick() {
    if (!ReadAccount()) return;
    const std::string code = controls.captcha->InputImgCode();
    if (controls.captcha->Opening() && code.empty()) return QLImplGS::ErrorOccur("w3001");
    QLImplGS::RequestResettingMethod(account, controls.captcha->ImgCodeKey(), code,
                                     {this, &ResetAccountStep::OnRequestResettingMethodReceived});
}

bool ResetAccountStep::ReadAccount() {
    bool hasAreaCode = input->AreaCodeActive();
    areaCode = input->GetAreaCode(true, false);
    mobile.clear();
    if (hasAreaCode && areaCode.empty()) return RefuseAccount("w1004");
    if (hasAreaCode && !Utilities::IsDigit(areaCode)) return RefuseAccount("w1005");

    const std::string typed(Engine::Trim(controls.account.account->Text()));
    if (typed.empty()) return RefuseAccount("w5001");
    if (!known.empty() && !hasAreaCode && typed == shown) {
        account = known;
        return true;
    }
    if (Utilities::FindAccountType(typed) == QuillonAccountType::Invalid) return RefuseAccount("w2002");
    if (hasAreaCode && areaCode == "86" && !Utilities::ValidateMobileCN(typed)) return RefuseAccount("w1002");
    if (hasAreaCode) mobile = typed;
    account = input->GetAccount();
    return true;
}

void ResetAccountStep::OnRequestResettingMethodReceived(const QLResult& result) {
    const std::string phone = result.Data("phone"), mail = result.Data("email");
    if (result.Code() == 10360 && !phone.empty() && !mail.empty())
        return controls.tip->SetKey("请输入7461邮箱帐号{0}或绑定手机{1}找回",
                                    {{"{0}", mail}, {"{1}", phone}});
    if (result.Code() != 0) {
        QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        return controls.captcha->SetImgCode(result);
    }
    if (!phone.empty() && !mail.empty())
        ways.ChooseHowToReset(account, phone, mail);
    else if (!mail.empty())
        ResetByMail(mail);
    else if (!phone.empty() && !QLConfig::IsOverseaVersion)
        ways.ResetByPhone(account, "86", Utilities::IsDigit(account) ? account : "");
    else if (!phone.empty())
        ways.ResetByPhone(account, mobile.empty() ? QLConfig::DefaultAreaCode.value_or("") : areaCode,
                          mobile);
}

void ResetAccountStep::ResetByMail(const std::string& mail) {
    QLImplGS::ResetQuilLonPasswordWithMail(account, QLConfig::Language, [mail](const QLResult& result) {
        if (result.Code() != 0) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        ways.TellResetMailSent(mail);
    });
}

}  // namespace BKPublic::DaDed::Vessel::UI
