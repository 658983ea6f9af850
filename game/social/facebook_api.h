#pragma once

#include "game/social/public_share.h"
#include "kit/social/share/native_open_app.h"
#include "native/social/social_network.h"

namespace DAvevorizi {

// Shares in the social network and invitations to friends there. A share ends like one with another app.
class FacebookAPI {
public:
    using With = const std::shared_ptr<PublicShare>&;
    using Text = const std::string&;

    static void InitFB() {}  // FacebookHelper does it.
    static void RequestFriends();

    // Addresses are absolute ones. A photo and a film may also be a file, by its absolute path.
    static void ShareFacebook(With share, Text link, Text contentTitle, Text contentDesc, Text pictureLink);
    static void SharePhoto(With share, Text absolutePath);
    static void ShareVideo(With share, Text absolutePath,
                           const BKPublic::Share::NativeOpenApp::OpenAppCallback& callback);
    static void SetShareDialogMode(int mode) {
        SocialNetwork::SetShareDialogMode(static_cast<SocialNetwork::ShareDialogMode>(mode));
    }
};

}  // namespace DAvevorizi
