#include "kit/report/analytics/bd_confirm_send_mng.h"

#include <ranges>

#include "engine/base/text.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/report/analytics/big_data_statistics.h"
#include "kit/report/analytics/retrying_post.h"

namespace BKPublic::GamePlatform {
namespace {

const PubLog queueLog("bigdatastatistics");

constexpr std::size_t mostTogether = 20;
constexpr float longestPause = 10, secondsUntilKept = 3, secondsToSecondChance = 60;
constexpr int lastPatience = 300;  // In milliseconds. The end of the game doesn't wait for more.

}  // namespace

void BdConfirmSendMng::Init() {
    for (Engine::Path& file : BdCachingData::CacheFiles())
        m_listNotFinish.push_back({.data = {}, .file = std::move(file)});
    for (Engine::Path& file : BdCachingData::RefusedFiles())
        refused_.push_back({.data = {}, .file = std::move(file), .refused = true});
    StartRoutine(SendAll());
    StartRoutine(TryRefusedAgain());
    StartRoutine(KeepAll());
}

void BdConfirmSendMng::Send(std::string data) {
    m_listNotFinish.push_back({.data = std::move(data), .file = {}});
    if (paused_) Keep();
}

Engine::Routine BdConfirmSendMng::SendAll() {
    float pause = 0;  // Grows by a second each time that the collector takes nothing.
    for (std::size_t together = 1;;) {
        co_await Engine::Until([this] { return !m_url.empty() && !m_listNotFinish.empty(); });
        const std::size_t count = std::min(together, m_listNotFinish.size());
        co_await Bring(0, count);
        if (answer_ == Answer::Taken) {
            together = std::min(2 * together, mostTogether);
            other_ = 1;
            pause = 0;
            continue;
        }
        together = 1;
        if (answer_ == Answer::Refused && count > 1) continue;  // It may dislike only one of them.
        if (!kept_->OpenCacheData) {
            Forget(0, count);
            continue;
        }
        if (answer_ == Answer::Refused) co_await JudgeFirst();
        KeepNewest();
        if (answer_ == Answer::Taken) continue;
        const std::size_t known = m_listNotFinish.size();
        const bool nothingElse = answer_ == Answer::Refused && (known == 1 || other_ == 1);
        pause = std::min(pause + 1, longestPause);
        co_await Engine::RealSeconds(pause);
        if (!nothingElse) continue;  // There are others that it may take.
        Engine::RealSeconds secondChance(secondsToSecondChance);
        co_await Engine::Until([&] { return m_listNotFinish.size() > known || secondChance.Done(); });
    }
}

// Does the collector refuse this event or all of them? Its answer to another one tells.
Engine::Routine BdConfirmSendMng::JudgeFirst() {
    if (!m_listNotFinish[0].refused && m_listNotFinish.size() > 1) {
        const std::size_t newest = m_listNotFinish.size() - 1;
        other_ = std::min(other_, newest);
        co_await Bring(other_, 1);
        m_listNotFinish[0].refused = answer_ == Answer::Taken;
        if (answer_ == Answer::Taken)
            other_ = std::max<std::size_t>(other_, 2) - 1;  // The one behind it.
        else
            other_ = other_ == newest ? 1 : 2 * other_;  // There may be many bad ones in a row.
    }
    if (!m_listNotFinish[0].refused) co_return;
    BdMsg& first = m_listNotFinish[0];
    first.file = BdCachingData::MarkRefused(first.file);
    refused_.push_back(std::move(first));
    m_listNotFinish.pop_front();
}

Engine::Routine BdConfirmSendMng::TryRefusedAgain() {
    for (;;) {
        co_await Engine::RealSeconds(secondsToSecondChance);
        if (refused_.empty() || !m_listNotFinish.empty()) continue;
        m_listNotFinish.push_back(std::move(refused_.front()));
        refused_.pop_front();
    }
}

Engine::Routine BdConfirmSendMng::Bring(std::size_t first, std::size_t count) {
    first_ = first;
    underWay_ = count;
    co_await Post(Join());
    post_.reset();
    if (answer_ == Answer::Taken)
        Forget(first, count);
    else
        Keep();
    underWay_ = 0;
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
        if (!post_->IsNetworkError()) answer_ = Answer::Refused;
    }
    if (kept_->OpenCacheData) queueLog.Warning("发送失败,缓存数据");
    queueLog.Warning("BdMsg send failed in the maxSendTimes m_data={0}", envelope);
}

// Without those that a power cut tore.
std::string BdConfirmSendMng::Join() {
    std::vector<std::string> lists;
    for (std::size_t i = first_; i < first_ + underWay_; ++i) {
        BdMsg& next = m_listNotFinish[i];
        if (next.data.empty()) next.data = Engine::ReadFile(next.file).value_or("");
        if (next.data.size() > 2 && next.data.ends_with(']'))
            lists.push_back(next.data.substr(1, next.data.size() - 2));
    }
    return '[' + Engine::Join(lists, ",") + ']';
}

void BdConfirmSendMng::Forget(std::size_t first, std::size_t count) {
    auto begin = m_listNotFinish.begin() + static_cast<std::ptrdiff_t>(first);
    auto end = begin + static_cast<std::ptrdiff_t>(count);
    std::error_code gone;
    for (const BdMsg& each : std::ranges::subrange(begin, end))
        if (!each.file.empty()) std::filesystem::remove(each.file, gone);
    m_listNotFinish.erase(begin, end);
}

void BdConfirmSendMng::KeepNewest() {
    std::error_code gone;
    std::size_t most = kept_->MaxCachingCount;
    for (; !refused_.empty() && refused_.size() + m_listNotFinish.size() > most; refused_.pop_front())
        std::filesystem::remove(refused_.front().file, gone);
    if (m_listNotFinish.size() > most) Forget(0, m_listNotFinish.size() - most);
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
    if (post_ && post_->Settle(lastPatience) && post_->Status() == 200) Forget(first_, underWay_);
    Keep();
    MonoSingleton::OnDestroyed();
}

}  // namespace BKPublic::GamePlatform
