#pragma once

#include "engine/ui/label.h"
#include "game/social/public_share.h"

// The share dialog of a template that the scripts make. The name of its object tells what it shares:
// "ShareDlgForLine" a link, "ShareDlgForLineAndPush" one with the player's promotion code, "ShareDlg" a
// picture and "ShareVideo" a film. The names of its buttons tell with what.
class ShareDlg : public Engine::Component {
public:
    using Object = Engine::Ref<Engine::SceneObject>;
    using Picture = Engine::Ref<Engine::Texture>;
    using Text = const std::string&;

    void SetShareTittleText(Text text) { shareTitle->SetText(text); }
    void SetShareInformationText(Text text) { shareInfomation->SetText(text); }

    // The pictures to look at, and the scripts' own one after them. The first one is shared.
    void SetTexture(const std::vector<Picture>& pictures);
    const Picture& GetShareTexture() const { return sCurrentTexture; }
    const Picture& GetLinkShareTexutre() const { return sLinkShareTexture; }
    std::string GetShareText() const { return textShare->Text(); }

    // The address and its description are shared in one text.
    const std::string& GetTitle() const { return sTitle; }
    void SetTitle(Text title) { sTitle = title; }
    const std::string& GetUrl() const { return sUrl; }
    void SetUrl(Text url) { sUrl = url; }
    const std::string& GetUrlDesc() const { return sUrlDesc; }
    void SetUrlDesc(Text description) { sUrlDesc = description; }

    const std::string& GetVideoPath() const { return sVideoPath; }
    void SetVideoPath(Text path);   // Shows the film in place of the pictures.
    void SetPushString(Text code);  // The player's promotion code, with a button that copies it.

    void SetSystemShareCB(const PublicShare::SystemShareCB& told) { shareInterface->SetSystemShareCB(told); }
    void SetAppOpenCB(const PublicShare::AppOpenCB& told) { shareInterface->SetAppOpenCB(told); }
    void SetPushSuccessCallBack(const PublicShare::CopySuccessCB& told) {
        shareInterface->SetCopySuccesCB(told);
    }

    void Fields(auto& io) {
        io("scrollView", scrollView);
        io("localTexture", localTexture);
        io("textShare", textShare);
        io("shareTitle", shareTitle);
        io("shareInfomation", shareInfomation);
        io("oVideoPanel", oVideoPanel);
        io("ShareSystem", ShareSystem);
        io("ShareFacebook", ShareFacebook);
        io("ShareQQ", ShareQQ);
        io("ShareWeichat", ShareWeichat);
        io("ShareWeibo", ShareWeibo);
        io("Push", Push);
    }
    void OnStart() override;

private:
    void OnButtonClick(Text button);
    void ShareLinkWith(Text button);
    void SharePictureWith(Text button);
    void ShareVideoWith(Text button);
    void AddPicture(const Picture& picture);

    Object scrollView, oVideoPanel, ShareSystem, ShareFacebook, ShareQQ, ShareWeichat, ShareWeibo, Push;
    Picture localTexture, sCurrentTexture, sLinkShareTexture;
    Engine::Ref<Engine::Label> textShare, shareTitle, shareInfomation;
    std::string sVideoPath, sUrl, sTitle, sUrlDesc;
    std::shared_ptr<PublicShare> shareInterface = std::make_shared<PublicShare>();
};

// One of the dialog's pictures.
class ShareImage : public Engine::Component {
public:
    Engine::Ref<Engine::Texture> ShareTexture;
    void Fields(auto& io) { io("ShareTexture", ShareTexture); }
};
