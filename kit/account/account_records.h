#pragma once

#include <cstdint>
#include <string>

namespace BKPublic::DaDed {

// A guest's role that the game found on this device or elsewhere, for the player to get back.
struct GuestAccountData {
    std::string RoleName, RoleId, RoleLevel, MobileAccount, MobilePassword;
    void Fields(auto& io) {
        io("RoleName", RoleName);
        io("RoleId", RoleId);
        io("RoleLevel", RoleLevel);
        io("MobileAccount", MobileAccount);
        io("MobilePassword", MobilePassword);
    }
};

namespace Vessel {

// An account of another kind that leads to the same game account. "bkt" is the platform's own kind.
struct AccountBindInfo {
    std::string bindType, bindAcct, nick, appuid;
    void Fields(auto& io) {
        io("bindType", bindType);
        io("bindAcct", bindAcct);
        io("nick", nick);
        io("appuid", appuid);
    }
};

// A role that some account has on a server.
struct GSRoleInfo {
    std::string OpenId;
    int NumberId = 0, AreaId = 0, ServerId = 0, PlayerId = 0;
    std::string Name;
    std::int64_t CreateTime = 0;
    int State = 0;
    std::string AppUid;

    std::string ToString() const;
    void Fields(auto& io) {
        io("OpenId", OpenId);
        io("NumberId", NumberId);
        io("AreaId", AreaId);
        io("ServerId", ServerId);
        io("PlayerId", PlayerId);
        io("Name", Name);
        io("CreateTime", CreateTime);
        io("State", State);
        io("AppUid", AppUid);
    }
    void Wire(auto& io) {
        io.Text8(OpenId);
        io.I32(NumberId);
        io.U16(AreaId);
        io.I32(ServerId);
        io.I32(PlayerId);
        io.Text8(Name);
        io.I32(CreateTime);
        io.U8(State);
        io.Text8(AppUid);
    }
};

}  // namespace Vessel

}  // namespace BKPublic::DaDed
