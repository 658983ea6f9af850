/*
 * Turns the link texts of an agreement into calls that open a page, and logs whatever comes in
 * before it is told apart.
 */
#include "kit/account_dialogs/agreement/links.h"

#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"
#include "kit/social/bk_game_board.h"

namespace BKPublic::DaDed::Vessel::UI {

bool OpenLink(const std::string& link) {
    QuillonLogger.Info(link);
    // Only the prefix is cut off: "url:abc" opens "abc".
    if (link == "terms")
        Utilities::OpenServerPermissionCN();
    else if (link == "privacy")
        Utilities::OpenPrivacyCN();
    else if (link.starts_with("url:"))
        BKGameBoard::OpenBKGameBoardByBrowser(link.substr(4), false);
    else
        return false;
    return true;
}

}  // namespace BKPublic::DaDed::Vessel::UI
