#include "kit/account/cancellation/cancel_account.h"

#include "engine/base/text.h"
#include "engine/device/application.h"
#include "kit/account/cancellation/account_cancellation_panel.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/servers/account_requests.h"
#include "kit/foundation/pub_core.h"
#include "kit/foundation/web/http_client.h"
#include "kit/ui/panel_manger.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::DaDed {
namespace {

using Engine::Json;
using Vessel::QuillonLogger;

struct {
    std::string account, password, gate;
    std::int64_t ipNumber = 0;
} data;

constexpr int noAnswer = -1;  // Or a strange one.

void Finish(int code) {
    if (CancelAccount::CancellationCallBack) CancelAccount::CancellationCallBack(code);
}

void OnHttpCallback(const std::shared_ptr<Engine::WebRequest>& www) {
    QuillonLogger.Info("OnHttpCallback responseCode={0}", www->Status());
    if (www->Status() != 200) {
        QuillonLogger.Error("OnHttpCallback Error：{0}，code：{1}", www->Error(), www->Status());
        return Finish(www->Status() == 0 ? noAnswer : www->Status());
    }
    const Json answer = Json::Parse(www->Bytes()).value_or(nullptr);
    if (!answer["code"].IsInteger()) {
        QuillonLogger.Warning("数据错误，没有结果码");
        return Finish(noAnswer);
    }
    const int code = static_cast<int>(answer["code"].ToInteger());
    QuillonLogger.Warning("注销结果,code:{0} msg:{1}", code, answer["msg"].ToText());
    Finish(code);
    UI::PanelManger::Instance()->ClosePanel<AccountCancellationPanel>();
}

}  // namespace

void CancelAccount::InitializeData(const std::string& Account, const std::string& Password,
                                   const std::string& Gate, const Engine::Delegate<void(int)>& callback) {
    QuillonLogger.Info("初始化注销需要的数据");
    data = {Account, Password, Gate, IpToNumber(PubCore::Instance()->GetIPLocal())};
    CancellationCallBack = callback;
    appleAccount = authCode = "";  // They belong to the account before.
}

void CancelAccount::SetEmailBindInfo(const std::string& jsonStr) {
    const Json info = Json::Parse(jsonStr).value_or(nullptr);
    if (!info.Find("EmailType")) return QuillonLogger.Warning("EmailBindInfo Data is not correct");
    unreg_type = "bkt";
    for (const auto& [mail, kind] : info["EmailType"].Members()) {
        if (!Engine::ToLower(mail).contains("apple")) continue;
        unreg_type = "apple";
        appleEmailAccount = mail;
        break;
    }
}

void CancelAccount::OpenAccountCancellationPanel() {
    QuillonLogger.Info("打开注销帐号的界面，注销类型：{0}", unreg_type);
    auto panels = UI::PanelManger::Instance();
    panels->AddPanelPrefab<AccountCancellationPanel>("prefab/AccountCancellation", "com.brasko.daded");
    panels->OpenPanel<AccountCancellationPanel>();
}

void CancelAccount::ConfirmWithApple(const Engine::Delegate<bool()>& stillWanted) {
    if (!askApple) return QuillonLogger.Error("this device can't sign in with Apple");
    askApple([=](const std::string& account, const std::string& token) {
        if (account.empty() || !stillWanted()) return;
        appleAccount = account;
        authCode = token;
        RequestHttpToCancel();
    });
}

void CancelAccount::RequestHttpToCancel() {
    if (!currentDomain || currentDomain->Urls().empty())
        return QuillonLogger.Warning("未初始化Domain就开始注销流程：{0}", "null");
    if (unreg_type == "apple" && appleEmailAccount != appleAccount)
        return UI::TipsManager::Instance()->EasyShowPrompt(
            "帐号中心返回的apple帐号和苹果返回的帐号不一致，不能注销！");
    const WebUtil::Form form{{"account", data.account},
                             {"password", data.password},
                             {"passmd5", PubCore::Instance()->MD5(data.password)},
                             {"gate", data.gate},
                             {"ip", std::to_string(data.ipNumber)},
                             {"unreg_type", unreg_type},
                             {"token", authCode},
                             {"bid", Engine::Application::Identifier()}};
    auto requests = Vessel::AccountRequests::Instance();
    const int request = requests->Begin(static_cast<float>(httpTimeOut) + 1, [] { Finish(noAnswer); });
    WebUtil::HttpClient::Post(
        currentDomain->Urls()[0] + "/ac/unreg", form,
        [=](const std::shared_ptr<Engine::WebRequest>& www) {
            requests->End(request, [&] { OnHttpCallback(www); });
        },
        httpTimeOut);
}

std::int64_t CancelAccount::IpToNumber(const std::string& ip) {
    std::int64_t number = 0;
    int shift = 0;
    for (const std::string& part : Engine::Split(ip, ".")) {
        number += Engine::ParseNumber<std::int64_t>(part).value_or(0) << shift;
        shift += 8;
    }
    return number;
}

}  // namespace BKPublic::DaDed
