/*
 * Static entry points that start a share and keep no state themselves. Those that take a kind
 * store it in the given PublicShare first; of the two without one, the photo method does nothing
 * and the film method leaves the kind to FacebookAPI.
 */
#pragma once

#include "game/social/public_share.h"
#include "kit/social/share/share.h"

// Begins shares for the game, each with its kind.
class ShareAgent {
public:
    using With = const std::shared_ptr<PublicShare>&;
    using Picture = BKPublic::Share::Share::Picture;
    using ShareType = BKPublic::Share::ShareType;
    using Text = const std::string&;

    // In the methods that take a kind the share must not be null, since the kind is set through
    // it.
    static void ShareWechat(With share, Picture picture, Text text, ShareType type);
    static void ShareQQ(With share, Picture picture, Text text, ShareType type);
    static void ShareWeibo(With share, Picture picture, Text text, ShareType type);
    static void ShareFacebook(With share, Picture picture, Text text, ShareType type);

    static void SystemShareLink(With share, Text title, Text text, ShareType type);
    static void SystemSharePhoto(With share, Text title, Picture picture, ShareType type);
    // ShareDlg passes 1 to 5 as the platform, by the button pressed.
    static void ShareSystemVideo(With share, Text videoPath, int platform, ShareType type);

    static void SharePhotoToFacebook(With /*share*/, Picture /*picture*/) {}  // Isn't offered.
    static void ShareVideoToFacebook(With share, Text videoPath);             // A film of the app package.

private:
    static void SetShareTypeAndReason(PublicShare& share, ShareType type);
};
