#include "kit/account/rules/account_settings.h"

namespace BKPublic::DaDed {

const Engine::SettingsGroup<AccountSettings> accountSettings("accounts");

}  // namespace BKPublic::DaDed
