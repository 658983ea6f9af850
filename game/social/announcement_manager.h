#pragma once

#include <string>

#include "engine/base/json.h"
#include "kit/social/announcements/notice.h"

// Brings the studio's notices to the scripts, which show them. They get each as a list: level, servers,
// platform, picture, summary, content, title, start and end. The end of a maintenance is a text, empty while
// nobody knows it.
class AnnouncementManager {
public:
    static void GetNoticeFromWeb();                        // In the player's language.
    static void GetLangugeNotice(const std::string& lan);  // In another one, by its code in the game.

    using Notices = std::vector<BKPublic::Notices::Notice>;
    static void OnReceiveNormalNotice(bool isSuccess, const Notices& notices);  // Maintenance.
    static void OnReceiveQueueNotice(bool isSuccess, const Notices& notices);
    static void OnReceiveUpdateNotice(bool isSuccess, const Notices& notices);
    static void OnGetUpdateNotice();  // Opens the scripts' screen.
};
