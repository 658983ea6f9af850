#pragma once

#include "kit/foundation/web/http_client.h"

namespace BKPublic::GamePlatform {

// How often something is sent until an answer with the code 200 comes, with a pause in game time after each
// failure.
struct Patience {
    int most = 1;
    float pause = 0;
};

using SendAttempt =
    Engine::Delegate<void(int number, WebUtil::HttpClient::HttpCallBack answered), struct SendAttemptName>;
using AttemptsEnded = Engine::Delegate<void(bool success), struct AttemptsEndedName>;

// Calls `send` with 0, 1 and so on, and `ended` once. `name` begins the log line of each failure.
void SendUntilTaken(const std::string& name, Patience patience, SendAttempt send, AttemptsEnded ended);

}  // namespace BKPublic::GamePlatform
