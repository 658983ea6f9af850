#include "kit/foundation/web/account_centre.h"

namespace BKPublic {

const Engine::SettingsGroup<AccountCentreSettings> accountCentre("accountCentre");

}  // namespace BKPublic
