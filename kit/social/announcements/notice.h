#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "kit/foundation/singleton.h"
#include "kit/foundation/web/http_client.h"

namespace BKPublic::Notices {

enum class NoticeType { Normal, Queue, UpdateNotice, ServerState };

// What the studio tells its players. Times are in seconds since 1970; 0 is no limit.
struct Notice {
    std::optional<std::int64_t> startTime, endTime;
    std::vector<int> serverIds;  // 0 is all servers.
    int platform = 7;            // A bit for each kind of phone.
    int level = 0;
    std::string imgurl, summary, content, title;

    // On this kind of phone and at this time. Without a server's id all servers count.
    bool IsShowNotice(std::int64_t now, int serverId = 0) const;
};

using NoticesByType = std::map<NoticeType, std::vector<Notice>>;
// Nothing when the text isn't such a document. Notices of unknown types are left out.
std::optional<NoticesByType> ParseNotices(const std::string& document);

using NoticeCallBack = Engine::Delegate<void(bool isSuccess, std::vector<Notice> notices)>;

// Fetches the notices of a language, at most once in ten minutes unless it is forced to.
class NoticeMgr : public Singleton<NoticeMgr> {
public:
    void SetUrlConfig(std::map<std::string, std::string> urls) { urls_ = std::move(urls); }  // By language.
    // Each callback hears once. After a failure it gets what was known before.
    void GetNoticeInfo(NoticeType type, const std::string& language, const NoticeCallBack& callback,
                       bool isForce);

private:
    struct Waiting {
        NoticeType type;
        std::string url;
        NoticeCallBack callback;
    };
    void Request(const std::string& url);
    void Receive(const std::string& url, const Engine::WebRequest& answer);
    void Tell(const Waiting& waiting, bool success);

    std::map<std::string, std::string> urls_;
    NoticesByType known_;
    std::string knownUrl_;
    std::int64_t lastTime_ = 0;
    std::deque<Waiting> waiting_;
    bool requesting_ = false;
};

}  // namespace BKPublic::Notices
