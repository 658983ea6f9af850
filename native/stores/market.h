#pragma once

#include <functional>
#include <string>

#include "native/stores/article.h"
#include "native/stores/ledger.h"

// What the stand-ins for the phone's stores share.
namespace Stores {

enum class Outcome { Paid, Canceled, Refused };

bool Offline();

// Asks the player for money. The profile group "device.payment" tells how that goes: `answer` is "Pay",
// "Cancel", "Refuse", or "Silent" for a store that never answers; `silent` is the chance that a single
// payment gets no answer; `seconds` is how long it takes, `slow` the chance that it takes 4 more, and `again`
// how much later the same answer comes once more, if at all. Without a network every store refuses. The
// answer comes on the phone's thread, and what was paid stands in the ledger by then.
void AskToPay(const Payment& payment, const std::function<void(Outcome, const Payment&)>& answered);

// The phone may be a child's. Then `approval` is how many seconds a parent takes to approve a payment. Until
// then it is pending, also while the game isn't running.
bool NeedsApproval();
void AwaitApproval(const Payment& payment, const std::function<void(const Payment&)>& approved);

// Tells the game's scene object, as slowly as the profile says.
void Tell(const std::string& object, const std::string& operation, const std::string& text);
// The form in which stores tell results: {"code": 4, "msg": "nobody sells it"}.
std::string Coded(int code, const std::string& message);

// What the player paid a store for and hasn't used up.
std::vector<Payment> Unconsumed(const std::string& store);
bool Owns(const std::string& store, const std::string& product);
bool UseUp(const std::string& store, const std::string& token);  // False when there is nothing of that name.

}  // namespace Stores
