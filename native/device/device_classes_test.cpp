/*
 * Checks the device classes the way the game uses them: by class and method name, through the
 * bridge. The fixture registers the classes and points the application at two temporary folders,
 * one for the phone's storage and one for the app package. A test then describes its phone with
 * Profile, calls methods and looks at the answers, the files left in the folders or the open
 * system prompt.
 */
#include "native/device/device_classes.h"

#include <gmock/gmock.h>
#include <sys/stat.h>

#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/device/clipboard.h"
#include "engine/device/system_prompt.h"
#include "native/bridge/java.h"
#include "native/bridge/phone_thread.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace Engine;
using Java::Bytes;
using Java::CallStatic;
using testing::ElementsAre;

namespace {

constexpr const char* help = "com.brasko.nativehelp.NativeHelp";
constexpr const char* util = "com.brasko.systemutil.Util";
constexpr const char* keychain = "com.brasko.accountkit.BKKeychain";
constexpr const char* manager = "com.brasko.permission.PermissionManager";
constexpr const char* camera = "android.permission.CAMERA";

struct DeviceClasses : testing::Test {
    DeviceClasses() {
        Java::RegisterDeviceClasses();
        Settings::Set("device.keychainKey", "test key");
        Application::SetUp(storage.Path(), package.Path());
    }
    // Settings outlive a test, so without this the profile of one would reach the next.
    ~DeviceClasses() override { Settings::Clear(); }

    // The text must be valid JSON, since the result is dereferenced at once.
    static void Profile(const char* json) { Settings::Set("device", *Json::Parse(json)); }

    // What the phone calls back for one request, as "PermissionGranted android.permission.CAMERA".
    std::vector<std::string> Request(const Java::TextList& permissions) {
        std::vector<std::string> answers;
        Java::Methods methods;
        // Each callback notes its own name, so the list shows which one was called, for what and
        // in which order. The name is captured by value because the loop variable is gone by the
        // time of the call.
        for (std::string name : {"PermissionGranted", "PermissionDenied", "PermissionDeniedAndDotAsk"})
            methods.emplace(name, [&answers, name](const std::string& permission) {
                answers.push_back(name + ' ' + permission);
            });
        CallStatic(manager, "RequestPermission", permissions,
                   Java::Object("com.brasko.permission.ICallBack", methods));
        // The callbacks write into the local `answers`, so they must be through before it is
        // returned.
        Java::PhoneThread::Finish();
        return answers;
    }

    TempFolder storage, package;
};

}  // namespace

TEST_F(DeviceClasses, PlayThePhoneOfTheProfile) {
    // No profile is set yet, so these two are the defaults.
    EXPECT_EQ(CallStatic<std::string>(help, "GetNetType"), "wifi");
    EXPECT_FALSE(CallStatic<bool>(util, "isTablet"));
    Profile(
        R"({"model": "Old", "tablet": true, "systemLevel": 19, "network": "none", "apps": ["com.chat"]})");
    EXPECT_EQ(CallStatic<std::string>(help, "GetSystemModel"), "Old");
    // The network "none" shows in three places: no type, no address and no internet.
    EXPECT_EQ(CallStatic<std::string>(help, "GetNetType"), "");
    EXPECT_EQ(CallStatic<std::string>(help, "GetIp"), "");
    EXPECT_FALSE(CallStatic<bool>(util, "isEnableInternet"));
    EXPECT_TRUE(CallStatic<bool>(util, "isTablet"));
    EXPECT_TRUE(CallStatic<bool>(util, "checkIsAppInstalled", "com.chat"));
    EXPECT_FALSE(CallStatic<bool>(util, "checkIsAppInstalled", "com.other"));
    EXPECT_EQ(Java::GetStatic<int>("android.os.Build$VERSION", "SDK_INT"), 19);
    EXPECT_GT(CallStatic<std::int64_t>(util, "getTotalMemory"),
              CallStatic<std::int64_t>(util, "getUsedMemory"));
}

TEST_F(DeviceClasses, KeepWhatTheAppSetsOnTheDevice) {
    const char* info = "com.brasko.androidinfo.MainActivity";
    auto activity = Java::CurrentActivity();
    // The mode is an index into the supported rates: of 60 and 90, mode 1 picks 90. Mode 2 has no
    // rate, and the exception from the lookup arrives as a BridgeError.
    CallStatic(info, "SetRefreshRate", activity, 1);
    EXPECT_EQ(CallStatic<float>(info, "GetRefreshRate", activity), 90);
    EXPECT_EQ(CallStatic<std::string>(info, "GetSupportedModes", activity), "60,90");
    EXPECT_THROW(CallStatic(info, "SetRefreshRate", activity, 2), Java::BridgeError);
    auto shots = Java::NewObject("com.brasko.androidpubcore.ScreenShotActivity");
    // The setter answers with text, the getter with a bool.
    shots.Call<std::string>("SetScreenShot", false);
    EXPECT_FALSE(shots.Call<bool>("GetScreenShotStatus"));
    // An empty kind stands for the folder itself, without a slash at the end.
    auto files = activity.Call<Java::Object>("getExternalFilesDir", "");
    EXPECT_EQ(files.Call<std::string>("getAbsolutePath"), Application::PersistentFolder());
    EXPECT_EQ(CallStatic<int>("android.provider.Settings$System", "getInt",
                              activity.Call<Java::Object>("getContentResolver"), "screen_brightness"),
              128);
}

TEST_F(DeviceClasses, ReadFilesOfTheAppPackage) {
    const char* reader = "com.brasko.assetreader.AssetReader";
    package.Write("assets/video/cat.mp4", "0123456789");
    // Paths count from the package's "assets" folder. A folder exists there too, but isn't an
    // asset.
    EXPECT_TRUE(CallStatic<bool>(reader, "IsAssetExist", "video/cat.mp4"));
    EXPECT_FALSE(CallStatic<bool>(reader, "IsAssetExist", "video"));
    EXPECT_FALSE(CallStatic<Java::Object>(reader, "CreateAsset", "none"));
    auto asset = CallStatic<Java::Object>(reader, "CreateAsset", "video/cat.mp4");
    EXPECT_EQ(asset.Call<std::int64_t>("GetLength"), 10);
    // The position moves from 0 to 4 with this read, to 8 with the seek from the end, and to 10
    // with the next read, though that one asks for 100 bytes. Reading on from there gives nothing
    // rather than an error.
    EXPECT_EQ(asset.Call<Bytes>("Read", 4).data, "0123");
    EXPECT_EQ(asset.Call<std::int64_t>("Seek", std::int64_t{-2}, 2), 8);
    EXPECT_EQ(asset.Call<Bytes>("Read", 100).data, "89");
    EXPECT_EQ(asset.Call<Bytes>("Read", 100).data, "");
    EXPECT_EQ(asset.Call<std::int64_t>("GetPos"), 10);
    asset.Call("Close");

    EXPECT_EQ(CallStatic<Bytes>(help, "LoadAssetsFile", "video/cat.mp4").data, "0123456789");
    // A path that leads out of the assets gives no value, which differs from an empty file.
    EXPECT_EQ(CallStatic<std::optional<Bytes>>(help, "LoadAssetsFile", "../secret"), std::nullopt);
    storage.Write("out/cat.mp4", "old");
    // The last argument decides about files that are already there: false keeps the old one, true
    // replaces it.
    CallStatic(help, "CopyAssets", "video", (storage / "out").string(), false);
    EXPECT_EQ(storage.Read("out/cat.mp4"), "old");
    CallStatic(help, "CopyAssets", "video", (storage / "out").string(), true);
    EXPECT_EQ(storage.Read("out/cat.mp4"), "0123456789");
}

TEST_F(DeviceClasses, CopyOutOfThePackageAndToTheClipboardWithTheTools) {
    package.Write("assets/r41.zip", "zip");
    auto tools = Java::NewObject("com.brasko.tools.Tools");
    EXPECT_TRUE(tools.Call<bool>("hasAsset", "r41.zip"));
    // An empty text means success, and anything else is an error. The folder "a" doesn't exist
    // before the call, so the copy has to create it.
    EXPECT_EQ(tools.Call<std::string>("copyAssetTo", "r41.zip", (storage / "a/r41.zip").string()), "");
    EXPECT_EQ(storage.Read("a/r41.zip"), "zip");
    EXPECT_NE(tools.Call<std::string>("copyAssetTo", "none.zip", (storage / "b").string()), "");
    // The target would need a folder where the file from the first copy lies.
    EXPECT_NE(tools.Call<std::string>("copyAssetTo", "r41.zip", (storage / "a/r41.zip/x").string()), "");
    EXPECT_TRUE(tools.Call<bool>("copyTextToClipboard", "喵"));
    EXPECT_EQ(Clipboard::Text(), "喵");
    EXPECT_EQ(tools.Call<int>("getVersionCode"), 1);
    EXPECT_THROW(tools.Call("addPhoto", "/none.png"), Java::BridgeError);
}

TEST_F(DeviceClasses, AskForPermissionsAndRememberTheAnswers) {
    // The profile says how the player answers: "refuse" can be asked again, "never" can't, and a
    // permission that isn't listed, like "other", is granted.
    Profile(R"({"permissions": {"android.permission.CAMERA": "refuse", "m": "never"}})");
    EXPECT_FALSE(CallStatic<bool>(manager, "CheckPermission", camera));
    EXPECT_THAT(Request({camera, "other", "m"}),
                ElementsAre("PermissionDenied android.permission.CAMERA", "PermissionGranted other",
                            "PermissionDeniedAndDotAsk m"));
    // Only a refusal that leaves room for another request counts here, so "m" doesn't.
    EXPECT_TRUE(CallStatic<bool>(manager, "HaveRefusedRequest", camera));
    EXPECT_FALSE(CallStatic<bool>(manager, "HaveRefusedRequest", "m"));
    EXPECT_TRUE(CallStatic<bool>(help, "HasPermission", "other"));

    // A player who has refused for good isn't asked, but can still change it in the system's settings.
    Profile(R"({"permissions": {"m": "allow"}})");
    // The remembered answer wins over the new profile, which would allow it.
    EXPECT_THAT(Request({"m"}), ElementsAre("PermissionDeniedAndDotAsk m"));
    CallStatic(manager, "AskforPermission", "title", "message", "cancel", "settings");
    // The first press leaves the message for the settings, and the second switches the permission
    // "m" there. Only then does the same request succeed.
    SystemPrompt::Press("settings");
    SystemPrompt::Press("m");
    EXPECT_THAT(Request({"m"}), ElementsAre("PermissionGranted m"));

    // At this level the camera needs no consent, so even the refusal from above no longer matters.
    Profile(R"({"systemLevel": 22})");
    EXPECT_TRUE(CallStatic<bool>(manager, "CheckPermission", camera));
}

TEST_F(DeviceClasses, PutPicturesIntoTheGallery) {
    const char* gallery = "com.brasko.nativegallery.NativeGallery";
    const std::string png = "\x89PNG...";
    // `media` is generic because the method takes the bytes themselves as well as the path of a
    // file.
    auto insert = [&](const auto& media, const char* album, const char* name) {
        return CallStatic<bool>(gallery, "insertMediaStore", Java::CurrentActivity(), media, album, name, 1);
    };
    EXPECT_TRUE(insert(Bytes{png}, "k2tq", "cat"));
    // The source is the picture saved just before. Its name is taken, so the copy becomes "cat
    // (1).png".
    EXPECT_TRUE(insert((storage / "Pictures/k2tq/cat.png").string(), "k2tq", "cat"));
    EXPECT_EQ(storage.Read("Pictures/k2tq/cat (1).png"), png);
    // This album would lie outside `Pictures`.
    EXPECT_FALSE(insert(Bytes{png}, "../..", "cat"));
    // A file that can't be read counts as no picture at all.
    EXPECT_FALSE(insert("/none.png", "k2tq", "cat"));
    EXPECT_FALSE(insert(Bytes{png}, "k2tq/cat.png", "cat")) << "nothing can be written there";
    EXPECT_FALSE(CallStatic<bool>(gallery, "IsNeedApplyPermission"));

    // Level 28 is the last one that needs the permission. The same insert fails before the request
    // and works after it, as the profile names no refusal.
    Profile(R"({"systemLevel": 28})");
    EXPECT_TRUE(CallStatic<bool>(gallery, "IsNeedApplyPermission"));
    EXPECT_FALSE(insert(Bytes{png}, "k2tq", "dog"));
    Request({"android.permission.WRITE_EXTERNAL_STORAGE"});
    EXPECT_TRUE(insert(Bytes{png}, "k2tq", "dog"));
}

TEST_F(DeviceClasses, KeepTheKeychainEncipheredAndBeyondTheAppsLife) {
    // A name that was never saved gives no value, whereas an empty text that was saved comes back
    // as an empty text further down.
    EXPECT_EQ(CallStatic<std::optional<std::string>>(keychain, "LoadUserData", "account"), std::nullopt);
    CallStatic(keychain, "SaveUserData", "account", "小猫");
    CallStatic(keychain, "SaveUserData", "empty", "");
    // The keychain lies beside this folder and not in it, so it has to survive the removal.
    std::filesystem::remove_all(storage / "Android");
    EXPECT_EQ(CallStatic<std::string>(keychain, "LoadUserData", "account"), "小猫");
    EXPECT_EQ(CallStatic<std::optional<std::string>>(keychain, "LoadUserData", "empty"), "");

    // The saved text must not be found as it is in the file, and only the owner may read or write
    // that file.
    EXPECT_EQ(storage.Read("keychain").find("小猫"), std::string::npos);
    struct stat status;
    ASSERT_EQ(stat((storage / "keychain").c_str(), &status), 0);
    EXPECT_EQ(status.st_mode & 0777, 0600u);
}

TEST_F(DeviceClasses, KeepASpareForADamagedKeychain) {
    CallStatic(keychain, "SaveUserData", "account", "kitty");
    const std::string bytes = storage.Read("keychain");
    // The first save already left a spare, which has to answer now.
    storage.Write("keychain", "damaged");
    EXPECT_EQ(CallStatic<std::string>(keychain, "LoadUserData", "account"), "kitty");
    // Saving over the damaged file must carry on from the spare's entries. With the spare gone,
    // "account" can only come from the newly written keychain.
    CallStatic(keychain, "SaveUserData", "order", "7");
    std::filesystem::remove(storage / "keychain.spare");
    EXPECT_EQ(CallStatic<std::string>(keychain, "LoadUserData", "account"), "kitty");

    storage.Write("keychain.new1-20", "half");  // A kill left it.
    storage.Write("keychain", bytes);
    // Loading is enough to clear away the leftover of a write that was cut short.
    EXPECT_EQ(CallStatic<std::string>(keychain, "LoadUserData", "account"), "kitty");
    EXPECT_FALSE(exists(storage / "keychain.new1-20"));
}

TEST_F(DeviceClasses, NoticeEachChangedBitOfAKeychain) {
    CallStatic(keychain, "SaveUserData", "account", "kitty");
    const std::string bytes = storage.Read("keychain");
    for (std::size_t i = 0; i < bytes.size(); ++i) {
        std::string damaged = bytes;
        // Flips the lowest bit of one byte, so that 'k' (0x6B) would become 'j' (0x6A). The value
        // must still be right for every position, with the spare standing in for the damaged file.
        damaged[i] = static_cast<char>(damaged[i] ^ 1);
        storage.Write("keychain", damaged);
        EXPECT_EQ(CallStatic<std::string>(keychain, "LoadUserData", "account"), "kitty") << i;
    }
}

TEST_F(DeviceClasses, BeginAnewBesideAKeychainThatCantBeRead) {
    LogCapture log;
    CallStatic(keychain, "SaveUserData", "account", "kitty");
    const std::string bytes = storage.Read("keychain");
    // With another key neither the keychain nor its spare can be read, so the account seems never
    // to have been saved.
    Settings::Set("device.keychainKey", "another key");
    EXPECT_EQ(CallStatic<std::string>(keychain, "LoadUserData", "account"), "");
    CallStatic(keychain, "SaveUserData", "account", "tom");
    EXPECT_EQ(CallStatic<std::string>(keychain, "LoadUserData", "account"), "tom");
    // The unreadable file is set aside byte for byte before the new one takes its place, so
    // nothing is lost to the save.
    EXPECT_EQ(storage.Read("keychain.damaged"), bytes);
}
