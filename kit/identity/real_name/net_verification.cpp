/*
 * Turns the server's identity messages into calls on the manager and the panels, and sends the
 * client's questions and identities. Two handlers, one for each protocol generation, share
 * TakeNews for what both can say and add their own messages after it. Both are registered at all
 * times, while isUseOldProtocol decides whose functions the manager sends with. The manager keeps
 * the state, so handlers read what it knew before they give it something new.
 */
#include "kit/identity/real_name/net_verification.h"

#include "engine/base/clock.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/identity/real_name/anti_addiction_mgr.h"
#include "kit/identity/real_name/certification_panel.h"
#include "kit/identity/real_name/change_tips_controller.h"
#include "kit/identity/real_name/real_name_messages.h"
#include "kit/identity/real_name/verification_mgr.h"
#include "kit/identity/real_name/verification_panel.h"
#include "kit/identity/real_name/wait_for_answer.h"
#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/ui/loading_mgr.h"
#include "kit/ui/panel_manger.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::XB::NetVerification {

using namespace Verification;
using UI::PanelManger;

namespace {

const PubLog oldLog("netverification"), newLog("netpubverification");

std::shared_ptr<VerificationMgr> Manager() { return VerificationMgr::Instance(); }

void Register(XBPublicMsgType type, const XBPublicProtocol::NetMsgDelegate& handler) {
    auto protocol = XBPublicProtocol::Instance();
    protocol->UnRegisterMsgHandler(static_cast<int>(type));  // Init may run again.
    protocol->RegisterMsgHandler(static_cast<int>(type), handler);
}

// A form that the player fills in stays as it is, whatever comes late, twice or about another account. Only a
// name that becomes known spares him the rest.
bool MayShowForm(bool knewName) {
    // If the name was unknown before this message and is known now, the form is shown again even
    // over typed text. If it was known already, or an account is being registered, typed text
    // wins.
    const bool isSpared = Manager()->IsBind() && !knewName && !Manager()->IsRegistering();
    return isSpared || !VerificationPanel::IsFilledIn();
}

void TakeBindInfo(const GS2C::BindInfoFields& info) {
    UI::LoadingMgr::Instance()->CloseLoading();
    // Read before the manager takes the news, which may change the answer.
    const bool knewName = Manager()->IsBind();
    int flag = info.bindFlag;
    // These two flags bring no identity, so the manager gets the flag alone.
    if (flag == Bind_None || flag == Bind_Fail) {
        Manager()->OnBindFlagReceivd(flag);
    } else {
        // A flag that claims an identity counts as Bind_None when the number or the name is
        // missing. The changed flag also goes to the form below.
        if (info.idCard.empty() || info.name.empty()) flag = Bind_None;
        // The number passes through CodeIDCard here, while ShowForm hands on its own as it came.
        Manager()->OnIDCardInfoReceived(flag, Manager()->CodeIDCard(info.idCard), info.name);
    }
    if (MayShowForm(knewName)) Manager()->ShowVerificatonPanel(flag, "", "");
}

void TakeReset(const GS2C::ResetFields& reset) {
    const std::string device = PubInterfaceMgr::Instance()->GetPubInterface()->GetDeviceUniqueID();
    // An empty id proves nothing, so the notice is then shown.
    if (!device.empty() && reset.deviceId == device) return;  // The player did it here.
    ChangeTipsController::Instance()->SetChangePhoneMsg(reset.account, reset.time);
}

void ShowForm(const auto& form) {
    UI::LoadingMgr::Instance()->CloseLoading();
    const bool knewName = Manager()->IsBind();
    if (form.bindFlag != Bind_Fail) {
        // The identity is stored even if the form then stays as it is.
        Manager()->OnIDCardInfoReceived(form.bindFlag, form.idCard, form.name);
        if (!MayShowForm(knewName)) return;
    } else {
        // After a failure an open form is left alone, filled in or not, and the manager doesn't
        // get the flag either.
        if (VerificationPanel::IsOpen()) return;
        Manager()->OnBindFlagReceivd(Bind_Fail);
    }
    // In the new generation showClose is a constant 0, so only the old one can ask for the close
    // button.
    Manager()->ShowNewVerificatonPanel(form.bindFlag, form.showClose != 0, form.idCard, form.name);
}

// Generation is GS2C::Old or GS2C::New, and its names lead to the right path: Flag is 86, 3 in the
// one and 75, 2 in the other. A message added here must exist in both. The lambdas take auto
// because SubmitResult and ShowForm are separate types in each.
template <class Generation>
void TakeNews(ReceivedMessage& message) {
    message.On<typename Generation::BindInfo>(&TakeBindInfo);
    message.On<typename Generation::Flag>([](const auto& flag) { Manager()->OnBindFlagReceivd(flag.value); });
    message.On<typename Generation::Mask>([](const auto& mask) { Manager()->OnStatusChanged(mask.value); });
    message.On<typename Generation::Prompt>(
        [](const auto& prompt) { UI::TipsManager::Instance()->EasyShowPrompt(prompt.text); });
    message.On<typename Generation::RegionSwitch>(
        [](const auto& region) { Manager()->SetbShowAreaList(region.value == 0); });
    message.On<typename Generation::SubmitResult>([](const auto& answer) {
        UI::LoadingMgr::Instance()->CloseLoading();
        Manager()->TakeAnswer(answer.result);
    });
    message.On<typename Generation::ShowForm>([](const auto& form) { ShowForm(form); });
    message.On<typename Generation::Reset>(&TakeReset);
}

void TakeStatus(const GS2C::New::Status& status) {
    // The check is still running, so the waiting panel stays open.
    if (status.value == Bind_Check) return;
    PanelManger::Instance()->ClosePanel<CertificationPanel>();
    // Any other result only closes the waiting panel; the manager learns nothing from it here.
    if (status.value != Bind_None && status.value != Bind_Fail) return;
    Manager()->OnBindFlagReceivd(status.value);
    // Both flags mean that no identity is known, so unlike MayShowForm this needs to look only at
    // what the player has typed.
    if (!VerificationPanel::IsFilledIn()) Manager()->ShowVerificatonPanel(status.value, "", "");
}

template <class Message>
void RequestInfo() {
    constexpr float longest = 10;
    // Waiting begins only if the question went out; otherwise the player is told at once.
    if (SendPublic(Message{}))
        WaitForAnswer(longest, "网络连接超时，请重试");
    else
        UI::TipsManager::Instance()->EasyShowPrompt("网络已断开");
}

}  // namespace

void NetVerification::Init() {
    // Registered before the switch is read, since the server may use this generation even when the
    // client doesn't.
    Register(XBPublicMsgType::GS2C_SUB_IDENTITY_AUTH, &NetVerification::GS2CVerification);
    // The switch is read when Init runs. A later change has no effect on the sending functions
    // until Init runs again.
    if (!Manager()->isUseOldProtocol) return;
    Manager()->RequestVerificationInfo = &C2SRequestVerificationInfo;
    Manager()->SendVerificationInfo = &C2SSendVerificationInfo;
    Manager()->IdentityInfoForQLAccount = &C2SSetIdentityInfoForQLAccount;
}

void NetVerification::GS2CVerification(std::shared_ptr<NetInterface> netObj) {
    ReceivedMessage message(Engine::Need(netObj));
    oldLog.Info("the server sends {0}", message.SubCommand());
    // Loading is not closed for every message here, as the new handler does. BindInfo, ShowForm
    // and SubmitResult close it themselves; a notice of the time limit leaves it open.
    TakeNews<GS2C::Old>(message);
    message.On<GS2C::Guide>([](const auto& guide) {
        // A delegate set by the game takes over completely: the manager then neither notes the
        // guide nor shows its panel.
        if (Manager()->OnShowGuidePanel) return Manager()->OnShowGuidePanel(guide.value);
        Manager()->OnGuideReceivd(guide.value);
        Manager()->ShowVerificatonGuidePanel(guide.value);
    });
    message.On<GS2C::TimeLimit>(
        [](const auto& limit) { AntiAddictionMgr::Instance()->TellTimeLimit(limit.value); });
    message.On<GS2C::Curfew>([](const auto&) { AntiAddictionMgr::Instance()->TellCurfew(); });
    message.On<GS2C::TeenLoginTips>([](const auto&) { Manager()->ShowTeenLoginTipsPanel(); });
}

void NetVerification::C2SRequestVerificationInfo() { RequestInfo<C2GS::OldRequestInfo>(); }
void NetVerification::C2SSendVerificationInfo(int Area, Text sIDCard, Text sName) {
    SendPublic(C2GS::OldSetIdentity{Area, sIDCard, sName});
}
void NetVerification::C2SSetIdentityInfoForQLAccount(Text sAccount, int Area, Text sIDCard, Text sName,
                                                     int iPlatform) {
    // The values go in by position, in the order of the struct's fields. Account, number and name
    // are all strings, so a swap would compile and send them in the wrong places.
    SendPublic(C2GS::OldSetIdentityOfAccount{sAccount, Area, sIDCard, sName, iPlatform});
}

void NetPubVerification::Init() {
    Register(XBPublicMsgType::GS2C_SUB_NEWIDENTITY_AUTH, &NetPubVerification::GS2CVerification);
    // Same rule as in NetVerification::Init, the other way round, so the shared
    // RequestVerificationInfo gets one sender.
    if (Manager()->isUseOldProtocol) return;
    Manager()->RequestVerificationInfo = &C2SRequestVerificationInfo;
    Manager()->NewIdentityInfoForQLAccount = &C2SSetIdentityInfoForQLAccount;
    Manager()->QueryVerifyInfo = &C2GSQueryVerifyInfo;
}

void NetPubVerification::GS2CVerification(std::shared_ptr<NetInterface> netObj) {
    ReceivedMessage message(Engine::Need(netObj));
    newLog.Info("the server sends {0}", message.SubCommand());
    UI::LoadingMgr::Instance()->CloseLoading();  // Whatever it says, it has answered.
    TakeNews<GS2C::New>(message);
    // This opens the waiting panel, and TakeStatus closes it when a result other than Bind_Check
    // arrives.
    message.On<GS2C::New::OpenStatus>(
        [](const auto&) { PanelManger::Instance()->OpenPanel<CertificationPanel>(); });
    message.On<GS2C::New::Status>(&TakeStatus);
}

void NetPubVerification::C2SRequestVerificationInfo() { RequestInfo<C2GS::RequestInfo>(); }
void NetPubVerification::C2SSetIdentityInfoForQLAccount(int iType, int Area, Text sIDCard, Text sName,
                                                        Text sAccount, int iPlatform) {
    // The account stands after the name here, but first in the old generation's message.
    SendPublic(C2GS::SetIdentity{iType, Area, sIDCard, sName, sAccount, iPlatform});
}
// No waiting starts here; CertificationPanel::RequestInfo, which calls this through the manager,
// does that itself.
void NetPubVerification::C2GSQueryVerifyInfo() { SendPublic(C2GS::QueryVerifyInfo{}); }

}  // namespace BKPublic::XB::NetVerification
