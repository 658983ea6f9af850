#pragma once

#include <optional>
#include <string>

#include "kit/account/account_records.h"

namespace BKPublic::FbSdk {

// Who logged in with the social network last. The picture is an address.
struct FBAccountInfo {
    std::string UserId, UserName, UserPictureUrl;

    static std::optional<FBAccountInfo> Current;

    std::string ToString() const;
};
inline std::optional<FBAccountInfo> FBAccountInfo::Current;

// The account of the social network that leads to the present one.
struct FBAccessAuth {
    std::string FacebookAccount;

    static std::optional<FBAccessAuth> Current;
    static void SetAccount(const std::optional<std::string>& account);
};
inline std::optional<FBAccessAuth> FBAccessAuth::Current;

// A friend's role in the game.
class RoleInfo {
public:
    DaDed::Vessel::GSRoleInfo gsRoleInfo;
    std::string fbUserName, fbUserPictureUrl;

    const std::string& OpenId() const { return gsRoleInfo.OpenId; }
    int NumberId() const { return gsRoleInfo.NumberId; }
    int AreaId() const { return gsRoleInfo.AreaId; }
    int ServerId() const { return gsRoleInfo.ServerId; }
    int PlayerId() const { return gsRoleInfo.PlayerId; }
    const std::string& PlayerName() const { return gsRoleInfo.Name; }
    std::int64_t CreateTime() const { return gsRoleInfo.CreateTime; }
    int State() const { return gsRoleInfo.State; }
    const std::string& FBUserId() const { return gsRoleInfo.AppUid; }

    std::string ToString() const;
};

}  // namespace BKPublic::FbSdk
