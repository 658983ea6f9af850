#include "kit/social/announcements/notice.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic::Notices;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct NoticeBoard : testing::Test, TestApp {
    NoticeBoard() {
        board->SetUrlConfig({{"en", server.Url("/en")}, {"ch", server.Url("/ch")}});
        server.Answer("/en", Document("Hello"));
        server.Answer("/ch", Document("你好"));
    }

    static std::string Document(const std::string& title) {
        return R"({"ext_data": {"items": [{"type": 2, "title": ")" + title +
               R"("}, {"type": 5}, {"type": 0}]}})";
    }
    NoticeCallBack Keep(const std::string& name) {
        return [=, this](bool success, const std::vector<Notice>& notices) {
            told.push_back(name + (success ? ":" : " failed:") + (notices.empty() ? "" : notices[0].title));
        };
    }
    std::vector<std::string> Told(std::size_t count) {
        for (int i = 0; i < 3000 && told.size() < count; ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return std::exchange(told, {});
    }

    Tools::HttpServer server;
    LogCapture log;
    Engine::World world;
    std::shared_ptr<NoticeMgr> board = NoticeMgr::Instance();
    std::vector<std::string> told;
};

}  // namespace

TEST_F(NoticeBoard, AnswersEachInHisLanguageAndAsksSeldom) {
    for (const char* language : {"en", "ch", "en"})
        board->GetNoticeInfo(NoticeType::UpdateNotice, language, Keep(language), false);
    EXPECT_THAT(Told(3), ElementsAre("en:Hello", "en:Hello", "ch:你好"));
    board->GetNoticeInfo(NoticeType::UpdateNotice, "ch", Keep("ch"), false);
    board->GetNoticeInfo(NoticeType::Queue, "ch", Keep("queue"), false);
    EXPECT_THAT(told, ElementsAre("ch:你好", "queue:")) << "at once";
    EXPECT_EQ(server.Calls().size(), 2u);
}

TEST_F(NoticeBoard, KeepsWhatItKnowsWhenTheAnswerIsNone) {
    board->GetNoticeInfo(NoticeType::UpdateNotice, "en", Keep("en"), false);
    Told(1);
    for (Tools::HttpAnswer bad : {Tools::HttpAnswer{.body = "<html>Log in first</html>"},
                                  {.status = 500, .body = Document("Sorry")},
                                  {.body = R"({"Code": 0, "ext_data": null})"}}) {
        server.Answer("/en", std::vector{bad});
        board->GetNoticeInfo(NoticeType::UpdateNotice, "en", Keep("en"), true);
        EXPECT_THAT(Told(1), ElementsAre("en failed:Hello"));
    }
    board->GetNoticeInfo(NoticeType::UpdateNotice, "fr", Keep("fr"), false);
    EXPECT_THAT(told, ElementsAre("fr failed:Hello"));
}

TEST(Notice, IsShownOnItsPhonesAtItsTimeAndOnItsServers) {
    constexpr std::int64_t now = 1000;
    EXPECT_TRUE((Notice{.startTime = 0, .endTime = 0}.IsShowNotice(now)));
    EXPECT_TRUE((Notice{.startTime = now, .endTime = now}.IsShowNotice(now)));
    EXPECT_FALSE((Notice{.startTime = 0}.IsShowNotice(now)));
    auto read = *ParseNotices(R"({"ext_data": {"items": [{"startDate": 1, "endDate": -1}]}})");
    EXPECT_FALSE(read[NoticeType::Normal][0].IsShowNotice(now));
    EXPECT_FALSE((Notice{.startTime = now + 1, .endTime = 0}.IsShowNotice(now)));
    EXPECT_FALSE((Notice{.startTime = 0, .endTime = now - 1}.IsShowNotice(now)));
    EXPECT_FALSE((Notice{.startTime = 0, .endTime = 0, .platform = 5}.IsShowNotice(now)));
    const Notice some{.startTime = 0, .endTime = 0, .serverIds = {3, 7}};
    EXPECT_TRUE(some.IsShowNotice(now) && some.IsShowNotice(now, 7));
    EXPECT_FALSE(some.IsShowNotice(now, 4));
}
