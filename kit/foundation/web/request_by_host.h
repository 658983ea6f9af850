#pragma once

#include <string>
#include <thread>

#include "engine/scene/component.h"
#include "kit/foundation/web/http_client.h"

namespace Engine {
class HttpClient;
}

namespace BKPublic::WebUtil {

enum class HttpMethod { GET, POST, DELETE };

using WebCallBack = Engine::Delegate<void(bool success, std::string text), struct WebCallBackName>;

// One request at a time on a worker thread, which also runs the callback: with the answer's text, or with
// what went wrong.
class RequestByHost : public Engine::Component {
public:
    static Engine::Ref<RequestByHost> Instance();

    // For the next request. The fields travel in the address of a GET, and in the body of the others after
    // those of `query`. The time-out is in seconds. `isPassVerify` logs how the server's certificate did.
    void InitRequest(HttpMethod method, int timeOut, WebCallBack webCallBack, const TextMap& formData = {},
                     const Form& query = {}, bool isPassVerify = false);
    void UseHttpWebRequest(const std::string& curUrl);

    void OnDestroyed() override { StopWorker(); }

private:
    void StopWorker();

    HttpMethod method_ = HttpMethod::GET;
    int timeOut_ = 5;
    WebCallBack webCallBack_;
    std::string fields_, query_;
    bool isPassVerify_ = false;
    std::shared_ptr<Engine::HttpClient> client_;
    std::thread worker_;
};

}  // namespace BKPublic::WebUtil
