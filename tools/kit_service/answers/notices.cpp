#include <map>

#include "engine/base/json.h"
#include "kit/social/announcements/notice_gateways.h"
#include "tools/kit_service/answers.h"

using Engine::Json;

namespace {

// Whoever runs the services writes notices into the files beside them. Each language has one.
struct News {
    std::string title, content;
};
const std::map<std::string, News> firstNews = {
    {"ch", {"新的一周", "小猫学会了开门。"}},
    {"big5", {"新的一週", "小貓學會了開門。"}},
    {"en", {"A new week", "The cats have learnt to open doors."}},
};

Json NoticesWith(const News& news) {
    return Json::Object{
        {"Code", 0},
        {"Succeed", true},
        {"ext_data", Json::Object{{"records", 1},
                                  {"items", Json::Array{Json::Object{{"type", 2},
                                                                     {"level", 2},
                                                                     {"startDate", 0},
                                                                     {"endDate", 0},
                                                                     {"title", news.title},
                                                                     {"content", news.content}}}}}}};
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
                             auto news = firstNews.find(language);
                             if (news == firstNews.end()) return {.status = 404};
                             Engine::Path file = folder / (language + ".json");
                             if (!exists(file))
                                 Engine::ReplaceFile(file, NoticesWith(news->second).WriteIndented());
                             return {.body = Engine::ReadFile(file).value_or(""), .type = "application/json"};
                         });
                 });
}

}  // namespace Answers
