#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "kit/foundation/text_map.h"
#include "kit/foundation/web/domain.h"

namespace BKPublic::DaDed::Vessel {

// What a request does at the centre, perhaps though its answer gets lost.
enum class Effect {
    None,
    Change,   // A second time the centre refuses it.
    Message,  // A second time the player gets another one.
};

// A question to the account centre. Parameters without a value are left out.
struct AccountCentreRequest {
    std::string path;  // "/urs/get_imgcode"
    TextMap parameters = {};
    std::vector<std::string> required = {};  // A missing one of these throws an error with its name.
    Effect effect = Effect::None;
    std::vector<int> doneAlready = {};  // The codes by which the centre refuses this change a second time.
    std::optional<std::string> signKey = {};  // Signs it in place of the salt.
};

// Asks the account centre, the web service that keeps the platform accounts, and signs what it asks. When the
// first main address fails three times, the backup addresses have their turn. What has an effect gets more
// time, and goes to another address only as long as it reached none. When the answer to a change gets lost,
// the same question brings it to light, at once or with the player's next press.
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
