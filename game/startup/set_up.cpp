/*
 * Registers the component classes of the start and hands functions of the game to the modules
 * below it. game_startup itself only stores pointers to them, which lets those modules reach the
 * interface, the dialogs and the log upload without including this code. It has to run before a
 * GameManager is created, which relies on the first two hooks, and before templates that name
 * these classes are read.
 */
#include "engine/base/log.h"
#include "frame/base/game_constant.h"
#include "frame/base/game_manager.h"
#include "frame/update/content_mender.h"
#include "game/startup/assets_initializer.h"
#include "game/startup/init_tip.h"
#include "game/startup/kq_interface.h"
#include "game/startup/launch_adapter.h"
#include "game/startup/launch_tip.h"
#include "game/startup/loading_ani_controller.h"
#include "game/startup/login_tips_canvas_ctrl.h"
#include "game/startup/save_failed_tip.h"
#include "game/startup/splash.h"
#include "kit/account/device/game_service.h"
#include "kit/social/customer_service/net_customer_service.h"
#include "kit/ui/confirm_panel_mgr.h"
#include "presentation/language/language_mgr.h"
#include "script/lua_utility.h"

using namespace DAvevorizi;

namespace {

void InstallServices() {
    // The kit gets a plain pointer, so the singleton has to live for as long as the kit asks
    // questions.
    BKPublic::PubInterfaceMgr::Instance()->SetPubInterface(KQInterface::Instance().get());
}

// The hook's signature brings a ticket, which the upload makes no use of.
void SendLogs(const std::string& /*ticket*/) { LuaUtility::SendLogFile("latest_5", false); }

// A dialog of the login scene wouldn't be seen.
void TellOfMendedContent(bool mended) {
    BKPublic::ConfirmPanel::ConfirmPanelData dialog;
    dialog.message = LanguageMgr::GetValue(mended ? "content_mended" : "content_damaged");
    // There is nothing to decide, only something to read.
    dialog.noNeedCancelBtn = true;
    BKPublic::ConfirmPanel::ConfirmPanelMgr::Instance()->ShowConfirm(dialog);
}

void StartModules() {
    Engine::Log::Info("当前语言 " + LanguageMgr::CurrentLanguage());
    // The game service belongs to this one pay channel; the others start without it.
    if (GameConstant::PayChannel() == EPayChannel::IAPHuaWei) {
        Engine::Log::Info("------Init Huawei------");
        BKPublic::HMS::GameService::LaunchGame();
    }
}

}  // namespace

namespace SetUp {

void game_startup() {
    Engine::ComponentClass::Register<AssetsInitializer, InitTip, LaunchAdapter, LaunchTip,
                                     LoadingAniController, LoginTipsCanvasCtrl, Splash>();
    // Each hook holds a single function, so assigning it again elsewhere would replace the one set
    // here.
    GameManager::installServices = &InstallServices;
    GameManager::startModules = &StartModules;
    BKPublic::Customer::NetCustomerService::sendLogs = &SendLogs;
    LuaUtility::saveFailed = &ShowSaveFailedTip;
    ContentMender::tellPlayer = &TellOfMendedContent;
}

}  // namespace SetUp
