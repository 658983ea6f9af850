/*
 * Checks both phones' interfaces and the permission numbers. The fixture registers the device
 * classes, puts a file into the package and sets the version code. The tests then compare the
 * answers and also the log lines, so changing a message can break them.
 */
#include <gmock/gmock.h>

#include "engine/device/clipboard.h"
#include "engine/scene/world.h"
#include "frame/platform/android_interface.h"
#include "frame/platform/copy_to_clipboard.h"
#include "frame/platform/ios_interface.h"
#include "frame/platform/permission_type_custom.h"
#include "native/device/device_classes.h"
#include "tests/support/framework_log.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace DAvevorizi;
using testing::ElementsAre;

namespace {

struct PlatformTest : testing::Test, TestApp {
    PlatformTest() {
        Java::RegisterDeviceClasses();
        WritePackaged("copy_res/ini/tg.id", "channel 7");
        Engine::Settings::Set("app.versionCode", 57);
    }
    // One test replaces a device class, so the usual ones are registered again for whatever runs
    // next.
    ~PlatformTest() override { Java::RegisterDeviceClasses(); }
    Engine::World world;
    FrameworkLog frameworkLog;
    std::string target = storage / "copy";
    LogCapture log;
};

}  // namespace

TEST_F(PlatformTest, AsksThePhoneForWhatTheEngineLacks) {
    AndroidInterface phone;
    EXPECT_TRUE(phone.HasAsset("copy_res/ini/tg.id"));
    EXPECT_FALSE(phone.HasAsset("r41.zip"));
    EXPECT_TRUE(phone.MoveAsset(target, "copy_res/ini/tg.id"));
    EXPECT_EQ(storage.Read("copy"), "channel 7");
    EXPECT_EQ(phone.GetExPackName(), "main.57.com.brasko.r41.obb");
    EXPECT_EQ(phone.GetChannelId(), "channel 7");
    EXPECT_THAT(log.Texts(), ElementsAre());
    EXPECT_FALSE(phone.MoveAsset(target, "none"));
    // The text after the colon is what the phone's method returned.
    EXPECT_THAT(log.Texts(), ElementsAre("Move android assets failed: the package has no none"));
    // Takes the way through NativeInterface::Instance() instead of phone.
    CopyToClipboard::CopyInformationToClipboard("miau");
    EXPECT_EQ(Engine::Clipboard::Text(), "miau");
}

TEST_F(PlatformTest, AnswersSafelyWhenThePhoneFails) {
    // The class can be created but has no methods, so every call on it fails in the bridge.
    Java::Register("com.brasko.tools.Tools",
                   {{"new", [] { return Java::Object("com.brasko.tools.Tools", {}); }}});
    AndroidInterface phone;
    EXPECT_FALSE(phone.HasAsset("a"));
    EXPECT_FALSE(phone.MoveAsset(target, "a"));
    EXPECT_FALSE(phone.CopyTextToClipBoard("a"));
    EXPECT_THROW(phone.SavePhoto("a"), Engine::Error);
    phone.AutoInstall("a");
    // The version is empty after the failure, which leaves two dots in a row.
    EXPECT_EQ(phone.GetExPackName(), "main..com.brasko.r41.obb");
    using testing::StartsWith;
    // One line for each call above, in their order; the last comes from GetBuildVersion inside
    // GetExPackName.
    EXPECT_THAT(
        log.Texts(Engine::LogKind::Error),
        ElementsAre(StartsWith("Search asset Exception: "), StartsWith("Move android assets Exception: "),
                    StartsWith("Copy Text To Clipboard Failed: "), StartsWith("Add Photo apk Exception: "),
                    StartsWith("Install apk Exception: "), StartsWith("Get version code failed: ")));
}

TEST_F(PlatformTest, ReadsThePackageOfAnIPhoneAsFiles) {
    IOSInterface phone;
    EXPECT_TRUE(phone.HasAsset("copy_res/ini/tg.id"));
    EXPECT_FALSE(phone.HasAsset("r41.zip"));
    EXPECT_TRUE(phone.MoveAsset(target, "copy_res/ini/tg.id"));
    EXPECT_EQ(phone.GetChannelId(), "channel 7");
    EXPECT_FALSE(phone.MoveAsset(target + '2', "none"));
    // Not overridden for the iPhone, so the default answers.
    EXPECT_EQ(phone.GetExPackName(), "");
    // The missing r41.zip left no line, since HasAsset does not log.
    EXPECT_THAT(log.Texts(), ElementsAre("Move asset failed: there is no file none"));
}

TEST_F(PlatformTest, MakesPermissionTypesByNumber) {
    auto photos = PermissionTypeCustom::Get(4, "title", "message", "no", "yes");
    EXPECT_EQ(photos->Type(), BKPublic::Permission::PhotosPermission().Type());
    EXPECT_EQ(photos->Title() + photos->Message() + photos->Cancel() + photos->Confirm(),
              "titlemessagenoyes");
    // 8 is the first number past the last kind; the empty texts do not matter, since no setter
    // runs.
    EXPECT_EQ(PermissionTypeCustom::Get(8, "", ""), nullptr);
    EXPECT_EQ(PermissionTypeCustom::Get(-1), nullptr);
    EXPECT_THROW(PermissionTypeCustom::Get(0, "", "message"), Engine::Error);
}
