#pragma once

#include <string>

namespace BKPublic::DaDed::Vessel {

// Which version of the clauses each mobile account agreed to on this device.
class ServicePermission {
public:
    static constexpr int DefaultVersion = -999;  // Of one that never did.

    static int GetClauseVersionWithMobileUser(const std::string& mobileUser);
    static void SaveClauseVersionWithMobileUser(const std::string& mobileUser, int clauseVersion);
};

}  // namespace BKPublic::DaDed::Vessel
