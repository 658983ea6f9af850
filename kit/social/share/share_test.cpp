/*
 * Runs the sharing code against a simulated phone whose profile sets its apps, system level and
 * refused permissions. Tests start a share, let phone and world take turns until a prompt opens,
 * press a button by its text and then compare what the share was told. Results are kept as short
 * strings in order, so a missing or doubled answer shows up too.
 */
#include "kit/social/share/share.h"

#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "engine/device/clipboard.h"
#include "engine/device/system_prompt.h"
#include "engine/draw/painter.h"
#include "engine/draw/screen_picture.h"
#include "engine/scene/world.h"
#include "kit/social/share/native_share.h"
#include "kit/social/share/screenshot_notify.h"
#include "native/bridge/phone_thread.h"
#include "native/device/device_classes.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic::Share;
using Engine::SystemPrompt;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Declines both custom boxes, so the default dialogs are what the tests meet.
struct TestedShare : IShare {
    std::vector<std::string> news;

    std::string NoPermissionTitle() override { return "no album"; }
    std::string NoPermissionMessage() override { return ""; }
    bool ShowCustomNoPermissionBox(const Action&) override { return false; }
    std::string ShareTitle() override { return "saved"; }
    std::string ShareMessage(const std::string& app) override { return "go to " + app; }
    bool ShowCustomShareBox(const Action&, const Action&) override { return false; }
    void OpenAppCallback(bool success, const std::string& app) override {
        news.push_back(app + (success ? " opened" : " failed"));
    }
    // The code leads the text: 0 shared, 1 canceled, 2 failed.
    void SystemShareCallback(int code, const std::string& message) override {
        news.push_back(std::to_string(code) + ' ' + message);
    }
};

struct ShareTest : testing::Test, TestApp {
    ShareTest() {
        SystemPrompt::changed = [] {};
        Java::RegisterDeviceClasses();
    }
    ~ShareTest() override {
        // Prompts and the hook are static and would otherwise last into the next test.
        SystemPrompt::CloseAll();
        SystemPrompt::changed = nullptr;
    }
    static void Profile(const char* json) { Engine::Settings::Set("device", *Engine::Json::Parse(json)); }

    bool StepUntil(auto holds) {
        // Up to 5000 rounds with a sleep of 1 ms each, so a condition that never holds costs at
        // least five seconds before it fails.
        for (int i = 0; i < 5000 && !holds(); ++i) {
            Java::PhoneThread::Finish();
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return holds();
    }
    void Answer(const std::string& title, const std::string& button) {
        // A failed assertion leaves only this helper; the calling test runs on.
        ASSERT_TRUE(StepUntil([] { return !SystemPrompt::Open().empty(); })) << title;
        EXPECT_EQ(SystemPrompt::Open().back().title, title);
        SystemPrompt::Press(button);
    }

    LogCapture log;
    Engine::World world;
    std::shared_ptr<TestedShare> share = std::make_shared<TestedShare>();
    Engine::Ref<Engine::Texture> picture = Engine::Asset::Make<Engine::Texture>(4, 4);
};

}  // namespace

TEST_F(ShareTest, TakesPictureAndTextToAnApp) {
    Profile(R"({"apps": ["com.tencent.mm"]})");
    Share::ShareWechat(share, picture, "my cat");
    Answer("saved", "分享");
    EXPECT_EQ(Engine::Clipboard::Text(), "my cat");
    // The simulated phone shows a started app as a prompt titled with its package.
    EXPECT_EQ(SystemPrompt::Open().back().title, "com.tencent.mm");
    EXPECT_FALSE(storage.Read("Pictures/k2tq/screenshot.png").empty());
    SystemPrompt::CloseAll();
    Share::ShareQQ(share, nullptr, "only this");  // It isn't installed.
    Answer("saved", "分享");
    EXPECT_THAT(share->news, ElementsAre("微信 opened", "QQ failed"));
    // The table ends at 4, so 5 gets the placeholder name.
    EXPECT_EQ(NativeOpenApp::GetAppInfo(NativeOpenApp::App{5}).appname, "未知应用");
}

// Two ways to fail: the permission is refused, or the album can't be written. Only the second
// reaches the share as news, since a refusal ends in a prompt.
TEST_F(ShareTest, TellsWhyAPictureDoesNotReachTheAlbum) {
    Profile(R"({"systemLevel": 28, "permissions": {"android.permission.WRITE_EXTERNAL_STORAGE": "refuse"}})");
    Share::ShareWeibo(share, picture, "");
    Answer("no album", "确定");
    Profile(R"({"systemLevel": 30})");
    // A plain file under this name blocks the folder that saving needs.
    storage.Write("Pictures", "a file in the album's place");
    Share::ShareWeibo(share, picture, "");
    EXPECT_TRUE(StepUntil([&] { return !share->news.empty(); }));
    Share::NativeSharePhoto(share, "cats", picture);
    Answer("cats", "Share");
    EXPECT_TRUE(StepUntil([&] { return share->news.size() == 2; }));
    EXPECT_THAT(share->news, ElementsAre("微博 failed", "1 User canceled."));
}

TEST_F(ShareTest, HearsFromThePhoneOnce) {
    Share::NativeShareLink(share, "cats", "https://cats.example");
    Answer("cats", "Share");
    EXPECT_TRUE(StepUntil([&] { return share->news.size() == 1; }));
    // The first answer emptied the callback slot, so this adds an error to the log and nothing to
    // the news.
    Engine::World::PostMessage("NativeShareCallbackAndroid", "OnNativeShare", "");
    world.Step(0.01f);
    // The second tap raises the counter before the first picture is packed, so only one sheet
    // opens.
    for (int tap = 0; tap < 2; ++tap) Share::NativeSharePhoto(share, "cats", picture);
    Answer("cats", "Cancel");
    EXPECT_TRUE(StepUntil([&] { return share->news.size() == 2; }));
    EXPECT_TRUE(SystemPrompt::Open().empty()) << "a double tap is one wish";
    Share::NativeSharePhoto(share, "cats", nullptr);
    EXPECT_THAT(share->news,
                ElementsAre("0 Shared successfully.", "1 User canceled.", testing::StartsWith("2 ")));
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), ElementsAre(testing::HasSubstr("缺少分享回调事件")));
}

// Films are answered inside the call, so the last entry can be read without stepping. Numbers run
// from 1 to 5: 6 is past the end and 2 is WeChat.
TEST_F(ShareTest, HandsFilmsOnlyToAppsThatItKnows) {
    WritePackaged("cat.mp4", "film");
    for (auto [path, platform, told] : {std::tuple{"", 1, "2 videoPath was null or empty."},
                                        {"none.mp4", 1, "2 there is no file none.mp4"},
                                        {"cat.mp4", 6, "2 no app has the number 6"},
                                        {"cat.mp4", 2, "0 Shared Successfuly."}}) {
        Share::NativeShareVideo(share, path, platform);
        EXPECT_EQ(share->news.back(), told);
    }
    Answer("WeChat", "Share");
    Java::PhoneThread::Finish();
    EXPECT_EQ(storage.Read("Pictures/film for WeChat.mp4"), "film");
}

// Both shot and shot.png end as shot.png, while ../shot is refused before the tidying, which
// leaves the news empty.
TEST_F(ShareTest, WritesTheScreenIntoAFileOfItsName) {
    // Serves only to run the routine; its own callback stays unset.
    Engine::Component& runner = Engine::SceneObject::Create("runner").Add<ScreenshotNofityAndroid>();
    for (const char* name : {"shot", "shot.png", "../shot"}) {
        std::vector<std::string> news;
        runner.StartRoutine(Share::ScreenshotAndSave(
            name, [&] { news.push_back("tidy"); }, [&](const std::string& path) { news.push_back(path); }));
        if (news.empty()) continue;  // Refused.
        EXPECT_TRUE(StepUntil([&] {
            // The test paints in place of a real frame, and only when a picture has been asked
            // for.
            if (Engine::ScreenPicture::Wanted()) {
                Engine::Painter painter;
                painter.Paint({}, Engine::Screen::Width(), Engine::Screen::Height());
                Engine::ScreenPicture::Painted(painter.Screen());
            }
            return news.size() == 2;
        }));
        EXPECT_EQ(news.back(), Engine::Application::PersistentFolder() / "shot.png");
    }
    EXPECT_THAT(ReadOwn("shot.png"), testing::StartsWith("\x89PNG"));
    EXPECT_EQ(log.Texts(Engine::LogKind::Exception).size(), 1u);
}

// The first callback stays, so only it counts the message.
TEST_F(ShareTest, HearsOfThePhonesOwnPictures) {
    int first = 0, second = 0;
    ScreenshotNotify::SetCallback([&] { ++first; });
    ScreenshotNotify::SetCallback([&] { ++second; });
    ScreenshotNotify::AddScreenshotNotify();
    Engine::World::PostMessage("ScreenshotNofityAndroid", "OnScreenshot", "");
    world.Step(0.01f);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 0);
}
