#pragma once

#include <memory>

#include "engine/draw/texture.h"
#include "engine/scene/routine.h"
#include "kit/social/share/i_share.h"
#include "kit/social/share/native_open_app.h"

namespace BKPublic::Share {

// Brings a picture, a link or a film to other people.
class Share {
public:
    using Action = Engine::Delegate<void()>;
    using Picture = const Engine::Ref<Engine::Texture>&;
    using With = const std::shared_ptr<IShare>&;
    using Text = const std::string&;

    // Pictures of the screen hold up no frame, so they come some frames later. `before` may tidy it up.
    using Taken = Engine::Delegate<void(Engine::Ref<Engine::Texture>)>;
    static Engine::Routine Screenshot(Action before, Taken after);
    // Into a PNG file among the app's own. It tells the path, or an empty one when it couldn't be written.
    using Saved = Engine::Delegate<void(std::string path)>;
    static Engine::Routine ScreenshotAndSave(std::string fileName, Action before, Saved after);

    // The picture goes into the phone's album and the text to the clipboard, and the player takes both to the
    // app.
    static void ShareWechat(With share, Picture picture, Text text) {
        StartShare(NativeOpenApp::App::Wechat, share, picture, text);
    }
    static void ShareQQ(With share, Picture picture, Text text) {
        StartShare(NativeOpenApp::App::QQ, share, picture, text);
    }
    static void ShareWeibo(With share, Picture picture, Text text) {
        StartShare(NativeOpenApp::App::Weibo, share, picture, text);
    }
    static void ShareFacebook(With share, Picture picture, Text text) {
        StartShare(NativeOpenApp::App::Facebook, share, picture, text);
    }
    static void ShareQL(With share, Picture picture, Text text);  // Isn't possible yet, and says so.
    static bool SaveImage(Picture picture, Text albumName, Text imageName);
    // Goes on once the game may write the album. After a refusal the player reads why nothing happens.
    static void WithAlbum(With share, const Action& goOn);

    // With the phone's own share sheet, which tells the share what came of it.
    static void NativeShareLink(With share, Text title, Text link);
    static void NativeSharePhoto(With share, Text title, Picture picture);
    static void NativeShareVideo(With share, Text videoPath, int platform);

private:
    static void StartShare(NativeOpenApp::App app, With share, Picture picture, Text text);
    static void ShowNoPermissionTips(IShare& share);
    static void SaveAndShowSuccessTips(NativeOpenApp::App app, With share, Picture picture, Text text);
    static void ShowTipsDlg(const NativeOpenApp::AppInfo& app, With share);
};

}  // namespace BKPublic::Share
