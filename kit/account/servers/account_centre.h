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
    Change,   // A second time the centre refuses it, so nothing is lost by asking again.
    Message,  // A second time the player gets another one.
};

// A question to the account centre. Parameters without a value are left out.
struct AccountCentreRequest {
    std::string path;  // "/urs/get_imgcode"
    TextMap parameters = {};
    std::vector<std::string> required = {};  // A missing one of these throws an error with its name.
    Effect effect = Effect::None;
    std::optional<std::string> signKey = {};  // Signs it in place of the salt.
};

struct CentreAnswer {
    std::string text;  // Empty without one.
    // An answer got lost, now or, for a change, after an earlier press. So what was asked for may be done,
    // whatever the centre says now.
    bool mayBeDone = false;
};

// Asks the account centre, the web service that keeps the platform accounts, and signs what it asks. When the
// first main address fails three times, the backup addresses have their turn, and have it first from then on.
// While all are silent, a question ends after twelve seconds, and the next one begins with other addresses.
// A message is asked for only once: it goes to another address as long as it reached none.
class AccountCentre {
public:
    using Answered = Engine::Delegate<void(const CentreAnswer& answer)>;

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
