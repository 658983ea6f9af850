#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/files.h"
#include "engine/net/web_request.h"
#include "kit/foundation/mono_singleton.h"
#include "kit/report/analytics/bd_caching_data.h"

namespace BKPublic::GamePlatform {

// Brings events to the studio's collector in their order: one post at a time, with a few of them in each.
// While BdCachingData keeps events, those that nobody took are tried again and again, and lie on the phone
// for the next run. One that is refused while others are taken waits aside.
class BdConfirmSendMng : public MonoSingleton<BdConfirmSendMng> {
public:
    std::vector<std::string> m_url;  // The collector's addresses. Each is tried until one takes the events.

    void Send(std::string data);  // A list of events in JSON.

    void Init() override;
    void OnPause(bool paused) override;
    void OnDestroyed() override;

private:
    struct BdMsg {
        std::string data;   // Empty until it is read from the phone.
        Engine::Path file;  // Empty until it lies there.
        bool refused = false;
    };
    enum class Answer { None, Taken, Refused };

    Engine::Routine SendAll();
    Engine::Routine JudgeFirst();
    Engine::Routine TryRefusedAgain();
    Engine::Routine KeepAll();
    Engine::Routine Bring(std::size_t first, std::size_t count);
    Engine::Routine Post(std::string envelope);
    std::string Join();
    void Forget(std::size_t first, std::size_t count);
    void Keep();
    void KeepNewest();

    std::shared_ptr<BdCachingData> kept_ = BdCachingData::Instance();
    std::deque<BdMsg> m_listNotFinish, refused_;
    std::size_t first_ = 0, underWay_ = 0;  // So many from that one on are in this post:
    std::optional<Engine::WebRequest> post_;
    Answer answer_ = Answer::None;
    std::size_t other_ = 1;  // Which one shows whether the collector takes any.
    bool paused_ = false;
};

}  // namespace BKPublic::GamePlatform
