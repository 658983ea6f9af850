#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/net/web_request.h"
#include "kit/foundation/text_map.h"

namespace BKPublic::WebUtil {

using Form = std::vector<Engine::FormPart>;

// The kit's way to ask a web service. Each call sends one request and hands it, finished, to the callback,
// which judges the answer. A time-out is in seconds, 0 for none. A request that the end of the game cuts off
// calls nobody.
class HttpClient {
public:
    using HttpCallBack = Engine::Delegate<void(std::shared_ptr<Engine::WebRequest>), struct HttpCallBackName>;

    static void Establish();  // Makes the object that carries the requests; the first call does it, too.

    static void UseCustomHttp(std::shared_ptr<Engine::WebRequest> www, HttpCallBack cb, int timeOut);
    static void Get(const std::string& uri, HttpCallBack cb, int timeOut);
    static void GetWithDownloadHandler(const std::string& uri, HttpCallBack cb, int timeOut) {
        Get(uri, std::move(cb), timeOut);
    }
    static void Post(const std::string& url, const std::string& postData, HttpCallBack cb, int timeOut,
                     const std::string& contentType);
    static void Post(const std::string& url, const std::string& postData, const std::string& headers,
                     HttpCallBack cb, int timeOut) {
        Post(url, postData, std::move(cb), timeOut, headers);
    }
    static void Post(const std::string& uri, const Form& form, HttpCallBack cb, int timeOut);
    // `files` maps the fields' names to paths. Throws when one can't be read; nothing is sent then.
    static void Post(const std::string& url, const TextMap& files, const TextMap& forms,
                     const std::string& headers, HttpCallBack cb, int timeOut);
    // Goes from one address to the next until one answers 200; the callback gets that answer or the last one.
    static void Post(const std::vector<std::string>& uriPollingLst, const Form& form, HttpCallBack cb,
                     int timeOut);
};

}  // namespace BKPublic::WebUtil
