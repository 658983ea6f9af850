#include "kit/social/announcements/notice.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/social/announcements/notice_gateways.h"

namespace BKPublic::Notices {

const Engine::SettingsGroup<NoticeGateways> noticeGateways("notices");

namespace {

using Engine::Json;

const PubLog noticeLog("notice");

constexpr std::int64_t secondsBetween = 600;
constexpr int thisPlatform = 2;

std::vector<int> ParseServerID(const std::string& text) {
    std::vector<int> ids;
    for (const std::string& part : Engine::Split(text, "|"))
        if (auto id = Engine::ParseNumber<int>(part); id && *id >= 0) ids.push_back(*id);
    return ids;
}

// The gateway may write a missing one as -1, too.
std::optional<std::int64_t> TimeIn(const Json& item, const char* name) {
    std::int64_t time = item[name].ToInteger(-1);
    return time == -1 ? std::nullopt : std::optional(time);
}

}  // namespace

bool Notice::IsShowNotice(std::int64_t now, int serverId) const {
    if (!(platform & thisPlatform) || !startTime || !endTime) return false;
    if (*startTime > 0 && now < *startTime) return false;
    if (*endTime > 0 && now > *endTime) return false;
    return serverId == 0 || std::ranges::any_of(serverIds, [&](int id) { return id == 0 || id == serverId; });
}

std::optional<NoticesByType> ParseNotices(const std::string& document) {
    auto json = Json::Parse(document);
    if (!json || !(*json)["ext_data"]["items"].IsArray()) return std::nullopt;  // A gateway's own error.
    NoticesByType notices;
    for (const Json& item : (*json)["ext_data"]["items"].Items()) {
        auto type = item["type"].ToInteger();
        if (type < 0 || type > static_cast<int>(NoticeType::ServerState)) continue;
        notices[static_cast<NoticeType>(type)].push_back(
            {.startTime = TimeIn(item, "startDate"),
             .endTime = TimeIn(item, "endDate"),
             .serverIds = ParseServerID(item["serverIds"].ToText("")),
             .platform = static_cast<int>(item["platform"].ToInteger(7)),
             .level = static_cast<int>(item["level"].ToInteger()),
             .imgurl = item["imgurl"].ToText(""),
             .summary = item["summary"].ToText(""),
             .content = item["content"].ToText(""),
             .title = item["title"].ToText("")});
    }
    return notices;
}

void NoticeMgr::GetNoticeInfo(NoticeType type, const std::string& language, const NoticeCallBack& callback,
                              bool isForce) {
    auto url = urls_.find(language);
    if (url == urls_.end()) {
        noticeLog.Warning("请给出请求的链接: {0}", language);
        return callback(false, known_[type]);
    }
    waiting_.push_back({type, url->second, callback});
    if (requesting_) return;
    bool fresh = url->second == knownUrl_ && Engine::Clock::UnixSeconds() - lastTime_ < secondsBetween;
    if (isForce || !fresh) return Request(url->second);
    Waiting served = waiting_.back();
    waiting_.pop_back();
    Tell(served, true);
}

void NoticeMgr::Request(const std::string& url) {
    noticeLog.Info("RequestNotice: {0}", url);
    requesting_ = true;
    WebUtil::HttpClient::Get(
        url, [url](std::shared_ptr<Engine::WebRequest> answer) { Instance()->Receive(url, *answer); }, 30);
}

// Serves those who asked for this address. Then it is the others' turn.
void NoticeMgr::Receive(const std::string& url, const Engine::WebRequest& answer) {
    requesting_ = false;
    auto notices =
        !answer.IsNetworkError() && answer.Status() == 200 ? ParseNotices(answer.Bytes()) : std::nullopt;
    if (notices) {
        known_ = std::move(*notices);
        knownUrl_ = url;
        lastTime_ = Engine::Clock::UnixSeconds();
    } else {
        noticeLog.Warning("请求公告失败 {0} {1}", answer.Status(), answer.Error());
    }
    auto others =
        std::ranges::stable_partition(waiting_, [&](const Waiting& each) { return each.url == url; });
    std::vector<Waiting> served(waiting_.begin(), others.begin());
    waiting_.erase(waiting_.begin(), others.begin());
    for (const Waiting& each : served) Tell(each, notices.has_value());
    if (!waiting_.empty() && !requesting_) Request(waiting_.front().url);
}

void NoticeMgr::Tell(const Waiting& waiting, bool success) {
    waiting.callback(success, known_[waiting.type]);
}

}  // namespace BKPublic::Notices
