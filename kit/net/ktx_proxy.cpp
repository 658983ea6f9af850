/*
 * Sends the game's requests to the gateway library and brings the answers back through KTXManager.
 * The library's callbacks only leave a text in the manager's slots; the manager reads it in a
 * later frame and calls the handler bound here. A speed test then passes through AccessDelayCB,
 * which saves the line before it tells the game. AccessToken also keeps its parameters for
 * SendKtxResult and, if AutoUpdateIni is set, starts the download of the library's ini file, whose
 * backup is put back on failure.
 */
#include "kit/net/ktx_proxy.h"

#include "engine/base/fields.h"
#include "engine/base/last_question.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/scene/scene_object.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/foundation/pub_interface.h"
#include "kit/foundation/web/http_download.h"
#include "native/gateway/ktx.h"

namespace BKPublic::KTX {
namespace {

constexpr auto managerObject = "KtxProxy";

struct GatewaySettings {
    std::string updateServer;
    void Fields(auto& io) { io("updateServer", updateServer); }
};
const Engine::SettingsGroup<GatewaySettings> gateway("gateway");

// The number from Ask travels through the library and comes back with the answer. Is compares it
// with the last one asked, so a late answer to an earlier request is dropped.
Engine::LastQuestion tokenRequest, delayRequest;

// The library calls these on its own threads. They only leave what came for the main thread.
void OnGetAccessTokenCB(std::int32_t type, std::int32_t result, const char* data, std::intptr_t request) {
    Engine::Log::Info("OnGetAccessTokenCB");
    if (!tokenRequest.Is(request)) return;
    // The reply goes last because it may hold bars itself; the reader splits only at the first
    // two.
    KTXManager::SetTokenData(std::to_string(type) + '|' + std::to_string(result) + '|' + data);
}
void OnGetAccessDelayCB(const char* info, std::intptr_t request) {
    if (delayRequest.Is(request)) KTXManager::SetDelayData(info);
}
void OnGetSwitchChannelDataCB(const char* ip, std::uint16_t udpPort, std::uint16_t tcpPort,
                              std::uint16_t minAvgDelay, std::uint16_t myAvgDelay, std::intptr_t) {
    std::string text = ip;
    for (int number : {udpPort, tcpPort, minAvgDelay, myAvgDelay}) text += '|' + std::to_string(number);
    KTXManager::SetSwitchChannelData(text);
}

std::string Write(const auto& record) { return Engine::WriteValue(record).Write(); }

}  // namespace

void KTXProxy::Init() { CreateManager(); }

// The object outlives a change of scene, so an answer that comes later still finds its manager.
void KTXProxy::CreateManager() {
    Engine::SceneObject& object = Engine::SceneObject::Create(managerObject);
    object.KeepAcrossScenes();
    KtxMgr = object.Add<KTXManager>();
}

// Looks the object up by name when no manager is held yet. The result may be empty, and each
// caller decides what to do then: AccessToken creates one, the others give up.
Engine::Ref<KTXManager> KTXProxy::KtxManager() {
    if (!KtxMgr)
        if (auto object = Engine::SceneObject::Find(managerObject)) KtxMgr = object->Get<KTXManager>();
    return KtxMgr;
}

int KTXProxy::AccessToken(const KtxParam& wish, KTXManager::AccessTokenHandler callback) {
    return AccessToken(Write(wish), std::move(callback));
}

int KTXProxy::AccessToken(const std::string& jsonParam, KTXManager::AccessTokenHandler callback) {
    if (!KtxManager()) CreateManager();
    // SendKtxResult reports these values later, and UpdateKtxIniFile may take the folder from
    // conf.
    param = Engine::ReadJson<KtxParam>(jsonParam);
    // The new number comes before the slot is cleared. The other way round, an old answer could
    // fill the slot again in between.
    const auto request = tokenRequest.Ask();
    KTXManager::SetTokenData("");  // The answer to the last request may wait there.
    KtxMgr->BindAccessTokenCB(std::move(callback));
    int result = ktx::AccessRequest(jsonParam.c_str(), OnGetAccessTokenCB, request);
    if (result > 0)
        m_Logger.Info("请求Token成功");
    else
        m_Logger.Info("请求Token失败，返回值：{0}", result);
    if (AutoUpdateIni) UpdateKtxIniFile();
    return result;
}

int KTXProxy::AccessDelay(const KtxDelayParam& wish, int times,
                          const Engine::Delegate<void(std::shared_ptr<KtxDelayInfo>)>& callback) {
    if (!KtxManager()) return 0;
    // An empty callback keeps the one from an earlier call.
    if (callback) onKtxDelay = callback;
    KtxMgr->BindAccessDelayCB([](std::shared_ptr<KtxDelayInfo> info) { Instance()->AccessDelayCB(info); });
    int result = ktx::AccessDelay(Write(wish).c_str(), times, OnGetAccessDelayCB, delayRequest.Ask());
    if (result > 0)
        m_Logger.Info("请求测速成功");
    else
        m_Logger.Info("请求测速失败，返回值：{0}", result);
    return result;
}

// After a failed test the saved file and the last good info stay as they are, and onKtxDelay isn't
// called.
void KTXProxy::AccessDelayCB(std::shared_ptr<KtxDelayInfo> info) {
    if (!info) return;
    // The manager has set ktxPathMd5 from the same reply just before this call.
    if (KtxManager()) KtxMgr->SaveKtxInfo(m_sKtxInfoPath + '/' + ktxPathMd5, *info);
    m_KtxDelayInfo = info;
    if (onKtxDelay) onKtxDelay(info);
}

int KTXProxy::GetKTXDelay(int type, const std::string& ip, int udpPort, int tcpPort,
                          const KtxGetDelayParam& info) {
    // -1 says that there is no manager; the library isn't asked then.
    if (!KtxManager()) return -1;
    return ktx::GetDelay(type, ip.c_str(), static_cast<std::uint16_t>(udpPort),
                         static_cast<std::uint16_t>(tcpPort), Write(info).c_str());
}

void KTXProxy::SetSwitchDataChannelCallback(KTXManager::SwitchChannelDataHandler callback) {
    m_Logger.Info("设置需要切换线路的回调函数！");
    if (!KtxManager()) return;
    KtxMgr->BindSwitchChannelDataCB(std::move(callback));
    ktx::SetSwitchDataChannelCallback(OnGetSwitchChannelDataCB, 0);
}

// Service, port and platform come from the last AccessToken call, so a result belongs to that
// request.
void KTXProxy::SendKtxResult(int errCode, const std::string& token, Engine::Json serverInfo, int playerId) {
    std::string result = Write(KtxResultInfo{.error_type = errCode,
                                             .proid = param.proid,
                                             .bsid = param.bsid,
                                             .port = param.port,
                                             .cid = param.cid,
                                             .uid = playerId,
                                             .token = token,
                                             .server = {{std::move(serverInfo)}},
                                             .platform = param.platform});
    int status = ktx::HttpSend(result.c_str(), static_cast<int>(Engine::Utf16Length(result)), 1);
    m_Logger.Info("KTX连接结果反馈返回值{0}", status);
}

void KTXProxy::SetLogPath(const std::string& path, int level) {
    m_Logger.Info("设置KTX log路径:" + path);
    ktx::SetLogInfo(path.c_str(), level);
}

// Without a manager the library isn't called: the version is empty, and GameTerminate gives 0.
std::string KTXProxy::GetKTXSDKVersion() { return KtxManager() ? ktx::GetKTXVersion() : ""; }
int KTXProxy::GameTerminate() { return KtxManager() ? ktx::AccessDestroy() : 0; }

void KTXProxy::SetKtxInfoPath(const std::string& path) {
    m_Logger.Info("设置Ktx Info路径:" + (Engine::Application::PersistentFolder() / path).string());
    m_sKtxInfoPath = path;
}

void KTXProxy::UpdateKtxIniFile() {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    // Games of the inner network or the outer test keep the ini file they have.
    if (game->IsInnerNet() || game->IsOutTest()) return;
    std::string name = game->IsOverseas() ? "ktx_oversea.ini" : "ktx.ini";
    Engine::Path folder = Engine::Path(ktxIniFilePath.value_or(param.conf)).parent_path();
    // Files() wants paths relative to the app's own folder, while the download gets the full one.
    // With /data as that folder, /data/ktx/ktx.ini gives "ktx" here and /data/ktx for the
    // download.
    iniFilePath = folder.lexically_relative(Engine::Application::PersistentFolder()).string();
    try {
        std::string current = iniFilePath + '/' + name, backup = iniFilePath + "/ktxTemp/" + name;
        Files()->CreateDirectory(iniFilePath + "/ktxTemp");
        // Without a present file there is nothing to back up. An error in these steps is only
        // logged, and the download starts all the same.
        if (Files()->FileExists(current, ReadMode::OnlyPersistentDataPath)) {
            Files()->DeleteFile(backup);
            Files()->Copy(current, backup);
        }
    } catch (const std::exception& error) {
        m_Logger.Error("ktx文件配置错误：" + std::string(error.what()));
    }
    // Cleared for each update. FailedUpdate sets it, which keeps the closing callback from
    // reporting success.
    updateFailed = false;
    WebUtil::PubHttpDownload::DownLoadByQueue(
        {gateway->updateServer + "/ktx/" + name}, nullptr,
        [] {
            if (!Instance()->updateFailed) Instance()->CompleteUpdate();
        },
        [](std::string file, std::string error) { Instance()->FailedUpdate(file, error); }, folder.string());
}

void KTXProxy::CompleteUpdate() const { m_Logger.Info("更新KTX配置文件完成"); }

// Puts the backup in the place of whatever the download left, then removes it. Without a backup
// the present file isn't touched. The suffix must be the bare file name, as the backup has the
// same name in ktxTemp.
void KTXProxy::FailedUpdate(const std::string& pathSuffix, const std::string& error) {
    updateFailed = true;
    m_Logger.Error("更新KTX配置文件错误:" + error);
    std::string current = iniFilePath + '/' + pathSuffix, backup = iniFilePath + "/ktxTemp/" + pathSuffix;
    if (!Files()->FileExists(backup, ReadMode::OnlyPersistentDataPath)) return;
    Files()->DeleteFile(current);
    Files()->Copy(backup, current);
    Files()->DeleteFile(backup);
}

}  // namespace BKPublic::KTX
