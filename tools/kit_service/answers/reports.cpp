#include <cstdio>
#include <fstream>
#include <mutex>
#include <set>
#include <utility>

#include "engine/base/crypto.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "kit/foundation/ciphers/des_tool.h"
#include "kit/report/analytics/analytics_settings.h"
#include "kit/report/crashes/crash_settings.h"
#include "tools/kit_service/answers.h"

using BKPublic::crashCollectors;
using BKPublic::GamePlatform::analytics;
using BKPublic::GamePlatform::DesTool;
using Tools::HttpAnswer;
using Tools::HttpCall;

namespace {

// What the studio hears, one after the other, for people to read.
class ReportBook {
public:
    explicit ReportBook(const Engine::Path& file) : file_(file) {}

    void Add(std::string_view title, std::string_view text) {
        if (!file_.has_parent_path()) return;  // A test that reads what it sent.
        std::lock_guard guard(lock_);
        if (!std::exchange(told_, true))
            std::fprintf(stderr, "What the studio hears of its players: %s\n", file_.c_str());
        std::ofstream(file_, std::ios::app) << title << ": " << text << '\n';
    }

private:
    std::mutex lock_;
    Engine::Path file_;
    bool told_ = false;  // Where that is.
};

// Events come as one or several enciphered lines, each with as many values as its kind has.
HttpAnswer TakeEvents(ReportBook& book, const Engine::Json& events) {
    std::vector<std::string> lines;
    for (const Engine::Json& event : events.Items()) {
        std::string hidden = Engine::FromHex(event["body"].ToText());
        auto bytes = DesTool::Decrypt({hidden.begin(), hidden.end()}, analytics->cryptKey);
        std::string line(bytes.begin(), bytes.end());
        auto values = Engine::Split(line, "\t");
        std::string name = values.size() > 2 ? values[2] : "";
        std::size_t wanted = name.starts_with("a_start_") || name.starts_with("a_applist_") ? 14
                             : name.starts_with("c_event_")                                 ? 16
                                                                                            : 11;
        if (values.size() != wanted) return {.status = 400, .body = "an event of a wrong form: " + line};
        lines.push_back(Engine::Join(values, " | "));
    }
    for (const std::string& line : lines) book.Add("event", line);
    return {};
}

// Whoever doesn't know the key of the advertising can't tell what it brought. The sample's scripts have the
// same.
constexpr auto attributionKey = "development-attribution";

HttpAnswer TakeAttribution(ReportBook& book, const HttpCall& call) {
    std::map<std::string, std::string> values;
    for (const auto& field : call.query) values[field.name] = field.value;
    std::string signature = values["signature"], toSign = attributionKey;
    values.erase("signature");
    for (const auto& [name, value] : values) toSign += name + value;
    if (signature != Engine::Md5::HexOf(toSign + attributionKey))
        return {.status = 403, .body = "a wrong signature"};
    book.Add("advertising",
             values["action"] + " of role " + values["userid"] +
                 (values["minutes"].empty() ? "" : " after " + values["minutes"] + " minutes"));
    return {};
}

}  // namespace

namespace Answers {

void reports(Tools::WebServices& services) {
    std::set<std::string> urls;
    for (const auto* collector :
         {&crashCollectors->innerTest, &crashCollectors->middleTest, &crashCollectors->outerTest,
          &crashCollectors->inner, &crashCollectors->middle, &crashCollectors->outer,
          &crashCollectors->otherStudioInner, &crashCollectors->otherStudioMiddle})
        for (const auto& url : {collector->crash, collector->error})
            if (!url.empty()) urls.insert(url);
    for (const auto* place : {&analytics->innerTest, &analytics->otherStudioTest, &analytics->test,
                              &analytics->overseasTest, &analytics->normal, &analytics->overseas}) {
        urls.insert(place->events.begin(), place->events.end());
        urls.insert(place->attribution);
    }

    auto book = std::make_shared<ReportBook>(services.folder / "reports.txt");
    services.Add({urls.begin(), urls.end()}, [book](Tools::HttpServer& server) {
        server.Answer("/upload/", [book](const HttpCall& call) {
            book->Add("crash", call.body);
            return HttpAnswer{};
        });
        // Errors and events come to the same address.
        server.Answer("/", [book](const HttpCall& call) -> HttpAnswer {
            if (call.method != "POST") return {.status = 404};
            auto events = Engine::Json::Parse(call.body);
            try {
                if (events && events->IsArray()) return TakeEvents(*book, *events);
            } catch (const Engine::Error& damaged) {
                return {.status = 400, .body = damaged.what()};
            }
            book->Add("error", call.body);
            return {};
        });
        server.Answer("/callback/log", [book](const HttpCall& call) { return TakeAttribution(*book, call); });
    });
}

}  // namespace Answers
