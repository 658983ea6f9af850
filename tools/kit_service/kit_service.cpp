#include "tools/kit_service/kit_service.h"

#include <random>

#include "engine/base/crypto.h"
#include "engine/base/json.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"

namespace Tools {
namespace {

using Engine::Json;
using Engine::Settings;

HttpAnswer Tell(Json::Object members) {
    return {.body = Json(std::move(members)).Write(), .type = "application/json"};
}

HttpAnswer TakeErrorRecord(const HttpCall& call) {
    auto records = Json::Parse(call.Field("json"));
    if (!records || records->Items().empty()) return {.status = 400, .body = "there is no record"};
    return Tell({{"code", 1}});
}

// The files count only with the digest of their names and the service's token.
HttpAnswer TakeLogFiles(const HttpCall& call, const std::vector<std::string>& tokens) {
    std::string names;
    for (const auto& field : call.form) names += Engine::ReplaceAll(field.fileName, " ", "_");
    for (const auto& token : tokens)
        if (call.Field("key") == Engine::Md5::HexOf(names + token)) return Tell({{"code", 1}});
    return Tell({{"code", 0}, {"msg", "the key is wrong"}});
}

std::string NewIdentifier() {
    std::random_device random;
    return Engine::Format("{0:x8}{1:x8}", random(), random());
}

}  // namespace

void ServeKit(HttpServer& server) {
    server.Answer("/api/game/logpush", TakeErrorRecord);
    std::vector<std::string> tokens{Settings::Text("logService.token"),
                                    Settings::Text("logService.innerToken")};
    server.Answer("/api/game/gameuploadfile",
                  [=](const HttpCall& call) { return TakeLogFiles(call, tokens); });

    std::string key = Settings::Text("accountCentre.identifierKey");
    server.Answer("/mpf/ios_getidentifier", [=](const HttpCall&) {
        std::string hidden = Engine::Encipher(Engine::Cipher::DesEcb, key, NewIdentifier());
        return HttpAnswer{.body = "0," + Engine::ToHex(hidden, Engine::HexCase::Upper)};
    });

    server.Answer("/", [](const HttpCall& call) {
        if (call.path != "/") return HttpAnswer{.status = 404, .body = "not here"};
        return Tell({{"ip", "127.0.0.1"}, {"view", "内网"}});
    });
}

}  // namespace Tools
