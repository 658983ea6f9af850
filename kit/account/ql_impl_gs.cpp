#include "kit/account/ql_impl_gs.h"

#include "engine/base/fields.h"
#include "engine/device/application.h"
#include "kit/account/account_ui.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/errors.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/servers/account_centre.h"
#include "kit/net/common_interaction.h"
#include "kit/ui/confirm_panel_mgr.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::DaDed::Vessel {
namespace {

Errors errorsBase;

void TakeBindings(const std::string& text) {
    if (text.empty()) return;
    try {
        QLImplGS::AccountBindInfo = Engine::ReadJson<std::map<std::string, AccountBindInfo>>(text);
    } catch (const Engine::Error& error) {
        return QuillonLogger.Error(std::string(error.what()));
    }
    const std::string own =
        QLImplGS::AccountBindInfo.contains("bkt") ? QLImplGS::AccountBindInfo["bkt"].bindAcct : "";
    if (!own.empty()) accountUI.ShowBoundAccount(own);
}

}  // namespace

void QLImplGS::SetDomain(std::shared_ptr<DataCenter::Domain::Domain> domain) {
    AccountCentre::SetDomain(std::move(domain));
}

void QLImplGS::Init(Text gate, const std::optional<std::string>& signKey, MobileAction login,
                    std::shared_ptr<InitHelper> initHelper) {
    Engine::Need(initHelper).Init();
    initType = std::move(initHelper);
    AccountCentre::ProjectGate = gate;
    SignKey = signKey;
    errorsBase = Errors();
    if (XB::CommonInteraction::CommonInteraction::Instance()->IsAuditVersion())
        for (const char* key : {"w2005", "d10355"})
            errorsBase.SetNewErrorCodes(key, "请使用审核材料中提供的可注册邮箱进行注册");
    QLDelegate::LoginWithMobileAccountHandler =
        [login = std::move(login)](const std::string& mobileUser, const std::string& mobilePassword) {
            accountUI.CloseAll();
            login(mobileUser, mobilePassword);
            QLDelegate::Raise(QLDelegate::OnLoginMobileAccount);
        };
    QLDelegate::OnGameServerPushAccountBindInfo = &TakeBindings;
}

void QLImplGS::SetGameServer(std::shared_ptr<GameServer::XelborServer> gameServerApi) {
    Engine::Need(gameServerApi);
    auto before = std::exchange(GameServer::GameServerFactory::GameServer, std::move(gameServerApi));
    if (before) before->GiveUp();
}

std::shared_ptr<InitHelper> QLImplGS::InitType() {
    if (!initType) throw Engine::Error("Did you call QLAccountSystem.Init() first?");
    return initType;
}

void QLImplGS::ErrorOccur(Text errcode) {
    const std::string text = errorsBase.ParseErrorCode(errcode);
    if (ErrorOccuredHandler)
        ErrorOccuredHandler(nullptr, {errcode, text});
    else
        UI::TipsManager::Instance()->EasyShowPrompt(text);
}

void QLImplGS::ShowCheckDlg() {
    ConfirmPanel::ConfirmPanelMgr::Instance()->ShowConfirm(
        {.message = "该帐号正在注销中，若需要撤销注销，请点击【前往撤销】按钮，根据流程撤销帐号注销",
         .okName = "前往撤销",
         .cancelName = "返回",
         .okAction = [page = Utilities::CancellationUrl()] { Engine::Application::OpenUrl(page); },
         .toggleBtnsPos = true});
}

}  // namespace BKPublic::DaDed::Vessel
