#include "kit/report/crashes/bk_bugly.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/foundation/texts/dic_js.h"
#include "kit/report/crashes/bk_bugly_url.h"
#include "kit/report/crashes/crash_settings.h"
#include "native/bridge/java.h"

namespace BKPublic {
namespace {

constexpr auto reporter = "com.brasko.buglysdk.BuglySDKProxy";

const PubLog crashLog("bkbugly");
std::string crashGuid;  // Of this run.
bool monitorStarted = false;

const char* YesOrNo(bool yes) { return yes ? "1" : "0"; }

Engine::Ref<IPubInterface> Game() {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    if (!game) crashLog.Error("IPubInterface not support yet");
    return game;
}

std::string NewGuid(IPubInterface& game) {
    return Engine::Md5::HexOf(game.GetDeviceUniqueID() + std::to_string(game.GetAccountID()) +
                              std::to_string(game.GetRoleID()) + std::to_string(game.GetServerTime()));
}

}  // namespace

void BkBugly::Init(bool bConnectToTestServer, bool bInside, bool bEnableCrashCapture,
                   const TextMap& dExtraInfo) {
    auto game = Game();
    if (!game) return;
    DicJs facts;
    facts.Add("log_type", game->GetGameGate());
    facts.Add("bugly_crash_host", BKBuglyUrl::GetBuglyUrl(bConnectToTestServer, true));
    facts.Add("bugly_error_host", BKBuglyUrl::GetBuglyUrl(bConnectToTestServer, false));
    facts.Add("server", std::to_string(game->GetGSID()));
    facts.Add("script_version", game->GetScriptVersion());
    facts.Add("engine_version", Engine::Application::EngineVersion());
    facts.Add("inside", YesOrNo(bInside));
    facts.Add("enable_crash_capture", YesOrNo(bEnableCrashCapture));
    facts.Update(dExtraInfo);
    Engine::Log::Info("Bkbugly Init ddata:" + facts.GetJson());
    Java::CallStatic(reporter, "init", Java::CurrentActivity(), facts.GetJson());

    crashGuid = NewGuid(*game);
    int role = game->GetRoleID();
    UpdateInfo("", std::to_string(role < 1 ? 1001001 : role), "guid:" + crashGuid);
}

void BkBugly::EnableCrashCapture(bool bEnable) { Java::CallStatic(reporter, "crashCapture", bEnable); }

void BkBugly::UpdateInfo(const std::string& uid, const std::string& role_id,
                         const std::string& crash_extension, const TextMap& dExtraInfo) {
    DicJs facts;
    if (!uid.empty()) facts.Add("uid", uid);
    if (!role_id.empty()) facts.Add("role_id", role_id);
    if (!crash_extension.empty()) facts.Add("crash_extension", crash_extension);
    facts.Update(dExtraInfo);
    Java::CallStatic(reporter, "updateAccount", facts.GetJson());
}

void BkBugly::UpdateInfoExtension(const std::string& crash_extension) {
    if (!crash_extension.empty()) UpdateInfo("", "", crash_extension);
}

void BkBugly::UploadErrorInfo(int error, const std::string& stack_content) {
    DicJs facts;
    facts.Add("error_name", std::to_string(error));
    facts.Add("stack_content", stack_content);
    Java::CallStatic(reporter, "uploadError", facts.GetJson());
}

bool BkBugly::StartHandleCrashReports(std::string& guid) {
    bool some = Java::CallStatic<bool>(reporter, "startHandleCrashReports");
    guid = some ? crashGuid : "";
    return some;
}

void BkBugly::StartBKMonitor(int game_id, bool is_debug, bool cancel_request_gray_config,
                             const std::string& local_monitor_config) {
    auto game = Game();
    if (!game) return;
    std::string version = Engine::ReplaceAll(game->GetAppVersion(), ".", "");
    auto number = Engine::ParseNumber<std::int32_t>(version);
    if (!number) throw Engine::ArgumentError("the app's version is no number: " + game->GetAppVersion());

    DicJs facts;
    facts.Add("is_debug", YesOrNo(is_debug));
    facts.Add("gray_config_host_address",
              game->IsInnerNet() ? crashCollectors->innerMonitor : crashCollectors->outerMonitor);
    facts.Add("game_id", std::to_string(game_id));
    facts.Add("game_version", std::to_string(*number));
    facts.Add("cancel_request_gray_config", YesOrNo(cancel_request_gray_config));
    if (!local_monitor_config.empty()) facts.Add("local_monitor_config", local_monitor_config);
    Java::CallStatic(reporter, "initApmConfig", Java::CurrentActivity(), facts.GetJson());
    monitorStarted = true;
}

void BkBugly::UpdateApmFrame() {
    if (monitorStarted) Java::CallStatic(reporter, "updateApmFrame");
}

void BkBugly::SetDebugState(bool bDebug) { Java::CallStatic(reporter, "setDebug", bDebug); }

void BkBugly::MakeCrash() { Java::CallStatic("com.brasko.crashsdk.CrashProxy", "testNativeCrash"); }

}  // namespace BKPublic
