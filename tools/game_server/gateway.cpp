#include "tools/game_server/gateway.h"

#include "engine/base/crypto.h"
#include "engine/base/json.h"

using Engine::Json;

namespace Tools {
Gateway::Gateway(const Certificate& certificate, const Relay::Goals& goals)
    : relays_{Relay(goals), Relay(goals)}, server_(certificate) {
    server_.Answer("/token", [this](const HttpCall& call) { return GiveToken(call); });
    server_.Answer("/report", [this](const HttpCall& call) {
        std::lock_guard guard(lock_);
        reports_.push_back(call.body);
        return HttpAnswer{};
    });
}

HttpAnswer Gateway::GiveToken(const HttpCall& call) {
    auto wish = Json::Parse(call.body);
    if (!wish || !(*wish)["proid"].IsInteger()) return {.status = 400};
    Json::Array lines;
    for (const Relay& relay : relays_) {
        std::string port = std::to_string(relay.Port());
        lines.push_back(
            Json::Object{{"normal", Json::Array{"127.0.0.1", port, port, "0"}}, {"echo", Json::Array{}}});
    }
    std::string token = Engine::ToHex(Engine::RandomBytes(16));
    std::lock_guard guard(lock_);
    tokens_.insert(token);
    return {.body = Json(Json::Object{{"bsid", (*wish)["bsid"]},
                                      {"desc", ""},
                                      {"ip", "127.0.0.1"},
                                      {"op", "token"},
                                      {"port", (*wish)["port"]},
                                      {"result", 0},
                                      {"servers", Json::Array{Json::Object{{"s", std::move(lines)}}}},
                                      {"token", token},
                                      {"proid", (*wish)["proid"]}})
                        .Write(),
            .type = "application/json"};
}

bool Gateway::Gave(const std::string& token) const {
    std::lock_guard guard(lock_);
    return tokens_.contains(token);
}

std::vector<std::string> Gateway::Reports() const {
    std::lock_guard guard(lock_);
    return reports_;
}

}  // namespace Tools
