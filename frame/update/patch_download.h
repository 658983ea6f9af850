#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/net/web_request.h"
#include "frame/update/update_failure.h"

namespace DAvevorizi {

// Brings files of the patch list to where an update gathers. While some are checked and written, the next
// ones are on their way.
class PatchDownload {
public:
    using Refresh = Engine::Delegate<void(std::int64_t finished)>;  // In bytes.
    static constexpr float longestSilence = 15;  // So many seconds the player waits and sees nothing go on.

    // On a line that broke before, files come one by one, and more at once while they come quickly.
    PatchDownload(std::vector<std::string> fileNames, bool lineBroke, Refresh onRefresh)
        : waiting_(fileNames.begin(), fileNames.end()),
          atOnce_(lineBroke ? 1 : mostAtOnce),
          onRefresh_(std::move(onRefresh)) {}
    PatchDownload(const PatchDownload&) = delete;

    // Throws the first UpdateFailure at the end. What comes after it is kept, too, and the next attempt
    // needn't ask for it; only a server that fails all the time is left alone.
    Engine::Routine Run();

private:
    // As many as browsers ask one server for. Some servers let more connections wait.
    static constexpr std::size_t mostAtOnce = 6;

    struct Asked {  // A file on its way.
        std::string name;
        Engine::WebRequest request;
        std::int64_t size;
        Engine::Seconds isSlow{2};
        std::optional<UpdateFailure> failure = {};
    };

    void AskForMore();
    Engine::Routine WaitForFirst();
    static Asked Ask(const std::string& fileName);
    std::vector<Asked> TakeWhatHasCome();
    float Silence() const;  // So many seconds no file came.
    Engine::Routine Rest();
    static std::optional<UpdateFailure> Keep(const Asked& file);
    void Note(const Asked& file);
    bool PutOff(const Asked& file);  // False when it failed for good, or came.

    std::deque<std::string> waiting_;
    std::size_t atOnce_, allowed_ = mostAtOnce;  // The server puts up with so many.
    Refresh onRefresh_;
    std::deque<Asked> asked_;
    std::int64_t onTheirWay_ = 0, finished_ = 0;
    std::size_t failuresInARow_ = 0;
    std::optional<float> pauseWanted_;  // By a busy server, in seconds.
    double cameAt_ = 0;                 // The last file.
    bool givenUp_ = false;              // Nothing more is asked for.
    std::optional<UpdateFailure> firstFailure_;
};

}  // namespace DAvevorizi
