#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "kit/foundation/text_map.h"
#include "kit/foundation/web/domain.h"

namespace BKPublic::DaDed::Vessel {

enum class Retries { No, Yes };

// A question to the account centre. Parameters without a value are left out.
struct AccountCentreRequest {
    std::string path;  // "/urs/get_imgcode"
    TextMap parameters = {};
    std::vector<std::string> required = {};  // A missing one of these throws an error with its name.
    int timeOut = 5;                         // In seconds for each try.
    Retries retries = Retries::Yes;
    std::optional<std::string> signKey = {};  // Signs it in place of the salt.
};

// Asks the account centre, the web service that keeps the platform accounts, and signs what it asks. When the
// first main address fails three times, the backup addresses have their turn.
class AccountCentre {
public:
    using Answered = Engine::Delegate<void(const std::string& answer)>;  // Empty without one.

    static void SetDomain(std::shared_ptr<DataCenter::Domain::Domain> domain) {
        domainManager.SetDomain(std::move(domain));
    }
    // Never calls back before it returns. `answered` is called once.
    static void Ask(AccountCentreRequest request, Answered answered);

    static inline std::string ProjectGate;  // Tells the account centre which game asks.

private:
    static inline DataCenter::Domain::DomainManager domainManager;
};

}  // namespace BKPublic::DaDed::Vessel
