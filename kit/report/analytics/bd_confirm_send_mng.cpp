#include "kit/report/analytics/bd_confirm_send_mng.h"

#include "engine/base/text.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/report/analytics/big_data_statistics.h"
#include "kit/report/analytics/retrying_post.h"

namespace BKPublic::GamePlatform {
namespace {

const PubLog queueLog("bigdatastatistics");

constexpr std::size_t mostTogether = 20;
constexpr float secondsToNextTry = 10, secondsUntilKept = 3;
constexpr int lastPatience = 300;  // In milliseconds. The end of the game doesn't wait for more.

}  // namespace

void BdConfirmSendMng::Init() {
    for (Engine::Path& file : BdCachingData::CacheFiles())
        m_listNotFinish.push_back({.data = {}, .file = std::move(file)});
    StartRoutine(SendAll());
    StartRoutine(KeepAll());
}

void BdConfirmSendMng::Send(std::string data) {
    m_listNotFinish.push_back({.data = std::move(data), .file = {}});
    if (paused_) Keep();
}

Engine::Routine BdConfirmSendMng::SendAll() {
    for (std::size_t together = 1;;) {
        co_await Engine::Until([this] { return !m_url.empty() && !m_listNotFinish.empty(); });
        underWay_ = std::min(together, m_listNotFinish.size());
        co_await Post(JoinFirst(underWay_));
        Finish();
        together = answer_ == Answer::Taken ? std::min(2 * together, mostTogether) : 1;
        if (answer_ == Answer::None && kept_->OpenCacheData) co_await Engine::RealSeconds(secondsToNextTry);
    }
}

Engine::Routine BdConfirmSendMng::Post(std::string envelope) {
    auto statistics = BigDataStatistics::Instance();
    auto urls = m_url;
    int attempts = static_cast<int>(urls.size()), pause = 0;
    if (statistics->BigdataMaxSendTimes > 0 && statistics->BigdataSendInterval > 0) {
        attempts = std::max(attempts, statistics->BigdataMaxSendTimes);
        pause = statistics->BigdataSendInterval;
    }
    urls.resize(attempts, urls[0]);
    answer_ = Answer::None;
    for (const std::string& url : urls) {
        if (post_) co_await Engine::RealSeconds(static_cast<float>(pause));
        post_ = Engine::WebRequest::Post(url, envelope, "application/json");
        co_await post_->Send();
        if (WasTaken("BdMsg", *post_)) {
            answer_ = Answer::Taken;
            co_return;
        }
        if (post_->Status() == 400) answer_ = Answer::Refused;
    }
    if (kept_->OpenCacheData) queueLog.Warning("发送失败,缓存数据");
    queueLog.Warning("BdMsg send failed in the maxSendTimes m_data={0}", envelope);
}

// What the answer means for the events that were under way.
void BdConfirmSendMng::Finish() {
    post_.reset();
    std::size_t count = std::exchange(underWay_, 0);
    if (answer_ == Answer::Taken) return ForgetFirst(count);
    Keep();
    // One that is refused for what it says would hold up all others. The next run tries it again.
    if (!kept_->OpenCacheData || (answer_ == Answer::Refused && count == 1))
        m_listNotFinish.erase(m_listNotFinish.begin(), m_listNotFinish.begin() + static_cast<int>(count));
    else if (m_listNotFinish.size() > kept_->MaxCachingCount)
        ForgetFirst(m_listNotFinish.size() - kept_->MaxCachingCount);
}

// Without those that a power cut tore.
std::string BdConfirmSendMng::JoinFirst(std::size_t count) {
    std::vector<std::string> lists;
    for (std::size_t i = 0; i < count; ++i) {
        BdMsg& next = m_listNotFinish[i];
        if (next.data.empty()) next.data = Engine::ReadFile(next.file).value_or("");
        if (next.data.size() > 2 && next.data.ends_with(']'))
            lists.push_back(next.data.substr(1, next.data.size() - 2));
    }
    return '[' + Engine::Join(lists, ",") + ']';
}

void BdConfirmSendMng::ForgetFirst(std::size_t count) {
    for (std::error_code gone; count > 0; --count) {
        if (!m_listNotFinish[0].file.empty()) std::filesystem::remove(m_listNotFinish[0].file, gone);
        m_listNotFinish.pop_front();
    }
}

Engine::Routine BdConfirmSendMng::KeepAll() {
    for (;;) {
        co_await Engine::RealSeconds(secondsUntilKept);
        Keep();
    }
}

void BdConfirmSendMng::Keep() {
    if (!kept_->OpenCacheData) return;
    for (BdMsg& next : m_listNotFinish) {
        if (next.file.empty()) next.file = kept_->CachingBdDataToFile(next.data);
        if (next.file.empty()) return;  // The phone is full.
    }
}

void BdConfirmSendMng::OnPause(bool paused) {
    paused_ = paused;  // Scripts may hear of it after this, and have something to tell.
    if (paused) Keep();
}

// An answer that comes this late still spares the collector the same events a second time.
void BdConfirmSendMng::OnDestroyed() {
    if (post_ && post_->Settle(lastPatience) && post_->Status() == 200) ForgetFirst(underWay_);
    Keep();
    MonoSingleton::OnDestroyed();
}

}  // namespace BKPublic::GamePlatform
