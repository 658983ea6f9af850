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

    // On a line that broke before, files come one by one, and more at once while they come quickly.
    PatchDownload(std::vector<std::string> fileNames, bool lineBroke, Refresh onRefresh)
        : fileNames_(std::move(fileNames)),
          next_(fileNames_.begin()),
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
    static std::optional<UpdateFailure> Keep(const Asked& file);
    void Note(const Asked& file);

    std::vector<std::string> fileNames_;
    std::vector<std::string>::const_iterator next_;
    std::size_t atOnce_;
    Refresh onRefresh_;
    std::deque<Asked> asked_;
    std::int64_t onTheirWay_ = 0, finished_ = 0;
    std::size_t failuresInARow_ = 0;
    std::optional<UpdateFailure> firstFailure_;
};

}  // namespace DAvevorizi
