/*
 * Gets a token and a list of relay lines from the gateway through KTXProxy and keeps those of the
 * last success in static members. CopyKTX has to run first, as it puts the configuration with the
 * gateways in place. A success replaces token and lines together and starts the choice of lines
 * anew, while a failure leaves them as they were.
 */
#include "game/net/ktx_controller.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "frame/platform/native_interface.h"
#include "kit/net/ktx_proxy.h"

using namespace BKPublic;

// The try covers the whole body, so a failed copy is logged and doesn't stop the start of the
// game.
void KTXController::CopyKTX() try {
    std::string file = "PubData/ktx/ktx.ini";
    Engine::Path target = Engine::Application::PersistentFolder() / file;
    // A loss of power may have left it empty.
    if (Engine::ReadFile(target).value_or("").contains("host=")) return;
    create_directories(target.parent_path());
    // The asset is copied under another name and takes its place only when it is complete. A copy
    // that breaks off can't pass for the configuration.
    const Engine::Path arriving = Engine::UnfinishedPath(target);
    if (DAvevorizi::NativeInterface::Instance()->MoveAsset(arriving.string(), file))
        Engine::PutInPlace(arriving, target);
} catch (const std::exception& error) {  // On a full phone, for example.
    Engine::Log::Error(error.what());
}

void KTXController::GetToken(int proid, int bsid, int port, const std::string& cid) {
    Engine::Log::Info("开始向KTX服务器请求Token参数");
    GetToken(std::make_shared<KTX::KtxParam>(
        KTX::KtxParam{.proid = proid, .bsid = bsid, .port = port, .cid = cid}));
}

// A result above 0 means that AccessTokenCB will follow. Otherwise, or without a param, the
// failure is told before this returns.
void KTXController::GetToken(std::shared_ptr<KTX::KtxParam> param) {
    // No answer follows a request that was refused at once.
    bool asked = param && KTX::KTXProxy::Instance()->AccessToken(*param, &KTXController::AccessTokenCB) > 0;
    if (!asked && OnToKenFailedCallback) OnToKenFailedCallback();
}

void KTXController::AccessTokenCB(std::shared_ptr<KTX::KtxInfo> info) {
    Engine::Log::Info(Engine::Format("R41：KTX请求是否成功：{0}", info->Success));
    if (!info->Success) {
        if (OnToKenFailedCallback) OnToKenFailedCallback();
        return;
    }
    for (const auto& line : info->ServerInfo)
        Engine::Log::Info(Engine::Format("R41：获得IP和Port分别为：{0} {1}", line.Ip, line.Port));
    // All three change before the callback runs, because it may ask for the token and the first
    // line at once. The token is copied before info is moved away.
    ChoiceTime = 0;
    sToken = info->Token;
    oKtxInfo = std::move(info);
    if (OnToKenSucceedCallback) OnToKenSucceedCallback();
}

// With two lines, ChoiceTime goes from 0 to 2. The third call finds 2 >= 2 and returns "" and 0.
std::pair<std::string, int> KTXController::GetIpAndPort() {
    if (!oKtxInfo || ChoiceTime >= oKtxInfo->ServerInfo.size()) return {"", 0};
    const auto& line = oKtxInfo->ServerInfo[ChoiceTime++];
    return {line.Ip, line.Port};
}

void KTXController::AccessDelay() {
    if (oKtxInfo) Engine::Log::Info("R41：向KTX服务器发起测速");
}

void KTXController::GameTerminate() {
    Engine::Log::Info("R41：结束游戏清理KTX");
    KTX::KTXProxy::Instance()->GameTerminate();
}
