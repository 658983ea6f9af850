#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"

namespace BKPublic {

// Picks and cleans the app's log files, kind by kind. A kind without a folder has no files.
class LogController : public Singleton<LogController> {
public:
    enum LogType { All = 0, KTX = 1, BKCall = 2, PubLog = 4, Log = 8 };  // May be joined with |.
    using Files = std::vector<std::string>;
    using Selection = std::map<std::string, Files>;  // Under the folders' names, "KTXPath" and so on.
    using Predicate = Engine::Delegate<bool(const std::string& file), struct LogFilePredicate>;

    void Init() override;
    std::string KTXPath, BKCallPath, PubLogPath, LogPath;

    // By the time of the last change: of so many days, or between two times, both included.
    Selection GetLogPath(double day, int type = All) const;
    Selection GetLogPath(Engine::Clock::Time startTime, Engine::Clock::Time endTime, int type = All) const;
    Selection GetAllLogPath(int type = All) const;
    static Selection SelectType(const Selection& selection, int type);

    // These throw when a file is gone or can't be deleted.
    static std::int64_t GetLogLength(const Files& files);
    // Deletes what is so many days old, and then the oldest ones until each folder has at most `length`
    // files.
    void CleanLog(double day, int length) const;

    static Files OrderFile(const std::string& path);  // Oldest first.
    static Files SelectFile(const std::string& path, const Predicate& predicate);

private:
    std::map<std::string, std::string> Folders() const;
    Selection Select(const Predicate& predicate, int type) const;
};

}  // namespace BKPublic
