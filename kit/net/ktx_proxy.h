#pragma once

#include "kit/foundation/singleton.h"
#include "kit/net/ktx_manager.h"

namespace BKPublic::KTX {

// Everything that the game asks of the gateway: a token with relay lines, speed tests, notices of better
// lines, and fresh configuration for the library. A result above 0 tells that the callback will follow.
class KTXProxy : public Singleton<KTXProxy> {
public:
    void Init() override;

    int AccessToken(const KtxParam& wish, KTXManager::AccessTokenHandler callback);
    int AccessToken(const std::string& jsonParam, KTXManager::AccessTokenHandler callback);

    // The callback hears of tests that went well; without one the last one given stays.
    int AccessDelay(const KtxDelayParam& wish, int times,
                    const Engine::Delegate<void(std::shared_ptr<KtxDelayInfo>)>& callback);
    void AccessDelayCB(std::shared_ptr<KtxDelayInfo> info);
    int GetKTXDelay(int type, const std::string& ip, int udpPort, int tcpPort, const KtxGetDelayParam& info);
    void SetSwitchDataChannelCallback(KTXManager::SwitchChannelDataHandler callback);

    void SendKtxResult(int errCode, const std::string& token, Engine::Json serverInfo, int playerId);
    void SetLogPath(const std::string& path, int level);
    std::string GetKTXSDKVersion();
    int GameTerminate();

    // The library's configuration comes anew from the update server, with each token request when that is on.
    void SetAutoUpdateIniEnable(bool flag) { AutoUpdateIni = flag; }
    void SetKtxIniFilePath(const std::string& path) { ktxIniFilePath = path; }
    void UpdateKtxIniFile();
    void CompleteUpdate() const;
    void FailedUpdate(const std::string& pathSuffix, const std::string& error);

    Engine::Ref<KTXManager> KtxManager();  // Empty when there is none.

    void SetKtxInfoPath(const std::string& path);
    std::string m_sKtxInfoPath = "KTXInfo";  // Where the fastest lines are kept, in the app's own folder,
    std::string ktxPathMd5;                  // and the last one's name there.
    std::shared_ptr<KtxDelayInfo> m_KtxDelayInfo;
    static inline Engine::Delegate<void(std::shared_ptr<KtxDelayInfo>)> onKtxDelay;
    static inline Engine::Delegate<void()> onGetKtxIpCb;  // Scripts may fill it; nothing calls it.

private:
    void CreateManager();

    PubLog m_Logger{"ktxproxy"};
    Engine::Ref<KTXManager> KtxMgr;
    KtxParam param;  // Of the last token request.
    bool AutoUpdateIni = false, updateFailed = false;
    std::string iniFilePath;  // The configuration's folder, in the app's own.
    std::optional<std::string> ktxIniFilePath;
};

}  // namespace BKPublic::KTX
