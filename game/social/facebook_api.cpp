/*
 * Sends links, photos, films and friend invitations to SocialNetwork. Each share first builds its
 * result handler, then checks the address, sets the dialog mode and only then starts. When the
 * network answers, the handler stores the kind and the reason in the PublicShare before it calls
 * back, because PublicShare::OpenAppCallback reads both.
 */
#include "game/social/facebook_api.h"

#include "frame/base/log.h"

namespace DAvevorizi {
namespace {

using BKPublic::Share::NativeOpenApp;
using BKPublic::Share::ShareType;

std::string AbsoluteAddress(const std::string& told) {
    if (told.starts_with('/')) return "file://" + told;
    auto scheme = told.find("://");
    if (scheme == 0 || scheme == std::string::npos || scheme + 3 == told.size())
        throw Engine::ArgumentError("this is no absolute address: " + told);
    return told;
}

// `what` is the Chinese word for it in the log.
SocialNetwork::Answered ResultFor(const std::shared_ptr<PublicShare>& share, ShareType type,
                                  const std::string& what, const NativeOpenApp::OpenAppCallback& callback) {
    if (!share) throw Engine::NullReferenceError();
    // The copies held here keep the share alive until the answer comes, even if its dialog is gone
    // by then.
    return [=](const SocialNetwork::Result& result) {
        if (!callback) return;
        // A cancelled share gets the exact text that OpenAppCallback compares with, whatever error
        // came along.
        const std::string reason = result.cancelled ? PublicShare::cancelled : result.error;
        Log::Info("[FB] 分享" + what + (reason.empty() ? "成功" : "失败：" + reason));
        share->SetShareType(type);
        share->SetReason(reason);
        callback(reason.empty(), NativeOpenApp::GetAppInfo(NativeOpenApp::App::Facebook).appname);
    };
}

void ChooseDialog() { SocialNetwork::SetShareDialogMode(SocialNetwork::ShareDialogMode::Automatic); }

}  // namespace

void FacebookAPI::RequestFriends() {
    if (!SocialNetwork::IsInitialized()) return Log::Error("[FB] 未初始化");
    SocialNetwork::AppRequest("Come play this level with me", [](const SocialNetwork::Result& result) {
        if (!result.error.empty()) Log::Error("[FB] 邀请好友出错：" + result.error);
    });
}

void FacebookAPI::ShareFacebook(With share, Text link, Text contentTitle, Text contentDesc,
                                Text /*pictureLink*/) {
    auto result = ResultFor(share, ShareType::Link, "链接", {share, &PublicShare::OpenAppCallback});
    const std::string address = AbsoluteAddress(link);
    ChooseDialog();
    SocialNetwork::ShareLink(address, contentTitle, contentDesc, result);
}

void FacebookAPI::SharePhoto(With share, Text absolutePath) {
    auto result = ResultFor(share, ShareType::Photo, "图片", {share, &PublicShare::OpenAppCallback});
    const std::string address = AbsoluteAddress(absolutePath);
    ChooseDialog();
    SocialNetwork::SharePhoto(address, result);
}

void FacebookAPI::ShareVideo(With share, Text absolutePath, const NativeOpenApp::OpenAppCallback& callback) {
    auto result = ResultFor(share, ShareType::Video, "视频", callback);
    const std::string address = AbsoluteAddress(absolutePath);
    ChooseDialog();
    SocialNetwork::ShareVideo("视频标题", "视频内容", address, result);
}

}  // namespace DAvevorizi
