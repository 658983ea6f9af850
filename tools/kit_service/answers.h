#pragma once

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/json.h"
#include "tools/http_server/http_server.h"

namespace Tools {

// Told when something comes to a phone or a mailbox.
using Deliver = std::function<void(const std::string& to, const std::string& text)>;

// Who has which access token of the social network.
class AccessTokens {
public:
    void Add(const std::string& token, const std::string& user) {
        std::lock_guard guard(lock_);
        users_[token] = user;
    }
    std::string UserOf(const std::string& token) {
        std::lock_guard guard(lock_);
        auto found = users_.find(token);
        return found == users_.end() ? "" : found->second;
    }

private:
    std::mutex lock_;
    std::map<std::string, std::string> users_;
};

// The web services that the kit talks to. Each file in answers/ has a function named after it, which adds
// one; the build finds them.
struct WebServices {
    struct Service {
        std::vector<std::string> urls;
        std::function<void(HttpServer&)> serve;
    };

    // `urls` are its addresses, as the settings name them. It has servers of its own, one with TLS and one
    // without, so two services may answer the same path. They answer from threads of their own: what `serve`
    // hands them needs a lock.
    void Add(std::vector<std::string> urls, std::function<void(HttpServer&)> serve) {
        all.push_back({std::move(urls), std::move(serve)});
    }

    Engine::Path folder;  // Where they keep what they know after a restart.
    Deliver deliver;      // Prints it, unless a test takes it.
    std::vector<Service> all = {};
    std::shared_ptr<AccessTokens> accessTokens = std::make_shared<AccessTokens>();
};

inline HttpAnswer Tell(Engine::Json::Object members) {
    return {.body = Engine::Json(std::move(members)).Write(), .type = "application/json"};
}

}  // namespace Tools

namespace Answers {
void AddAll(Tools::WebServices& services);
}
