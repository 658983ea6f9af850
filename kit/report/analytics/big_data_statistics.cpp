#include "kit/report/analytics/big_data_statistics.h"

#include <regex>

#include "engine/base/text.h"
#include "kit/foundation/ciphers/des_tool.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/report/analytics/analytics_settings.h"
#include "kit/report/analytics/bd_confirm_send_mng.h"

namespace BKPublic::GamePlatform {

const Engine::SettingsGroup<Analytics> analytics("analytics");

namespace {

const PubLog postLog("bigdatastatistics");

const Analytics::Place& CurrentPlace() {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    if (game->IsInnerNet()) return game->IsVarrowGame() ? analytics->otherStudioTest : analytics->innerTest;
    bool test = game->IsOutTest(), overseas = game->IsOverseas();
    if (test) return overseas ? analytics->overseasTest : analytics->test;
    return overseas ? analytics->overseas : analytics->normal;
}

std::string Envelope(const std::vector<std::string>& bodys) {
    std::vector<std::string> elements;
    for (const std::string& body : bodys)
        elements.push_back(R"({"headers":{ "_enc":1},"body":")" +
                           DesTool::Encrypt(body, analytics->cryptKey) + "\"}");
    return '[' + Engine::Join(elements, ",") + ']';
}

// The log is uploaded, and these tell which phone it is.
std::string WithoutIds(const std::string& query) {
    static const std::regex ids("([?&](mac|udid|imei|gaadid)=)[^&]*");
    return std::regex_replace(query, ids, "$1*");
}

}  // namespace

std::vector<std::string> BigDataStatistics::BigdataUrl() const { return CurrentPlace().events; }

void BigDataStatistics::SendBigData(const std::vector<std::string>& bodys) {
    std::string envelope = Envelope(bodys);
    auto queue = BdConfirmSendMng::Instance();
    queue->m_url = BigdataUrl();
    queue->Send(std::move(envelope));
}

void BigDataStatistics::SendAdvData(const std::string& query, WebUtil::HttpClient::HttpCallBack cb) {
    std::string url = CurrentPlace().attribution + "callback/log";
    postLog.Info("strUrl={0}", url + WithoutIds(query));
    WebUtil::HttpClient::Get(url + query, std::move(cb), 0);
}

}  // namespace BKPublic::GamePlatform
