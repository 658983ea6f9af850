/*
 * Packs the native logs that a selector names into one zip and hands it to the uploader.
 * SendLogFile settles the credential first and returns quietly without one; then it removes old
 * archives, flushes the logger, selects files newest first and packs them within the uploader's
 * byte limit. That order decides which logs are left out when room runs short. Errors in packing
 * or sending are logged, and the archive is removed either way.
 */
#include <zip.h>

#include <charconv>
#include <chrono>
#include <filesystem>
#include <set>

#include "engine/base/clock.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "frame/base/log.h"
#include "kit/foundation/log/ql_upload.h"
#include "kit/foundation/log/xlog_logger.h"
#include "kit/foundation/pub_interface.h"
#include "script/lua_client.h"
#include "script/lua_utility.h"

namespace DAvevorizi {
namespace {

namespace fs = std::filesystem;

// What the log service lets in, by where the game runs.
struct LogFiles {
    std::string innerCredential, overseasCredential, mainlandCredential;

    void Fields(auto& io) {
        io("innerCredential", innerCredential);
        io("overseasCredential", overseasCredential);
        io("mainlandCredential", mainlandCredential);
    }
};
const Engine::SettingsGroup<LogFiles> logFiles("logFiles");

// Nothing when it isn't known where the game runs.
std::optional<std::string> Credential(BKPublic::IPubInterface& game) {
    if (game.IsInnerNet()) return logFiles->innerCredential;
    // The scripts are asked only outside the inner network, and without an answer from them no
    // region is assumed.
    auto overseas = LuaClient::CallHook<bool>("GameManager.IsOverseas");
    if (!overseas) return std::nullopt;
    return *overseas ? logFiles->overseasCredential : logFiles->mainlandCredential;
}

std::vector<fs::path> FilesOf(const fs::path& folder, std::string_view extension) {
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().extension() == extension) files.push_back(entry.path());
    return files;
}

std::string DayOf(const fs::path& file) {
    // File times count on a clock of their own, so they are turned into system time before the
    // calendar is asked.
    auto time = std::chrono::file_clock::to_sys(fs::last_write_time(file));
    std::tm day = Engine::Clock::Local(std::chrono::time_point_cast<Engine::Clock::Time::duration>(time));
    // Serves only to tell days apart: 1 January 2026 becomes "126-0", years counted from 1900 and
    // days from 0.
    return Engine::Format("{0}-{1}", day.tm_year, day.tm_yday);
}

std::vector<fs::path> LatestFiles(std::vector<fs::path> files, std::string_view days) {
    std::size_t wanted = 0;
    // An empty text is tested for on its own, because reading it stops at its end just as a good
    // number does. "2x" fails since reading stops before the x.
    if (std::from_chars(days.data(), days.data() + days.size(), wanted).ptr != days.data() + days.size() ||
        days.empty())
        throw Engine::ArgumentError('"' + std::string(days) + "\" is no number of days");
    std::set<std::string> chosen;
    // Needs the files newest first and visits them in turn, remembering the days met. With 2
    // wanted and files of the 5th, 5th, 3rd and 1st, the set fills at the 3rd and the 1st ends the
    // run. Days without files don't count, and 0 keeps nothing.
    auto end = std::ranges::find_if(files, [&](const fs::path& file) {
        std::string day = DayOf(file);
        if (chosen.size() == wanted && !chosen.contains(day)) return true;
        chosen.insert(day);
        return false;
    });
    files.erase(end, files.end());
    return files;
}

// The day is the second part of a file's name.
std::vector<fs::path> FilesOfDays(std::vector<fs::path> files, std::string_view days) {
    auto wanted = Engine::Split(days, ";");
    std::erase_if(files, [&](const fs::path& file) {
        // Dots count as dashes, so "game-20260101.xlog" splits into "game", "20260101" and "xlog".
        // A name without a second part is never chosen.
        auto parts = Engine::Split(Engine::ReplaceAll(file.filename(), ".", "-"), "-");
        return parts.size() < 2 || std::ranges::find(wanted, parts[1]) == wanted.end();
    });
    return files;
}

// The newest first.
std::vector<fs::path> Select(std::vector<fs::path> files, std::string_view selector) {
    constexpr std::string_view latest = "latest_";
    // Both LatestFiles and WriteArchive rely on this order.
    std::ranges::sort(files, std::greater(), [](const fs::path& file) { return fs::last_write_time(file); });
    if (selector == "all") return files;
    if (selector.starts_with(latest)) return LatestFiles(std::move(files), selector.substr(latest.size()));
    return FilesOfDays(std::move(files), selector);
}

// Of what is too much for so many bytes, the end stays: a log can be read from any place on.
void WriteArchive(const fs::path& path, const std::vector<fs::path>& files, std::int64_t most) {
    constexpr std::int64_t entryHead = 1024;  // More than its name and sizes take.
    // The library writes none without entries.
    if (files.empty()) return Engine::ReplaceFile(path, std::string("PK\5\6") + std::string(18, '\0'));
    // Until release() the pointer drops the unfinished archive on every throw, without writing it.
    std::unique_ptr<zip_t, decltype(&zip_discard)> archive(
        zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr), zip_discard);
    if (!archive) throw Engine::Error("can't write " + path.string());
    for (const auto& file : files) {
        // Each entry costs its head and its bytes. With 10000 allowed, a file of 3000 leaves 5976;
        // the next has 4952 for itself, so of 9000 bytes it is packed from 4048 on.
        if ((most -= entryHead) <= 0) break;
        const auto size = static_cast<std::int64_t>(fs::file_size(file)), length = std::min(size, most);
        zip_source_t* lines = zip_source_file(archive.get(), file.c_str(), size - length, length);
        const auto entry = zip_file_add(archive.get(), file.filename().c_str(), lines, ZIP_FL_ENC_UTF_8);
        if (entry < 0) throw Engine::Error("can't add " + file.string());
        zip_set_file_compression(archive.get(), entry, ZIP_CM_STORE, 0);  // Logs are compressed already.
        most -= length;
    }
    // Closing is what reads the sources and writes the zip, so the logs must stay in place until
    // here. Success frees the archive, hence the release; after a failure it is still open and
    // gets discarded.
    if (zip_close(archive.get()) != 0) throw Engine::Error("can't write " + path.string());
    archive.release();
}

}  // namespace

void LuaUtility::SendLogFile(const std::string& str, bool push) {
    auto game = BKPublic::PubInterfaceMgr::Instance()->GetPubInterface();
    if (str.empty() || !game) return;
    auto credential = Credential(*game);
    if (!credential) return;

    fs::path folder = Engine::Application::PersistentFolder() / "logfile";
    // FilesOf has finished its walk through the folder before the first removal.
    for (const auto& old : FilesOf(folder, ".zip")) fs::remove(old);
    fs::path archive = folder / Engine::Format("log{0}.zip", Engine::Clock::Text(Engine::Clock::UnixSeconds(),
                                                                                 "%Y%m%d_%H%M%S"));
    try {
        // Lines still held in memory must reach the files before these are measured and packed.
        BKPublic::XLog::Logger::Flush();
        auto upload = BKPublic::QLPush::QLUpload::Instance();
        WriteArchive(archive, Select(FilesOf(folder, ".xlog"), str), upload->MostBytes());
        upload->Send2QLFiles(*credential, {archive}, "LogFile", push, 15, "", {}, -1);
    } catch (const std::exception& error) {
        Log::Error(std::string(error.what()) + '\n');
    }
    // With an error code the removal doesn't throw when packing failed before there was an
    // archive.
    std::error_code missing;
    fs::remove(archive, missing);
}

}  // namespace DAvevorizi
