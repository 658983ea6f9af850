#pragma once

#include <set>

#include "frame/base/mono_singleton.h"

namespace DAvevorizi {

// Mends bundles that turn out to be damaged while the game runs: from the app's package, or from the patch
// that brought them. What can't be had now loses its digest, so that the next start gets it.
class ContentMender : public MonoSingleton<ContentMender> {
public:
    // Told what the player should know: whether all is whole again, or the game has to be started anew.
    static inline Engine::Delegate<void(bool mended)> tellPlayer;

    void Begin() { _begun = true; }  // Until then the start mends, and doubts wait.
    // Finds wrong bytes that can still be read, for which the start has no time.
    void CompareAll() { StartRoutine(DoubtWrongFiles()); }

    void OnStart() override;

private:
    void Doubt(const std::string& bundle);
    Engine::Routine DoubtWrongFiles();
    Engine::Routine MendDoubted();
    Engine::Routine Mend(std::vector<std::string> bundles);
    // Both note in `_whole` what they got.
    Engine::Routine InstallAnew(const std::vector<std::string>& names);
    Engine::Routine FetchAnew(const std::vector<std::string>& names);
    Engine::Routine OpenWhole();
    static void Tell(bool mended);

    bool _begun = false;
    std::set<std::string> _known;  // Each is looked at once: scripts may also ask for what never was there.
    std::vector<std::string> _doubted;
    std::set<std::string> _damaged;
    std::vector<std::string> _whole;  // Of those, but nobody has opened them yet.
};

}  // namespace DAvevorizi
