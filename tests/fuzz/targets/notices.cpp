#include "engine/base/clock.h"
#include "kit/social/announcements/notice.h"
#include "tests/fuzz/target.h"

// The studio's notices, as a web server tells them.
static const FuzzTarget target(
    __FILE__,
    {R"({"ext_data": {"items": [{"type": 1, "startDate": 0, "endDate": 9, "serverIds": "1|2", "platform": 7,
         "level": 2, "imgurl": "https://a", "summary": "b", "content": "c", "title": "d"}]}})"},
    [](std::string_view bytes) {
        auto notices = BKPublic::Notices::ParseNotices(std::string(bytes));
        if (!notices) return;
        for (const auto& [type, all] : *notices)
            for (const auto& notice : all)
                if (notice.IsShowNotice(1'700'000'000, 3))
                    Engine::Clock::Text(*notice.endTime, "%Y-%m-%d %H:%M");
    });
