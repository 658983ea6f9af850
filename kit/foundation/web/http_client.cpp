#include "kit/foundation/web/http_client.h"

#include <cstdio>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/net/ask_in_turn.h"
#include "engine/scene/world.h"

namespace BKPublic::WebUtil {
namespace {

using Engine::WebRequest;

Engine::Ref<Engine::SceneObject> HttpRoot;

class RequestInFlight : public Engine::Component {
public:
    std::shared_ptr<WebRequest> www;
    HttpClient::HttpCallBack httpCallBack;
    int timeOut = 0;
    std::vector<std::string> PollingLst;  // Further addresses for the same form.
    Form PollingForm;

    void OnStart() override { StartRoutine(CroutineSendHttpRequest()); }

private:
    Engine::Routine CroutineSendHttpRequest() {
        www->SetTimeout(timeOut);
        co_await www->Send();
        if (www->Status() != 200)
            co_await Engine::AskInTurn(
                *www, PollingLst,
                [this](const std::string& url) {
                    WebRequest request = WebRequest::PostForm(url, PollingForm);
                    request.SetTimeout(timeOut);
                    return request;
                },
                [](const WebRequest& request) { return request.Status() == 200; });
        Destroy();
        if (httpCallBack) httpCallBack(std::exchange(www, nullptr));
    }
};

RequestInFlight& Start(std::shared_ptr<WebRequest> www, HttpClient::HttpCallBack callback, int timeOut) {
    HttpClient::Establish();
    auto& started = HttpRoot->Add<RequestInFlight>();
    started.www = std::move(www);
    started.httpCallBack = std::move(callback);
    started.timeOut = timeOut;
    return started;
}
RequestInFlight& Start(WebRequest request, HttpClient::HttpCallBack callback, int timeOut) {
    return Start(std::make_shared<WebRequest>(std::move(request)), std::move(callback), timeOut);
}

// Ticks of 100 nanoseconds since the year 1, local time, in hexadecimal.
std::string Boundary() {
    constexpr std::int64_t secondsTo1970 = 62'135'596'800, ticksPerSecond = 10'000'000;
    auto now = Engine::Clock::Now();
    std::tm local = Engine::Clock::Local(now);
    std::int64_t fraction = now.time_since_epoch() % std::chrono::seconds(1) / std::chrono::nanoseconds(100);
    std::int64_t ticks = (timegm(&local) + secondsTo1970) * ticksPerSecond + fraction;
    return "---------------" + Engine::Format("{0:x}", ticks);
}

const char* ContentType(const std::string& path) {
    std::string name = Engine::ToLower(path);
    if (name.ends_with(".jpg") || name.ends_with(".jpeg")) return "image/pjpeg";
    if (name.ends_with(".gif")) return "image/gif";
    if (name.ends_with(".mbka")) return "audio/mbka";
    return "text/plain";
}

std::string PartHead(const std::string& boundary, const std::string& name) {
    return "--" + boundary + "\r\nContent-Disposition: form-data; name=\"" + name + '"';
}

std::string MultipartBody(const std::string& boundary, const TextMap& files, const TextMap& forms) {
    std::string body;
    for (const auto& [name, path] : files) {
        if (path.empty()) continue;
        auto bytes = Engine::ReadFile(path);
        if (!bytes) throw Engine::Error("can't read " + path);
        body += PartHead(boundary, name) + "; filename=\"" + Engine::Path(path).filename().string() +
                "\"\r\nContent-Type: " + ContentType(path) + "\r\n\r\n" + *bytes + "\r\n";
    }
    for (const auto& [name, value] : forms) body += PartHead(boundary, name) + "\r\n\r\n" + value + "\r\n";
    return body + "--" + boundary + "--\r\n";
}

}  // namespace

void HttpClient::Establish() {
    if (HttpRoot) return;
    HttpRoot = Engine::SceneObject::Create("HttpRoot");
    HttpRoot->KeepAcrossScenes();
}

void HttpClient::UseCustomHttp(std::shared_ptr<WebRequest> www, HttpCallBack cb, int timeOut) {
    Start(std::move(www), std::move(cb), timeOut);
}

void HttpClient::Get(const std::string& uri, HttpCallBack cb, int timeOut) {
    Start(WebRequest::Get(uri), std::move(cb), timeOut);
}

void HttpClient::Post(const std::string& url, const std::string& postData, HttpCallBack cb, int timeOut,
                      const std::string& contentType) {
    Start(WebRequest::Post(url, postData, contentType), std::move(cb), timeOut);
}

void HttpClient::Post(const std::string& uri, const Form& form, HttpCallBack cb, int timeOut) {
    Start(WebRequest::PostForm(uri, form), std::move(cb), timeOut);
}

void HttpClient::Post(const std::string& url, const TextMap& files, const TextMap& forms,
                      const std::string& headers, HttpCallBack cb, int timeOut) {
    std::string boundary = Boundary(), body = MultipartBody(boundary, files, forms);
    std::string type =
        Engine::Format("multipart/form-data; charset=utf-8; boundary={0}; Content-Length={1}; {2}", boundary,
                       body.size(), headers);
    Start(WebRequest::Post(url, std::move(body), type), std::move(cb), timeOut);
}

void HttpClient::Post(const std::vector<std::string>& uriPollingLst, const Form& form, HttpCallBack cb,
                      int timeOut) {
    if (uriPollingLst.empty()) throw Engine::ArgumentError("there is no address to post to");
    auto& started = Start(WebRequest::PostForm(uriPollingLst[0], form), std::move(cb), timeOut);
    started.PollingLst.assign(uriPollingLst.begin() + 1, uriPollingLst.end());
    started.PollingForm = form;
}

}  // namespace BKPublic::WebUtil
