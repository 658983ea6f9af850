#include "kit/account/device/service_permission.h"

#include "engine/base/text.h"
#include "engine/device/application.h"
#include "kit/foundation/files/keychain.h"

namespace BKPublic::DaDed::Vessel {
namespace {

std::string Key(const std::string& mobileUser) {
    return Engine::Application::Identifier() + "_READ_PERMISSION" + mobileUser;
}

}  // namespace

int ServicePermission::GetClauseVersionWithMobileUser(const std::string& mobileUser) {
    return Engine::ParseNumber<int>(Keychain::Keychain::LoadUserData(Key(mobileUser)))
        .value_or(DefaultVersion);
}

void ServicePermission::SaveClauseVersionWithMobileUser(const std::string& mobileUser, int clauseVersion) {
    Keychain::Keychain::SaveUserData(Key(mobileUser), std::to_string(clauseVersion));
}

}  // namespace BKPublic::DaDed::Vessel
