#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/foundation/ciphers/des_tool.h"
#include "kit/social/customer_service/customer_service_define.h"
#include "tools/kit_service/answers.h"
#include "tools/kit_service/uploads.h"

using BKPublic::customerSites;
using Engine::Json;
using Tools::HttpAnswer;
using Tools::HttpCall;

namespace {

// Whoever asks is shown what the page learnt of him.
HttpAnswer ShowPage(const HttpCall& call) {
    std::string hidden = Engine::FromHex(call.Field("gameinfo"));
    auto bytes = BKPublic::GamePlatform::DesTool::Decrypt({hidden.begin(), hidden.end()}, customerSites->key);
    std::string rows;
    for (const std::string& pair : Engine::Split(std::string(bytes.begin(), bytes.end()), "&"))
        rows += "<li>" + Engine::ReplaceAll(Engine::ReplaceAll(pair, "&", "&amp;"), "<", "&lt;") + "</li>";
    return {.body =
                "<!doctype html><meta charset=utf-8><title>Customer service</title>"
                "<h1>How can we help your cat?</h1><ul>" +
                rows + "</ul>",
            .type = "text/html"};
}

HttpAnswer AnswerTopic(const HttpCall& call) {
    const Json questions = Json::Array{
        Json::Object{{"question", "My cat doesn't wake up"}, {"answer", "Open a tin."}, {"type", "cats"}},
        Json::Object{{"question", "我的鱼在哪里？"}, {"answer", "在商店里。"}, {"type", "shop"}}};
    std::string what = call.Field("act2");
    if (what == "getfaqtypes") return Tools::Tell({{"code", 0}, {"data", Json::Array{"cats", "shop"}}});
    if (what == "deletequestion") return Tools::Tell({{"code", call.Field("guid").empty() ? 1 : 0}});
    if (what != "getfaqs" && what != "gethotqs" && what != "getfaqbytype") return {.status = 404};
    Json::Array found;
    for (const Json& question : questions.Items())
        if (what != "getfaqbytype" || question["type"].ToText() == call.Field("typeguid"))
            found.push_back(question);
    return Tools::Tell({{"code", 0}, {"data", std::move(found)}});
}

}  // namespace

Tools::HttpAnswer Tools::TakeUploads(const HttpCall& call) {
    if (call.Field("pass") != customerSites->pass) return Tell({{"code", 1}, {"msg", "the pass is wrong"}});
    Json::Array files;
    for (const auto& field : call.form)
        if (!field.fileName.empty())
            files.push_back(field.fileName + ' ' + std::to_string(field.value.size()));
    return Tell({{"code", 0}, {"files", std::move(files)}});
}

namespace Answers {

void customer_service(Tools::WebServices& services) {
    services.Add(
        {customerSites->overseasTest, customerSites->overseas, customerSites->newOverseasTest,
         customerSites->newOverseas, customerSites->innerTest, customerSites->test, customerSites->mainland},
        [](Tools::HttpServer& server) {
            server.Answer("/views/kf.aspx", &ShowPage);
            server.Answer("/api/client/login", &ShowPage);
            server.Answer("/funcback/funccs.aspx", &AnswerTopic);
        });
}

}  // namespace Answers
