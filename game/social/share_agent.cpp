/*
 * Notes the kind of a share in its PublicShare and then starts it through the kit, so that a
 * callback already finds the right kind. The app shares also clear the old reason, while the
 * system shares set the kind alone. A film for Facebook takes another way: it is copied out of the
 * app package first, and FacebookAPI sets its kind when the answer comes.
 */
#include "game/social/share_agent.h"

#include <algorithm>

#include "engine/device/application.h"
#include "frame/base/log.h"
#include "game/social/facebook_api.h"
#include "kit/foundation/files/file_system_manager.h"

using BKPublic::Share::Share;

// One PublicShare can serve its dialog for several shares; a "Cancelled" left from the last one
// would make a new failure look like a cancellation.
void ShareAgent::SetShareTypeAndReason(PublicShare& share, ShareType type) {
    share.SetShareType(type);
    share.SetReason("");
}

void ShareAgent::ShareWechat(With share, Picture picture, Text text, ShareType type) {
    SetShareTypeAndReason(*share, type);
    Share::ShareWechat(share, picture, text);
}
void ShareAgent::ShareQQ(With share, Picture picture, Text text, ShareType type) {
    SetShareTypeAndReason(*share, type);
    Share::ShareQQ(share, picture, text);
}
void ShareAgent::ShareWeibo(With share, Picture picture, Text text, ShareType type) {
    SetShareTypeAndReason(*share, type);
    Share::ShareWeibo(share, picture, text);
}
void ShareAgent::ShareFacebook(With share, Picture picture, Text text, ShareType type) {
    SetShareTypeAndReason(*share, type);
    Share::ShareFacebook(share, picture, text);
}

void ShareAgent::SystemShareLink(With share, Text title, Text text, ShareType type) {
    share->SetShareType(type);
    Share::NativeShareLink(share, title, text);
}
void ShareAgent::SystemSharePhoto(With share, Text title, Picture picture, ShareType type) {
    share->SetShareType(type);
    Share::NativeSharePhoto(share, title, picture);
}
void ShareAgent::ShareSystemVideo(With share, Text videoPath, int platform, ShareType type) {
    share->SetShareType(type);
    Share::NativeShareVideo(share, videoPath, platform);
}

void ShareAgent::ShareVideoToFacebook(With share, Text videoPath) {
    if (videoPath.empty()) throw Engine::ArgumentError("Parameter 'videoPath' is null!");
    // Exactly one dot is allowed: "video_cg_15s.mp4" passes, while "film" and "film.part.mp4" are
    // logged and not shared.
    if (std::ranges::count(videoPath, '.') != 1)
        return DAvevorizi::Log::Info("[FB] 分享视频无效,路径必须带后缀,如：video_cg_15s.mp4");
    Share::WithAlbum(share, [=] {
        auto film = BKPublic::Files()->ReadAllBytes(videoPath, BKPublic::ReadMode::OnlyStreamingAssetsPath);
        BKPublic::Files()->WriteAllBytes(videoPath, film.value());
        // FacebookAPI refuses a bare file name, so the film is passed on by its full path in the
        // persistent folder.
        const std::string file = Engine::Application::PersistentFolder() / videoPath;
        DAvevorizi::Log::Info("[FB] 开始分享视频,视频路径为:" + file);
        DAvevorizi::FacebookAPI::ShareVideo(share, file, {share, &PublicShare::OpenAppCallback});
    });
}
