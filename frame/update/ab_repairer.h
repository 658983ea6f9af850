#pragma once

#include <deque>
#include <memory>

#include "frame/base/mono_singleton.h"
#include "frame/update/ab_downloader.h"

namespace DAvevorizi {

// Fetches damaged files of the current patch again while the game runs, one after the other, until each is
// whole. It waits while there is no network, and until an update has read the patch list. A file that comes
// in vain again and again is left to the next start.
class ABRepairer : public MonoSingleton<ABRepairer> {
public:
    // A name as in the patch list. One that waits already is left out together with its callback.
    void AddToQueue(const std::string& fileName, const FileRepaired& callback);
    bool CheckRepeat(const std::string& fileName) const;
    bool Valid() const;  // Whether the next file can be fetched.

    void OnStart() override { StartRoutine(Repair()); }

private:
    Engine::Routine Repair();
    void Judge(const std::shared_ptr<ABDownloader>& finished);

    std::deque<std::shared_ptr<ABDownloader>> _queue;
    std::shared_ptr<ABDownloader> _current;
};

}  // namespace DAvevorizi
