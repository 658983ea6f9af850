#include "kit/foundation/log/log_controller.h"

#include <algorithm>
#include <filesystem>

#include "engine/device/application.h"

namespace BKPublic {
namespace {

namespace fs = std::filesystem;
using Engine::Clock;

Clock::Time ChangedAt(const std::string& file) {
    return std::chrono::time_point_cast<Clock::Time::duration>(
        std::chrono::file_clock::to_sys(fs::last_write_time(file)));
}

Clock::Time DaysAgo(double days) {
    return Clock::Now() - std::chrono::duration_cast<Clock::Time::duration>(
                              std::chrono::duration<double, std::ratio<86400>>(days));
}

}  // namespace

void LogController::Init() {
    auto folder = Engine::Application::PersistentFolder();
    KTXPath = folder / "Ktxlog";
    BKCallPath = folder / "BKCall/audiolib/log";
    PubLogPath = folder / "logfile";
}

std::map<std::string, std::string> LogController::Folders() const {
    return {
        {"KTXPath", KTXPath}, {"BKCallPath", BKCallPath}, {"PubLogPath", PubLogPath}, {"LogPath", LogPath}};
}

LogController::Selection LogController::Select(const Predicate& predicate, int type) const {
    Selection selection;
    for (const auto& [name, path] : Folders())
        if (fs::is_directory(path)) selection[name] = SelectFile(path, predicate);
    return SelectType(selection, type);
}

LogController::Selection LogController::GetLogPath(double day, int type) const {
    return GetLogPath(DaysAgo(day), Clock::Now(), type);
}
LogController::Selection LogController::GetLogPath(Clock::Time startTime, Clock::Time endTime,
                                                   int type) const {
    return Select(
        [=](const std::string& file) {
            auto changed = ChangedAt(file);
            return changed >= startTime && changed <= endTime;
        },
        type);
}
LogController::Selection LogController::GetAllLogPath(int type) const {
    return Select([](const std::string&) { return true; }, type);
}

LogController::Selection LogController::SelectType(const Selection& selection, int type) {
    if (type == All) return selection;
    Selection chosen;
    for (auto [flag, name] :
         {std::pair(KTX, "KTXPath"), {BKCall, "BKCallPath"}, {PubLog, "PubLogPath"}, {Log, "LogPath"}})
        if (auto found = selection.find(name); (type & flag) && found != selection.end())
            chosen.insert(*found);
    return chosen;
}

std::int64_t LogController::GetLogLength(const Files& files) {
    std::int64_t length = 0;
    for (const auto& file : files) length += static_cast<std::int64_t>(fs::file_size(file));
    return length;
}

void LogController::CleanLog(double day, int length) const {
    auto cutOff = DaysAgo(day);
    for (const auto& [name, path] : Folders())
        for (const auto& file :
             SelectFile(path, [=](const std::string& file) { return ChangedAt(file) <= cutOff; }))
            fs::remove(file);
    for (const auto& [name, path] : Folders()) {
        Files files = OrderFile(path);
        for (std::ptrdiff_t i = 0; i < std::ssize(files) - length; ++i) fs::remove(files[i]);
    }
}

LogController::Files LogController::OrderFile(const std::string& path) {
    std::vector<std::pair<Clock::Time, std::string>> aged;
    for (auto& file : SelectFile(path, [](const std::string&) { return true; }))
        aged.emplace_back(ChangedAt(file), file);
    std::ranges::stable_sort(aged, {}, &std::pair<Clock::Time, std::string>::first);
    Files files;
    for (auto& [time, file] : aged) files.push_back(std::move(file));
    return files;
}

LogController::Files LogController::SelectFile(const std::string& path, const Predicate& predicate) {
    Files files;
    if (!fs::is_directory(path)) return files;
    for (const auto& entry : fs::directory_iterator(path))
        if (entry.is_regular_file() && predicate(entry.path())) files.push_back(entry.path());
    return files;
}

}  // namespace BKPublic
