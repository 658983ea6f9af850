#include "kit/foundation/device/permission.h"

#include <gmock/gmock.h>

#include "engine/device/system_prompt.h"
#include "engine/scene/world.h"
#include "kit/foundation/device/android_permission.h"
#include "kit/foundation/device/native_album.h"
#include "kit/foundation/texts/translator_manager.h"
#include "native/bridge/phone_thread.h"
#include "native/device/device_classes.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic::Permission;
using BKPublic::Album::NativeAlbum;
using Engine::Settings;
using Engine::SystemPrompt;
using testing::ElementsAre;

namespace {

struct KitPermission : testing::Test, TestApp {
    Engine::World world;
    LogCapture log;
    std::vector<bool> answers;
    std::vector<std::string> tips;

    KitPermission() {
        Java::RegisterDeviceClasses();
        Permission::showPrompt = [this](const std::string& text) { tips.push_back(text); };
    }
    ~KitPermission() override { Permission::showPrompt = nullptr; }

    static void PlayerAnswers(const char* permission, const char* answer) {
        Settings::Set("device.permissions",
                      Engine::Json::Object{{std::string("android.permission.") + permission, answer}});
    }
    void Request(const IPermissionType& type) {
        Permission::Instance()->RequestPermission(type, [this](bool granted) { answers.push_back(granted); });
        Java::PhoneThread::Finish();
    }
};

TEST_F(KitPermission, IsAskedForUntilThePlayerHasDecided) {
    MicrophonePermission microphone;
    PlayerAnswers("RECORD_AUDIO", "refuse");
    Request(microphone);
    EXPECT_THAT(answers, ElementsAre());  // Only a frame brings it to the main thread.
    world.Step(0.1f);
    EXPECT_THAT(tips, ElementsAre("开启语音功能需访问麦克风，请同意访问麦克风权限后重试"));

    PlayerAnswers("RECORD_AUDIO", "never");
    Request(microphone);
    world.Step(0.1f);
    EXPECT_THAT(answers, ElementsAre(false, false));

    // From now on only the way to the settings is left.
    BKPublic::XB::International::TranslatorManager::Instance()->InitData("English", {{"取消", "Not now"}});
    Request(microphone);
    ASSERT_EQ(SystemPrompt::Open().size(), 1u);
    EXPECT_EQ(SystemPrompt::Open().back().title, "麦克风权限未开启");
    SystemPrompt::Press("Not now");

    CameraPermission camera;
    Request(camera);
    world.Step(0.1f);
    Request(camera);
    world.Step(0.1f);
    EXPECT_THAT(answers, ElementsAre(false, false, true));
    EXPECT_EQ(tips.size(), 2u);
}

TEST_F(KitPermission, BringsOneAnswerOfEachKindAFrame) {
    using namespace Android;
    Settings::Set("device.permissions",
                  Engine::Json::Object{{"a", "refuse"}, {"b", "refuse"}, {"c", "allow"}});
    std::vector<std::string> told;
    AndroidPermission::RequestPermission(
        [&](Answer, const std::string& permission) { told.push_back(permission); }, {"a", "b", "c"});
    Java::PhoneThread::Finish();
    world.Step(0.1f);
    EXPECT_THAT(told, ElementsAre("c", "a"));
    world.Step(0.1f);
    EXPECT_THAT(told, ElementsAre("c", "a", "b"));
}

TEST_F(KitPermission, KnowsWhatAPhoneDoesNotAsk) {
    auto media = PermissionType::Get<MediaAndAppleMusicPermission>("title", "message", "no", "yes");
    EXPECT_EQ(media->Title() + media->Message() + media->Cancel() + media->Confirm(), "titlemessagenoyes");
    EXPECT_THROW(media->SetTitle(""), Engine::ArgumentError);
    Request(*media);
    Request(*media);
    EXPECT_EQ(SystemPrompt::Open().back().title, "title");
    SystemPrompt::Press("no");

    Settings::Set("device.systemLevel", 22);
    EXPECT_TRUE(Permission::Instance()->CheckPermission(ContactsPermission()));
    EXPECT_FALSE(Permission::Instance()->CheckPermission(*media));
    world.Step(0.1f);
    EXPECT_TRUE(answers.empty());
}

TEST_F(KitPermission, LetsPicturesIntoTheAlbum) {
    auto album = NativeAlbum::Instance();
    auto picture = Engine::Asset::Make<Engine::Texture>(2, 2);
    Settings::Set("device.systemLevel", 28);
    EXPECT_FALSE(album->CheckPermission());
    EXPECT_FALSE(album->SaveImageToAlbum(picture, "k2tq", "cat.png", ""));
    Request(PhotosPermission());
    EXPECT_TRUE(album->CheckPermission());

    EXPECT_TRUE(album->SaveImageToAlbum(picture, "k2tq", "one.jpg", "shots"));
    EXPECT_TRUE(album->SaveImageToAlbum(picture, "k2tq", "two.JPG", ""));
    EXPECT_TRUE(album->SaveVideoToAlbum("video", "k2tq", "three.mp4", ""));
    EXPECT_TRUE(album->CopyFileToAlbum("shots/one.jpg", "k2tq", "copy.jpg", true));
    for (std::string name : {"one.jpg", "two.png", "three.mp4", "copy.jpg"})
        EXPECT_TRUE(exists(storage / "Pictures/k2tq" / name)) << name;
    EXPECT_EQ(ReadOwn("shots/one.jpg"), storage.Read("Pictures/k2tq/one.jpg"));

    log.Clear();
    EXPECT_FALSE(album->SaveImageToAlbum(Engine::Ref<Engine::Texture>(), "k2tq", "none.png", ""));
    EXPECT_FALSE(album->SaveVideoToAlbum("", "k2tq", "none.mp4", ""));
    EXPECT_EQ(log.Texts(Engine::LogKind::Exception).size(), 1u);
    EXPECT_EQ(log.Texts(Engine::LogKind::Error).size(), 2u);
}

}  // namespace
