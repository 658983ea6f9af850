#include "kit/report/analytics/bigdata_common.h"

#include <map>

#include "engine/base/clock.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "engine/device/preferences.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/report/analytics/analytics_settings.h"
#include "kit/report/analytics/big_data_base.h"
#include "kit/report/analytics/big_data_statistics.h"

namespace BKPublic::GamePlatform {
namespace {

using Cryptography::Des;
using Engine::Preferences;
using Facts = BigDataBase;

const PubLog eventLog("bigdata");

constexpr int mostWaiting = 10;
constexpr auto waitingCount = "StartGameLogItems", waitingSlot = "StartGameLogs",
               weekFirst = "WeekFirstLoginTime";

std::string NumberOrNothing(int number) { return number == 0 ? "" : std::to_string(number); }

std::string AccountId() {
    return std::to_string(PubInterfaceMgr::Instance()->GetPubInterface()->GetAccountID());
}

// Waiting starts name the device before the player agreed: only the hardware number is added later.
constexpr auto imeiMark = "imei:";

}  // namespace

void BigdataCommon::InitParam() {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    if (!game) return Engine::Log::Error("IPubInterface not init yet");
    m_server = NumberOrNothing(game->GetGSID());
    m_role_id = NumberOrNothing(game->GetRoleID());
    m_client_ID = game->GetUID();
    m_client_version = game->GetAppVersion();
    m_gate = game->GetGameGate();
}

// The time, the server and the event's name come first in each.
const std::string& BigdataCommon::Line(const std::string& name, std::initializer_list<std::string> values) {
    builder->Clear();
    for (const std::string& value : {Facts::GetCurTime(), m_server, name + m_gate + BDVersionString})
        builder->PushData(value);
    for (const std::string& value : values) builder->PushData(value);
    return builder->String();
}

std::string BigdataCommon::GetConvertInfo() const {
    constexpr int crossPlatform = 4, pc = 3, android = 2, iPhone = 1;
    if (Preferences::GetInt("LAST_LOGIN_MULTI_RULE") != crossPlatform) return "";
    int last = Preferences::GetInt("LAST_LOGIN_ACCOUNT_PLATFORM");
    if (last == pc) return "if_convert:2,";
    if (last == android) return "if_convert:0,";
    if (last != iPhone) return "";
    return "if_convert:1,converted_uid:" + std::to_string(Preferences::GetInt("LAST_LOGIN_ACCOUNTID_KEY")) +
           ',';
}

bool BigdataCommon::IsAgreeClause() const {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    if (!game) eventLog.Info("IPubInterface not init yet");
    return game && !game->GetDeviceAccount().empty();
}

void BigdataCommon::StartGameLog(const std::string& title, const std::string& download_channel) {
    InitParam();
    bool agreed = IsAgreeClause();
    std::string line = Line(
        "a_start_", {title, m_client_version, AccountId(), m_role_id, m_client_ID, Facts::GetSysVersion(),
                     Facts::GetIP(), Facts::GetDeviceType(), Facts::GetNetTypeEnumStr(), download_channel,
                     GetConvertInfo() + "mac:" + Facts::GetMAC() + ",idfa:," + imeiMark +
                         (agreed ? Facts::GetImei() : "") + ",app:"});
    if (agreed) {
        BigDataStatistics::Instance()->SendBigData(line);
        return eventLog.Info("上传启动埋点事件日志信息");
    }
    int slot = Preferences::GetInt(waitingCount) % mostWaiting + 1;
    Preferences::SetInt(waitingCount, slot);
    Preferences::SetText(waitingSlot + std::to_string(slot), Des::EncryptWithUtf8(line, analytics->saveKey));
    eventLog.Info("缓存启动埋点事件日志信息");
}

void BigdataCommon::UploadStartGameLogs() {
    if (!Preferences::Has(waitingCount) || !IsAgreeClause()) return;
    // The newest stands in that slot; the oldest behind it, where the round has begun anew.
    for (int newest = Preferences::GetInt(waitingCount), i = 0; i < mostWaiting; ++i) {
        std::string key = waitingSlot + std::to_string((newest + i) % mostWaiting + 1);
        std::string hidden = Preferences::GetText(key);
        if (hidden.empty()) continue;
        Preferences::Delete(key);
        try {
            BigDataStatistics::Instance()->SendBigData(Engine::ReplaceAll(
                Des::DecryptWithUtf8(hidden, analytics->saveKey), imeiMark, imeiMark + Facts::GetImei()));
            eventLog.Info("上传已缓存的启动埋点日志成功");
        } catch (const Engine::ArgumentError& damaged) {
            eventLog.Warning("a waiting start record is lost: {0}", damaged.what());
        }
    }
    Preferences::Delete(waitingCount);
}

void BigdataCommon::WeekFirstLoginLog(const std::string& title, const std::string& download_channel) {
    constexpr std::int64_t sixDays = 6 * 24 * 60 * 60;
    std::int64_t now = Engine::Clock::UnixSeconds();
    if (Preferences::Has(weekFirst) && now - Preferences::GetInt(weekFirst) < sixDays) return;
    InitParam();
    BigDataStatistics::Instance()->SendBigData(Line(
        "a_applist_", {title, m_client_version, AccountId(), m_role_id, m_client_ID, Facts::GetSysVersion(),
                       Facts::GetIP(), Facts::GetDeviceType(), Facts::GetNetTypeEnumStr(), download_channel,
                       "mac:" + Facts::GetMAC() + ",idfa:," + imeiMark + Facts::GetImei()}));
    Preferences::SetInt(weekFirst, static_cast<int>(now));
}

void BigdataCommon::CustomizeLog(const std::string& event_type, const std::string& envent_id,
                                 const std::string& event_label, const std::string& context,
                                 const std::string& stats_col) {
    InitParam();
    BigDataStatistics::Instance()->SendBigData(
        Line("c_event_", {event_type, envent_id, m_client_version, Facts::GetSysVersion(), AccountId(),
                          m_role_id, event_label, Facts::GetPlatformEnum(), Facts::GetIP(),
                          Facts::GetDeviceType(), m_client_ID, context, GetConvertInfo() + stats_col}));
}

void BigdataCommon::StageLog(const std::string& title, const std::string& info_version,
                             const std::string& count_dimension, const std::string& count_value) {
    CommonLog(title, info_version, count_dimension, count_value, "c_stage_");
}

void BigdataCommon::CommonLog(const std::string& title, const std::string& info_version,
                              const std::string& count_dimension, const std::string& count_value,
                              const std::string& logName) {
    InitParam();
    BigDataStatistics::Instance()->SendBigData(
        Line(logName,
             {title, info_version, m_client_ID, "", AccountId(), m_role_id, count_dimension, count_value}));
}

void BigdataCommon::AdvLog(const std::string& action, const std::string& secretKey,
                           const std::string& downloadChannel, int minutesIn,
                           WebUtil::HttpClient::HttpCallBack cb) {
    InitParam();
    const std::pair<std::string, std::string> values[] = {
        {"action", action},
        {"gate", m_gate},
        {"number", AccountId()},
        {"userid", m_role_id},
        {"os", Facts::GetDeviceType()},
        {"sysos", Facts::GetSysVersion()},
        {"version", m_client_version},
        {"platform", Facts::GetPlatform()},
        {"mac", Facts::GetMAC()},
        {"udid", Facts::GetAndroidID()},
        {"imei", Facts::GetImei()},
        {"channel", downloadChannel},
        {"lang", Engine::ToLower(PubInterfaceMgr::Instance()->GetPubInterface()->GetLanguage())},
        {"net", Facts::GetNetTypeEnumStr()},
        {"minutes", minutesIn > 0 ? std::to_string(minutesIn) : ""},
        {"gaadid", Facts::GoogleAdvId},
        {"app_tracking_enabled", "1"},
        {"locale", Facts::GetLocale()},
        {"build", Facts::GetBuild()}};

    std::string query, toSign = secretKey;
    for (const auto& [name, value] : values)
        if (!value.empty()) query += (query.empty() ? '?' : '&') + name + '=' + Engine::EscapeUrl(value);
    for (const auto& [name, value] : std::map(std::begin(values), std::end(values)))
        if (!value.empty()) toSign += name + value;
    query += "&signature=" + Engine::Md5::HexOf(toSign + secretKey);
    BigDataStatistics::Instance()->SendAdvData(query, std::move(cb));
}

}  // namespace BKPublic::GamePlatform
