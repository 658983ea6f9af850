/*
 * Runs the share dialog: the buttons inside report their names to one handler, which picks the
 * link, picture or film branch by the name of the dialog's own object. The branch then chooses the
 * way out by the button's name and passes on the dialog's single PublicShare, through which the
 * outcome comes back. The link, picture and film path are read at the click, so they must be set
 * by then. Names that match nothing are ignored.
 */
#include "game/social/share_dlg.h"

#include <algorithm>

#include "engine/ui/button.h"
#include "engine/ui/raw_image.h"
#include "engine/ui/scroll_rect.h"
#include "frame/base/log.h"
#include "game/social/facebook_api.h"
#include "game/social/share_agent.h"
#include "game/social/share_mgr.h"
#include "script/lua_client.h"

using BKPublic::Share::Share;
using BKPublic::Share::ShareType;

namespace {

constexpr auto linkWithCode = "ShareDlgForLineAndPush";

// The player chooses the app in the phone's own sheet.
bool OpensShareSheet(const std::string& button) {
    constexpr std::string_view all[] = {"ButtonWechat", "ButtonQQ", "ButtonWeibo", "ButtonSystem"};
    return std::ranges::count(all, button) > 0;
}

Engine::Ref<Engine::Texture> AskForPicture(const char* hook) {
    return LuaClient::CallHook<Engine::Ref<Engine::Texture>>(hook).value_or(nullptr);
}

}  // namespace

void ShareDlg::OnStart() {
    // Hidden buttons are included because the promotion and film panels may be shown later, and
    // this loop isn't repeated.
    for (const auto& button : Owner().GetAllInside<Engine::Button>(Engine::Inactive::Include))
        button->onClick.Add([dialog = Engine::Ref(*this), name = button->Owner().Name()] {
            // The handler holds a Ref and tests it, so a click after the dialog is gone does
            // nothing.
            if (dialog) dialog->OnButtonClick(name);
        });
    if (Owner().Name() == linkWithCode) Push->SetActive(true);
    sLinkShareTexture = AskForPicture("Host2UITool.GetShareTexture");
}

void ShareDlg::OnButtonClick(Text button) {
    const std::string& kind = Owner().Name();
    if (button == "ButtonClose")
        ShareMgr::DestroyShareDlg();
    else if (kind == "ShareDlgForLine" || kind == linkWithCode)
        ShareLinkWith(button);
    else if (kind == "ShareDlg")
        SharePictureWith(button);
    else if (kind == "ShareVideo")
        ShareVideoWith(button);
}

void ShareDlg::ShareLinkWith(Text button) {
    // sUrl and sUrlDesc are joined without a separator, so a space between them has to come with
    // one of the two.
    if (OpensShareSheet(button))
        ShareAgent::SystemShareLink(shareInterface, sTitle, sUrl + sUrlDesc, ShareType::Link);
    else if (button == "ButtonQL")
        Share::ShareQL(shareInterface, nullptr, "");
    else if (button == "ButtonFacebook")
        DAvevorizi::FacebookAPI::ShareFacebook(shareInterface, sUrl, "", "", "");
}

void ShareDlg::SharePictureWith(Text button) {
    if (OpensShareSheet(button))
        ShareAgent::SystemSharePhoto(shareInterface, GetShareText(), sCurrentTexture, ShareType::Photo);
    else if (button == "ButtonQL")
        Share::ShareQL(shareInterface, sCurrentTexture, "");
    else if (button == "ButtonFacebook")
        ShareAgent::SharePhotoToFacebook(shareInterface, sCurrentTexture);
}

void ShareDlg::ShareVideoWith(Text button) {
    // The keys must match the button names in the template: "ButtonShareVideoQQ" sends 3, and a
    // name not listed sends nothing.
    static const std::map<std::string, int> platforms{{"ButtonShareVideo", 1},
                                                      {"ButtonShareVideoWechat", 2},
                                                      {"ButtonShareVideoQQ", 3},
                                                      {"ButtonShareVideoQQZone", 4},
                                                      {"ButtonShareVideoWeibo", 5}};
    if (auto found = platforms.find(button); found != platforms.end())
        ShareAgent::ShareSystemVideo(shareInterface, sVideoPath, found->second, ShareType::Video);
}

void ShareDlg::SetTexture(const std::vector<Picture>& pictures) {
    for (const Picture& picture : pictures) AddPicture(picture);
    if (auto own = AskForPicture("Host2UITool.GetDefaultSharePicture")) AddPicture(own);
}

// As large as the view, whatever the picture's shape.
void ShareDlg::AddPicture(const Picture& picture) {
    auto& content = scrollView->Need<Engine::ScrollRect>("").Content()->Owner();
    const auto view = scrollView->Need<Engine::LayoutRect>("").Area();
    auto& item = Engine::SceneObject::Create("ShareImage", &content);
    item.Add<Engine::LayoutRect>().SetSize({view.width, view.height});
    item.Add<ShareImage>().ShareTexture = picture;

    const Engine::Vector2 size{static_cast<float>(picture->Width()), static_cast<float>(picture->Height())};
    auto& shown = Engine::SceneObject::Create("Picture", &item);
    // The smaller ratio keeps the whole picture in view: 800 by 400 in a view of 400 by 300 gives
    // min(0.5, 0.75), so it is shown at 400 by 200.
    shown.Add<Engine::LayoutRect>().SetSize(size * std::min(view.width / size.x, view.height / size.y));
    shown.Add<Engine::RawImage>().SetTexture(picture);
    // The scripts' own picture is added last, so it is shared only when the list was empty.
    if (!sCurrentTexture) sCurrentTexture = picture;
}

void ShareDlg::SetVideoPath(Text path) {
    for (const Object& part : {ShareQQ, ShareWeichat, ShareWeibo, ShareSystem, ShareFacebook, scrollView})
        part->SetActive(false);
    oVideoPanel->SetActive(true);
    sVideoPath = path;
}

void ShareDlg::SetPushString(Text code) {
    Push->Need<Engine::Label>("PushNumberText").SetText(code);
    // The handler keeps copies of the code and of the share pointer. A copy callback set later is
    // still found, as it is looked up at the click. Each call adds another handler, so call this
    // once per dialog.
    Push->Need<Engine::Button>("CopyButton").onClick.Add([code, share = shareInterface] {
        DAvevorizi::Log::Warning("使用剪切板复制接口");
        share->CopyInformationToClipboard(code);
    });
}
