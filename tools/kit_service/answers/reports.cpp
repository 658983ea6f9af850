#include <fstream>
#include <mutex>

#include "engine/base/text.h"
#include "kit/report/crashes/crash_settings.h"
#include "tools/kit_service/answers.h"

using BKPublic::crashCollectors;
using Tools::HttpAnswer;
using Tools::HttpCall;

namespace {

// What the studio hears, one after the other, for people to read.
class ReportBook {
public:
    explicit ReportBook(const Engine::Path& file) : file_(file) {}

    void Add(std::string_view title, std::string_view text) {
        std::lock_guard guard(lock_);
        std::ofstream(file_, std::ios::app) << title << ": " << text << '\n';
    }

private:
    std::mutex lock_;
    Engine::Path file_;
};

}  // namespace

namespace Answers {

void reports(Tools::WebServices& services) {
    std::vector<std::string> urls;
    for (const auto* collector :
         {&crashCollectors->innerTest, &crashCollectors->middleTest, &crashCollectors->outerTest,
          &crashCollectors->inner, &crashCollectors->middle, &crashCollectors->outer,
          &crashCollectors->otherStudioInner, &crashCollectors->otherStudioMiddle})
        for (const auto& url : {collector->crash, collector->error})
            if (!url.empty()) urls.push_back(url);

    auto book = std::make_shared<ReportBook>(services.folder / "reports.txt");
    services.Add(std::move(urls), [book](Tools::HttpServer& server) {
        auto take = [book](const char* title) {
            return [=](const HttpCall& call) {
                if (call.method != "POST" || call.body.empty()) return HttpAnswer{.status = 400};
                book->Add(title, call.body);
                return HttpAnswer{.body = "thanks"};
            };
        };
        server.Answer("/upload/", take("crash"));
        server.Answer("/", take("error"));
    });
}

}  // namespace Answers
