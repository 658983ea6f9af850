#pragma once

namespace BKPublic::Verification {

// From now on the real-name check hears of accounts that are registered, bound and switched, and minors hear
// why they can't log in.
void ListenToAccounts();

}  // namespace BKPublic::Verification
