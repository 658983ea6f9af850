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
    Engine::Delegate<void(WebUtil::HttpClient::HttpCallBack answered), struct SendAttemptName>;

// `name` begins the log line of each failure.
void SendUntilTaken(const std::string& name, Patience patience, SendAttempt send);
bool WasTaken(const std::string& name, const Engine::WebRequest& answer);

}  // namespace BKPublic::GamePlatform
