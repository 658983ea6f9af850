#pragma once

#include <map>

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"

namespace BKPublic::DaDed::Vessel {

// Owns every request of the account kit, whichever server it asks. The player waits for them: the loading
// covers the screen until the last one ended, with all that its answer led to. Each ends exactly once.
class AccountRequests : public Singleton<AccountRequests> {
public:
    using Outcome = Engine::Delegate<void()>;

    // What to end it with. `failed` is its outcome when no other came in so many seconds.
    int Begin(float seconds, Outcome failed);
    // An empty outcome lets it end without a word. One that ended before is left alone.
    void End(int request, const Outcome& outcome);
    void Fail(int request);

private:
    std::map<int, Outcome> open_;  // What each one's failure does.
    int last_ = 0, ending_ = 0;
};

}  // namespace BKPublic::DaDed::Vessel
