/*
 * Takes pictures of the screen and leads the player through sharing. A share to a named app runs
 * in steps: permission for the album, packing and saving the picture, text to the clipboard, then
 * a dialog whose button opens the app. Permission and packing may answer later, so the lambdas
 * copy what they need. The IShare object supplies texts, may show its own boxes in place of the
 * default ones, and hears the results.
 */
#include "kit/social/share/share.h"

#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "engine/base/worker.h"
#include "engine/device/application.h"
#include "engine/device/system_prompt.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/screen_picture.h"
#include "engine/scene/scene_object.h"
#include "kit/foundation/device/native_album.h"
#include "kit/foundation/device/permission.h"
#include "kit/foundation/misc.h"
#include "kit/social/share/native_clipboard.h"
#include "kit/social/share/native_share.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::Share {
namespace {

constexpr auto album = "k2tq", albumPicture = "screenshot.png";

std::string Translated(const std::string& key) { return XB::International::Misc::GetPubLan(key); }

NativeShare::ShareResultCallback ResultOf(const std::shared_ptr<IShare>& share) {
    return {share, &IShare::SystemShareCallback};
}

}  // namespace

Engine::Routine Share::Screenshot(Action before, Taken after) {
    before();
    co_await Engine::EndOfFrame();
    Engine::ScreenPicture::TakeLater(std::move(after));
}

Engine::Routine Share::ScreenshotAndSave(std::string fileName, Action before, Saved after) {
    if (!fileName.ends_with(".png")) fileName += ".png";
    auto file = Engine::PathInside(Engine::Application::PersistentFolder(), fileName);
    // Refused before anything runs: ../shot would leave the folder, so neither callback is called.
    if (!file) throw Engine::ArgumentError("no picture can be called " + fileName);
    // Runs on a worker thread. It is mutable because it empties the path on failure and moves the
    // callback out.
    auto save = [after, path = *file](Engine::Picture picture) mutable {
        try {
            Engine::ReplaceFile(path, Engine::PngOf(std::move(picture)));
        } catch (const std::exception& error) {
            Engine::Log::Exception(error);
            path.clear();
        }
        // The callback belongs to the main thread, and an empty path tells it that writing failed.
        Engine::MainThread::Post([after = std::move(after), path] { after(path); });
    };
    co_await Screenshot(std::move(before), [=](const Engine::Ref<Engine::Texture>& screen) {
        // The texture is turned into a plain picture here, on the calling thread, so the worker
        // gets no texture to touch.
        Engine::Worker::Run(
            [save, picture = Engine::PictureOf(*screen)]() mutable { save(std::move(picture)); });
    });
}

void Share::ShareQL(With /*share*/, Picture /*picture*/, Text /*text*/) {
    UI::TipsManager::Instance()->ShowPrompt("霁川分享暂未实现", Engine::SceneObject::Find("Canvas"), {});
}

bool Share::SaveImage(Picture picture, Text albumName, Text imageName) {
    return Album::NativeAlbum::Instance()->SaveImageToAlbum(picture, albumName, imageName, "");
}

void Share::NativeShareLink(With share, Text title, Text link) {
    NativeShare::ShareLink(title, link, ResultOf(share));
}
void Share::NativeSharePhoto(With share, Text title, Picture picture) {
    NativeShare::SharePhoto(title, picture, ResultOf(share));
}
void Share::NativeShareVideo(With share, Text videoPath, int platform) {
    NativeShare::ShareVideo(videoPath, platform, ResultOf(share));
}

void Share::WithAlbum(With share, const Action& goOn) {
    // With permission already given this runs at once, before WithAlbum returns.
    if (Album::NativeAlbum::Instance()->CheckPermission()) return goOn();
    // Copies share and goOn, since the references may be gone when the player answers.
    Permission::Permission::Instance()->RequestPermission(Permission::PhotosPermission(), [=](bool granted) {
        granted ? goOn() : ShowNoPermissionTips(*share);
    });
}

void Share::StartShare(NativeOpenApp::App app, With share, Picture picture, Text text) {
    WithAlbum(share, [=] { SaveAndShowSuccessTips(app, share, picture, text); });
}

void Share::ShowNoPermissionTips(IShare& share) {
    if (share.ShowCustomNoPermissionBox([] {})) return;
    Engine::SystemPrompt::Show(
        {share.NoPermissionTitle(), share.NoPermissionMessage(), {{Translated("确定"), nullptr}}});
}

void Share::SaveAndShowSuccessTips(NativeOpenApp::App app, With share, Picture picture, Text text) {
    auto goOn = [=, info = NativeOpenApp::GetAppInfo(app)](bool saved) {
        // Without the picture in the album the player isn't sent on: the clipboard stays as it was
        // and no dialog comes.
        if (!saved) return share->OpenAppCallback(false, info.appname);
        NativeClipboard::SetTextToClipboard(text);
        auto open = [=] { NativeOpenApp::AndroidOpenApp(info, {share, &IShare::OpenAppCallback}); };
        // The share's own box gets the opening step to run itself. False brings the default
        // dialog, which does the same.
        if (!share->ShowCustomShareBox(open, [] {})) ShowTipsDlg(info, share);
    };
    if (!picture) return goOn(true);  // Only the text is shared.
    Engine::PackPng(*picture, [=](const std::string& png) {
        goOn(Album::NativeAlbum::Instance()->SaveImageToAlbum(png, album, albumPicture, ""));
    });
}

// Canceling has no action, so the share hears nothing then. OpenAppCallback comes only after the
// other button.
void Share::ShowTipsDlg(const NativeOpenApp::AppInfo& app, With share) {
    Engine::SystemPrompt::Show({share->ShareTitle(),
                                share->ShareMessage(app.appname),
                                {{Translated("取消"), nullptr},
                                 {Translated("分享"), [=] {
                                      NativeOpenApp::AndroidOpenApp(app, {share, &IShare::OpenAppCallback});
                                  }}}});
}

}  // namespace BKPublic::Share
