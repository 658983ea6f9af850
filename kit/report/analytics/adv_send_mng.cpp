#include "kit/report/analytics/adv_send_mng.h"

#include "engine/base/text.h"
#include "engine/device/advertising_id.h"
#include "kit/foundation/files/keychain.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/report/analytics/big_data_base.h"
#include "kit/report/analytics/bigdata_common.h"
#include "kit/report/analytics/retrying_post.h"

namespace BKPublic::GamePlatform {
namespace {

using Keychain::Keychain;

const PubLog attributionLog("bigdatastatistics");

constexpr Patience attributionPatience{.most = 10, .pause = 180};
constexpr int tickSeconds = 30;
constexpr int minuteMarks[] = {1, 3, 5};

}  // namespace

void AdvSendMng::StartUserLoginTimer(const std::string& action, const std::string& secretKey,
                                     const std::string& downloadChannal) {
    m_action = action;
    m_secretKey = secretKey;
    m_downloadChannal = downloadChannal;
    attributionLog.Info("action:{0}", action);
    if (action == "reg" || action == "createchar") return AdvLog(action, secretKey, downloadChannal, 0);
    if (auto running = AdvSendTimer.lock()) TimerManager::Instance()->RemoveTimer(running);
    AdvSendTimer = TimerManager::Instance()->AddTimer(tickSeconds, true,
                                                      {shared_from_this(), &AdvSendMng::UserLoginTimer});
}

// Each role's time of play is kept on the device, so the marks hold across runs.
void AdvSendMng::UserLoginTimer() {
    std::string record =
        "record_online_" + std::to_string(PubInterfaceMgr::Instance()->GetPubInterface()->GetRoleID());
    int seconds = Engine::ParseNumber<int>(Keychain::LoadUserData(record)).value_or(tickSeconds);
    if (seconds > 60 * minuteMarks[2]) TimerManager::Instance()->RemoveTimer(AdvSendTimer.lock());
    for (int minutes : minuteMarks) {
        if (seconds != 60 * minutes) continue;
        attributionLog.Info("case {0}", minutes);
        AdvLog(m_action, m_secretKey, m_downloadChannal, minutes);
    }
    Keychain::SaveUserData(record, std::to_string(seconds + tickSeconds));
}

void AdvSendMng::AdvLog(const std::string& action, const std::string& secretKey,
                        const std::string& downloadChannal, int minutesIn) {
    AdvMsg report{action, secretKey, downloadChannal, minutesIn};
    if (!BigDataBase::IsGoogleAdvIdGetted) {
        m_listWaitGAId.push_back(report);  // The answer may come within the next line, and sends it.
        bool asked =
            Engine::RequestAdvertisingId({shared_from_this(), &AdvSendMng::OnAdvertisingIdentifierCb});
        attributionLog.Info("RequestAdvertisingIdentifierAsync={0}", asked);
        if (asked) return;
        m_listWaitGAId.pop_back();
    }
    Send(report);
}

void AdvSendMng::Send(const AdvMsg& report) {
    auto send = [report](WebUtil::HttpClient::HttpCallBack answered) {
        BigdataCommon::Instance()->AdvLog(report.action, report.secretKey, report.downloadChannal,
                                          report.minutes, std::move(answered));
    };
    SendUntilTaken("SendAdvRet", attributionPatience, send);
}

void AdvSendMng::OnAdvertisingIdentifierCb(const std::string& advertisingId, bool trackingEnabled,
                                           const std::string& errorMsg) {
    attributionLog.Info("advertisingId={0}trackingEnabled={1}errorMsg={2}", advertisingId.empty() ? "" : "*",
                        trackingEnabled, errorMsg);
    if (advertisingId.empty()) {
        attributionLog.Warning("AdvertisingIdentifier errorMsg={0}", errorMsg);
    } else {
        BigDataBase::GoogleAdvId = advertisingId;
        BigDataBase::IsGoogleAdvIdGetted = true;
    }
    for (const AdvMsg& report : std::exchange(m_listWaitGAId, {})) Send(report);
}

}  // namespace BKPublic::GamePlatform
