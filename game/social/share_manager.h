#pragma once

#include "frame/base/mono_singleton.h"
#include "game/social/share_dlg.h"

// The scripts' way to the share dialog. What comes of a share reaches them through `Host2UITool`.
class ShareManager : public DAvevorizi::MonoSingleton<ShareManager> {
public:
    using Text = const std::string&;
    using OptionalText = const std::optional<std::string>&;
    using Texture = Engine::Ref<Engine::Texture>;

    // A text that is missing leaves the dialog's own.
    void ShowShareDlgByButtonForLine(OptionalText sUrl, OptionalText sTitle, OptionalText sUrlDesc);
    void ShowShareDlgByButtonForLineAndPush(Text sUrl, Text pushNum, Text sTitle, Text sUrlDesc);
    void SetShareVideo(OptionalText sVideoPath);

    // A picture as it is, with the game's logo, or with two marks of the scripts.
    void SetShareTextureAndOpenShareDlg(Text templateName, const Texture& picture);
    void SetShareTextureAndOpenShareDlgAddLogo(Text templateName, float fSize, const Texture& picture);
    void SetShareTextureAndOpenShareDlgAddLogoAndErweima(Text templateName, float fSize, float eSize,
                                                         int offsetX, int offsetY, const Texture& picture,
                                                         const Texture& qrCode, const Texture& erweimaCode);
    void ShowShareDlgByScreenShot();  // The screen with the game's own marks.

private:
    static void Open(
        const char* dialogName, Text templateName, const Texture& picture,
        const Engine::Delegate<void(ShareDlg&)>& fill = [](ShareDlg&) {});
};
