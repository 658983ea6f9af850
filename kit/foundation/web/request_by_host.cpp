#include "kit/foundation/web/request_by_host.h"

#include <future>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/net/http_client.h"
#include "engine/scene/world.h"

namespace BKPublic::WebUtil {
namespace {

std::string Failure(const std::string& url, const Engine::FormatArgument& reason) {
    return Engine::Format("向服务器{0}请求失败，原因2：{1}", url, reason);
}

void Ask(Engine::HttpClient& client, const std::string& url, bool logCertificate,
         const WebCallBack& callback) {
    std::string text;
    bool success = false;
    try {
        int status = client.Open().status;
        success = status == 200;
        text = success ? client.ReadText() : Failure(url, status);
    } catch (const Engine::Error& error) {
        success = false;
        text = Failure(url, error.what());
    }
    if (logCertificate) Engine::Log::Info(Engine::Format("证书处理结果:{0}", !client.CertificateRefused()));
    try {
        if (callback) callback(success, text);
    } catch (const std::exception& error) {
        Engine::Log::Exception(error);
    }
}

}  // namespace

Engine::Ref<RequestByHost> RequestByHost::Instance() {
    static Engine::Ref<RequestByHost> instance;
    if (!instance) {
        auto& object = Engine::SceneObject::Create("RequestRoot");
        instance = object.Add<RequestByHost>();
        object.KeepAcrossScenes();
    }
    return instance;
}

void RequestByHost::InitRequest(HttpMethod method, int timeOut, WebCallBack webCallBack,
                                const TextMap& formData, const Form& query, bool isPassVerify) {
    method_ = method;
    timeOut_ = timeOut;
    webCallBack_ = std::move(webCallBack);
    query_ = Engine::EncodeForm(query);
    Form fields;
    for (const auto& [name, value] : formData) fields.push_back({name, value});
    fields_ = Engine::EncodeForm(fields);
    isPassVerify_ = isPassVerify;
}

void RequestByHost::UseHttpWebRequest(const std::string& curUrl) {
    StopWorker();
    Engine::HttpRequest request{.url = curUrl, .timeout = timeOut_ * 1000};
    if (method_ == HttpMethod::GET) {
        request.url += (curUrl.contains('?') ? '&' : '?') + fields_;
    } else {
        request.method = method_ == HttpMethod::POST ? "POST" : "DELETE";
        request.body = query_ + (query_.empty() || fields_.empty() ? "" : "&") + fields_;
    }
    Engine::Log::Info("接下来请求的url 是：" + request.url);
    client_ = std::make_shared<Engine::HttpClient>(request);
    std::promise<void> known;  // The callback may ask for more at once, and looks at the thread for that.
    worker_ = std::thread([client = client_, url = request.url, log = isPassVerify_, callback = webCallBack_,
                           isKnown = known.get_future()] {
        isKnown.wait();
        Ask(*client, url, log, callback);
    });
    known.set_value();
}

void RequestByHost::StopWorker() {
    if (client_) client_->Abort();
    if (worker_.get_id() == std::this_thread::get_id())
        worker_.detach();  // Its callback asks for more, and it ends with that.
    else if (worker_.joinable())
        worker_.join();
}

}  // namespace BKPublic::WebUtil
