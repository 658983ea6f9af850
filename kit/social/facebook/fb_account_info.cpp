/*
 * Renders the account and role records as labelled text through one shared formatter, and sets or
 * clears the account in FBAccessAuth::Current.
 */
#include "kit/social/facebook/fb_account_info.h"

#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::FbSdk {

using DaDed::Vessel::Utilities;

std::string FBAccountInfo::ToString() const {
    // An empty field keeps its label: with only UserId "7" set, the text still has lines for
    // UserName and UserPictureUrl.
    return Utilities::FormatToString(
        "", "FBAccountInfo",
        {{"UserId", UserId}, {"UserName", UserName}, {"UserPictureUrl", UserPictureUrl}});
}

// No value and an empty string both leave Current empty, so a Current that is set holds a
// non-empty account.
void FBAccessAuth::SetAccount(const std::optional<std::string>& account) {
    Current.reset();
    if (account && !account->empty()) Current = {*account};
    // Current is set only when account has a value, which makes the dereference valid here.
    DaDed::Vessel::QuillonLogger.Info("FB auth account: " + (Current ? *account : "null"));
}

std::string RoleInfo::ToString() const {
    return Utilities::FormatToString("", "RoleInfo",
                                     {{"OpenId", OpenId()},
                                      {"NumberId", std::to_string(NumberId())},
                                      {"AreaId", std::to_string(AreaId())},
                                      {"ServerId", std::to_string(ServerId())},
                                      {"PlayerId", std::to_string(PlayerId())},
                                      {"PlayerName", PlayerName()},
                                      {"CreateTime", std::to_string(CreateTime())},
                                      {"State", std::to_string(State())},
                                      {"FBUserId", FBUserId()},
                                      {"FBUserName", fbUserName},
                                      {"FBUserPictureUrl", fbUserPictureUrl}});
}

}  // namespace BKPublic::FbSdk
