#include "kit/report/analytics/retrying_post.h"

#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/time/timer_manager.h"

namespace BKPublic::GamePlatform {
namespace {

const PubLog sendLog("bigdatastatistics");

// Lives as long as an answer or a timer still knows it.
struct Attempts : std::enable_shared_from_this<Attempts> {
    std::string name;
    Patience patience;
    SendAttempt send;
    int made = 0;

    void Next() {
        ++made;
        send([self = shared_from_this()](std::shared_ptr<Engine::WebRequest> answer) {
            self->Judge(*answer);
        });
    }
    void Judge(const Engine::WebRequest& answer) {
        if (WasTaken(name, answer) || made == patience.most) return;
        TimerManager::Instance()->AddTimer(patience.pause, false,
                                           [self = shared_from_this()] { self->Next(); });
    }
};

}  // namespace

bool WasTaken(const std::string& name, const Engine::WebRequest& answer) {
    if (answer.IsNetworkError())
        sendLog.Warning(name + " isNetworkError error={0}", answer.Error());
    else if (answer.Status() != 200)
        sendLog.Warning(name + " responseCode={0}", answer.Status());
    return answer.Status() == 200;
}

void SendUntilTaken(const std::string& name, Patience patience, SendAttempt send) {
    auto attempts = std::make_shared<Attempts>();
    attempts->name = name;
    attempts->patience = patience;
    attempts->send = std::move(send);
    attempts->Next();
}

}  // namespace BKPublic::GamePlatform
