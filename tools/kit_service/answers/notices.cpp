#include "engine/base/json.h"
#include "kit/social/announcements/notice_gateways.h"
#include "tools/kit_service/answers.h"

using Engine::Json;

namespace {

// Whoever runs the services writes notices into the files beside them. Each language has one.
Json FirstNotices(const std::string& language) {
    bool chinese = language != "en";
    return Json::Object{
        {"Code", 0},
        {"Succeed", true},
        {"ext_data",
         Json::Object{{"records", 1},
                      {"items", Json::Array{Json::Object{
                                    {"type", 2},
                                    {"level", 2},
                                    {"startDate", 0},
                                    {"endDate", 0},
                                    {"title", chinese ? "新的一周" : "A new week"},
                                    {"content", chinese ? "小猫学会了开门。"
                                                        : "The cats have learnt to open doors."}}}}}}};
}

}  // namespace

namespace Answers {

void notices(Tools::WebServices& services) {
    const auto& gateways = *BKPublic::Notices::noticeGateways;
    services.Add({gateways.inner, gateways.test, gateways.overseas, gateways.mainland},
                 [folder = services.folder / "notices"](Tools::HttpServer& server) {
                     server.Answer(
                         "/api/game/notice/", [=](const Tools::HttpCall& call) -> Tools::HttpAnswer {
                             std::string language = call.path.substr(call.path.rfind('_') + 1);
                             if (language != "ch" && language != "big5" && language != "en")
                                 return {.status = 404};
                             Engine::Path file = folder / (language + ".json");
                             if (!exists(file))
                                 Engine::ReplaceFile(file, FirstNotices(language).WriteIndented());
                             return {.body = Engine::ReadFile(file).value_or(""), .type = "application/json"};
                         });
                 });
}

}  // namespace Answers
