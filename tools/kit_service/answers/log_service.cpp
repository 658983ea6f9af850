#include "kit/foundation/log/log_service.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "tools/kit_service/answers.h"

using BKPublic::QLPush::logService;
using Tools::HttpAnswer;
using Tools::HttpCall;

namespace {

HttpAnswer TakeErrorRecord(const HttpCall& call) {
    auto records = Engine::Json::Parse(call.Field("json"));
    if (!records || records->Items().empty()) return {.status = 400, .body = "there is no record"};
    return Tools::Tell({{"code", 1}});
}

// The files count only with the digest of their names and the service's token.
HttpAnswer TakeLogFiles(const HttpCall& call, const std::vector<std::string>& tokens) {
    std::string names;
    for (const auto& field : call.form) names += Engine::ReplaceAll(field.fileName, " ", "_");
    for (const auto& token : tokens)
        if (call.Field("key") == Engine::Md5::HexOf(names + token)) return Tools::Tell({{"code", 1}});
    return Tools::Tell({{"code", 0}, {"msg", "the key is wrong"}});
}

}  // namespace

namespace Answers {

void log_service(Tools::WebServices& services) {
    std::vector<std::string> urls{logService->push, logService->innerPush};
    for (const auto* uploads : {&logService->upload, &logService->overseaUpload, &logService->innerUpload})
        urls.insert(urls.end(), uploads->begin(), uploads->end());
    services.Add(std::move(urls), [](Tools::HttpServer& server) {
        server.Answer("/api/game/logpush", TakeErrorRecord);
        std::vector<std::string> tokens{logService->token, logService->innerToken};
        server.Answer("/api/game/gameuploadfile",
                      [=](const HttpCall& call) { return TakeLogFiles(call, tokens); });
    });
}

}  // namespace Answers
