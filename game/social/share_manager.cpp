/*
 * Opens the share dialogs for the scripts and reports back what came of a share. The methods
 * prepare a picture or texts and go through Open, which has ShareMgr make the dialog, then hands
 * it the picture, the callbacks and the rest, in that order. Later the dialog's PublicShare calls
 * the free functions here, which log the outcome and pass it to Lua hooks. Marks such as a logo or
 * a code are drawn into the picture before the dialog opens.
 */
#include "game/social/share_manager.h"

#include "engine/assets/resources.h"
#include "frame/base/utility.h"
#include "game/social/share_mgr.h"
#include "game/social/share_overlay.h"
#include "kit/social/share/share.h"
#include "presentation/language/language_mgr.h"
#include "script/lua_client.h"

using BKPublic::Share::ShareType;
using DAvevorizi::Log;
using DAvevorizi::Utility;

namespace {

// The first names a template, the second the kind of dialog that ShareDlg tells apart by name; the
// two merely have the same value.
constexpr auto usualTemplate = "ShareDlg", pictureDialog = "ShareDlg";

void TellScripts(const char* hook, const auto&... news) {
    if (LuaClient::GetMainState()) LuaClient::CallHook(hook, news...);
}

void SystemShareCallback(int code, const std::string& message, ShareType type) {
    Log::Info(message);
    TellScripts("Host2UITool.CheckShare", code, message, static_cast<int>(type));
}
// success is also true when the player cancelled, so the scripts need canceled to tell the two
// apart.
void AppOpenCallback(bool success, ShareType type, bool canceled) {
    Log::Info("ShareMnager   AppOpenCallback---->>" + std::string(success ? "true" : "false") +
              ",ShareType=" + PublicShare::NameOf(type));
    TellScripts("Host2UITool.CheckFaceBookShare", success, static_cast<int>(type), canceled);
}
void CopySuccessCallback(const std::string& text) {
    Log::Info("ShareMnager   CopySuccessCallback---->>" + text);
    TellScripts("Host2UITool.CheckPromotionCodeCopy", text);
}

Engine::Ref<Engine::Texture> BuiltIn(const std::string& name) {
    return Engine::Resources::Load<Engine::Texture>(name);
}

// Its own, to be changed; it goes with the dialog.
Engine::Ref<Engine::Texture> CopyOf(const Engine::Ref<Engine::Texture>& picture) {
    auto copy = Utility::Texture2Texture2D(picture);
    copy->LiveWhileHeld();
    return copy;
}

}  // namespace

void ShareManager::Open(const char* dialogName, Text templateName, const Texture& picture,
                        const Engine::Delegate<void(ShareDlg&)>& fill) {
    // The lambda refers to the arguments and so must run before ShowShareDlg returns.
    ShareMgr::ShowShareDlg(dialogName, templateName, [&](Engine::SceneObject& object) {
        auto& dialog = object.Need<ShareDlg>("");
        // With no picture the list is empty, and SetTexture adds just the scripts' default one, if
        // there is any.
        dialog.SetTexture(picture ? std::vector{picture} : std::vector<Texture>());
        dialog.SetSystemShareCB(&SystemShareCallback);
        dialog.SetAppOpenCB(&AppOpenCallback);
        fill(dialog);
    });
}

void ShareManager::ShowShareDlgByButtonForLine(OptionalText sUrl, OptionalText sTitle,
                                               OptionalText sUrlDesc) {
    Open("ShareDlgForLine", usualTemplate, nullptr, [&](ShareDlg& dialog) {
        if (sUrl) dialog.SetUrl(*sUrl);
        if (sTitle) dialog.SetTitle(*sTitle);
        if (sUrlDesc) dialog.SetUrlDesc(*sUrlDesc);
    });
}

void ShareManager::ShowShareDlgByButtonForLineAndPush(Text sUrl, Text pushNum, Text sTitle, Text sUrlDesc) {
    Open("ShareDlgForLineAndPush", usualTemplate, nullptr, [&](ShareDlg& dialog) {
        dialog.SetPushString(pushNum);
        dialog.SetUrl(sUrl);
        // This may follow SetPushString, whose button handler looks for the callback only at the
        // click.
        dialog.SetPushSuccessCallBack(&CopySuccessCallback);
        dialog.SetTitle(sTitle);
        dialog.SetUrlDesc(sUrlDesc);
    });
}

void ShareManager::SetShareVideo(OptionalText sVideoPath) {
    Open("ShareVideo", usualTemplate, BuiltIn("Share/share_test"), [&](ShareDlg& dialog) {
        // Without a path the dialog stays on the picture view with the built-in picture.
        if (sVideoPath) dialog.SetVideoPath(*sVideoPath);
    });
}

void ShareManager::SetShareTextureAndOpenShareDlg(Text templateName, const Texture& picture) {
    Open(pictureDialog, templateName, CopyOf(picture));
}

void ShareManager::SetShareTextureAndOpenShareDlgAddLogo(Text templateName, float fSize,
                                                         const Texture& picture) {
    // The marks go into a copy, so the caller's picture stays as it was.
    auto marked = CopyOf(picture);
    ShareOverlay::AddLogo(fSize, *marked, *DAvevorizi::LanguageMgr::GetTexture("637033120130496059"));
    Open(pictureDialog, templateName, marked);
}

void ShareManager::SetShareTextureAndOpenShareDlgAddLogoAndErweima(Text templateName, float fSize,
                                                                   float eSize, int offsetX, int offsetY,
                                                                   const Texture& picture,
                                                                   const Texture& qrCode,
                                                                   const Texture& erweimaCode) {
    auto marked = CopyOf(picture);
    ShareOverlay::AddLogoAndErweima(fSize, eSize, offsetX, offsetY, *marked, *qrCode, *erweimaCode);
    Open(pictureDialog, templateName, marked);
}

void ShareManager::ShowShareDlgByScreenShot() {
    // The dialog opens only in the second callback, once the screen's picture is there. The marks
    // are drawn straight into that picture, without a copy.
    StartRoutine(BKPublic::Share::Share::Screenshot(
        [] {},
        [](const Texture& screen) {
            auto icon = BuiltIn("Share/icon"), code = BuiltIn("Share/qr_test");
            // The sizes decide the places: on a screen of 1920 by 1080, an icon 100 high goes to y
            // = 1080 - 100 - 50 = 930, and a code 200 wide to x = 1920 - 200 - 30 = 1690.
            ShareOverlay::CopyInto(*screen, *icon, 50, screen->Height() - icon->Height() - 50);
            ShareOverlay::CopyInto(*screen, *code, screen->Width() - code->Width() - 30, 30);
            Open(pictureDialog, usualTemplate, screen);
        }));
}
