#include "native/log/xlog.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <condition_variable>
#include <cstdio>
#include <cstring>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/error.h"
#include "native/log/log_blocks.h"
#include "native/log/log_key.h"

namespace NativeLog {

const Engine::SettingsGroup<LogKey> log("log");

namespace {

using namespace std::chrono_literals;
using Engine::Clock;

constexpr auto pause = 500ms;
constexpr std::size_t writeSooner = 1 << 20;
constexpr std::size_t callersHelp = 32 << 20;  // More than the writing thread gets done.

// Stands before each waiting line; its text is made by the writing thread.
struct LineHead {
    Clock::Time time;
    std::uint32_t length;
    int thread;
    int level;
};

std::string Readable(std::string_view lines) {
    std::string text;
    text.reserve(lines.size() + lines.size() / 4);
    std::time_t second = -1;
    char date[32];
    while (!lines.empty()) {
        LineHead head;
        std::memcpy(&head, lines.data(), sizeof head);
        lines.remove_prefix(sizeof head);
        if (std::time_t its = std::chrono::system_clock::to_time_t(head.time); its != second) {
            std::tm parts = Clock::Local(head.time);
            std::strftime(date, sizeof date, "%F %T", &parts);
            second = its;
        }
        char start[64];
        auto milliseconds = std::chrono::floor<std::chrono::milliseconds>(head.time.time_since_epoch()) % 1s;
        std::snprintf(start, sizeof start, "%s.%03d %c %d ", date, static_cast<int>(milliseconds.count()),
                      "ADIWEF-"[std::clamp(head.level, 0, 6)], head.thread);
        text.append(start).append(lines.substr(0, head.length));
        if (!text.ends_with('\n')) text += '\n';
        lines.remove_prefix(head.length);
    }
    return text;
}

class Writer {
public:
    // Never destroyed: other threads may log until the very end.
    static Writer& Only() {
        static Writer& writer = *new Writer;
        return writer;
    }

    std::atomic<int> level = 0;
    std::atomic<XLog_TextCallback> onTrouble = nullptr, onCreated = nullptr;

    void Open(const Engine::Path& folder, std::string prefix, Compress compress, std::string key, bool sync) {
        Close();
        std::scoped_lock guard(fileLock_, linesLock_);
        folder_ = folder;
        prefix_ = std::move(prefix);
        compress_ = compress;
        key_ = std::move(key);
        sync_ = sync;
        open_ = true;
        if (!sync) thread_ = std::thread(&Writer::Run, this);
    }

    void Write(int lineLevel, std::string_view text) {
        thread_local const int thread = gettid();
        if (lineLevel < level.load(std::memory_order_relaxed)) return;
        const LineHead head{Clock::Now(), static_cast<std::uint32_t>(text.size()), thread, lineLevel};
        std::size_t before, after;
        {
            std::lock_guard guard(linesLock_);
            if (!open_) return;
            before = lines_.size();
            lines_.append(reinterpret_cast<const char*>(&head), sizeof head).append(text);
            after = lines_.size();
        }
        if (before < writeSooner && after >= writeSooner) wake_.notify_one();
        if (sync_ || after > callersHelp) Flush();
    }

    void Flush() {
        std::string created, trouble;
        {
            std::lock_guard writing(fileLock_);
            {
                std::lock_guard guard(linesLock_);
                if (lines_.empty()) return;
                taken_.swap(lines_);
            }
            try {
                created = Append(taken_);
                lastTrouble_.clear();
            } catch (const std::exception& error) {
                if (lastTrouble_ != error.what()) trouble = lastTrouble_ = error.what();
            }
            taken_.clear();
            if (taken_.capacity() > 4 * writeSooner) taken_.shrink_to_fit();
        }
        if (auto tell = onCreated.load(); tell && !created.empty()) tell(created.c_str());
        if (auto tell = onTrouble.load(); tell && !trouble.empty()) tell(trouble.c_str());
    }

    void Close() {
        {
            std::lock_guard guard(linesLock_);
            open_ = false;
        }
        wake_.notify_one();
        if (thread_.joinable()) thread_.join();
        Flush();
    }

private:
    void Run() {
        std::unique_lock guard(linesLock_);
        while (open_) {
            wake_.wait_for(guard, pause, [this] { return !open_ || lines_.size() >= writeSooner; });
            guard.unlock();
            Flush();
            guard.lock();
        }
    }

    // To the file of the day on which the first line was written; gives its path when it is new. The file is
    // opened each time, for others may tidy the folder meanwhile.
    std::string Append(std::string_view lines) const {
        std::tm day = Clock::Local(reinterpret_cast<const LineHead*>(lines.data())->time);
        char date[16];
        std::strftime(date, sizeof date, "%Y%m%d", &day);
        std::filesystem::create_directories(folder_);
        Engine::Path file = folder_ / (prefix_ + '-' + date + ".xlog");
        bool isNew = !std::filesystem::exists(file);

        std::string block = PackBlock(Readable(lines), compress_, key_);
        int handle = open(file.c_str(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC, 0644);
        ssize_t written = handle < 0 ? -1 : write(handle, block.data(), block.size());
        int reason = errno;
        if (handle >= 0) close(handle);
        if (written < 0) throw Engine::Error("can't write " + file.string() + ": " + std::strerror(reason));
        if (written < std::ssize(block)) throw Engine::Error("no room for all of " + file.string());
        return isNew ? file.string() : "";
    }

    std::mutex linesLock_;
    std::condition_variable wake_;
    std::string lines_;
    bool open_ = false;

    std::mutex fileLock_;  // Taken before the other one.
    std::string taken_, lastTrouble_;
    Engine::Path folder_;
    std::string prefix_, key_;
    Compress compress_ = Compress::No;
    std::atomic<bool> sync_ = false;
    std::thread thread_;
};

void Open(const char* folder, const char* prefix, int compress, int crypt, bool sync) {
    std::string key = crypt ? log->key : "";
    if (crypt && key.size() != 16 && key.size() != 24 && key.size() != 32)
        throw Engine::ArgumentError("the setting log.key needs 16, 24 or 32 bytes");
    Writer::Only().Open(folder, prefix, compress ? Compress::Yes : Compress::No, std::move(key), sync);
}

}  // namespace
}  // namespace NativeLog

using NativeLog::Writer;

void XLog_initialization(const char* folder, const char* prefix, int compress, int crypt) {
    NativeLog::Open(folder, prefix, compress, crypt, false);
}
void XLog_initialization_sync(const char* folder, const char* prefix, int compress, int crypt) {
    NativeLog::Open(folder, prefix, compress, crypt, true);
}
void XLog_Write(int level, const char* text) { Writer::Only().Write(level, text); }
void XLog_SetLevel(int level) { Writer::Only().level = level; }
void XLog_appender_flush_sync() { Writer::Only().Flush(); }
void XLog_release() { Writer::Only().Close(); }
void RegisterDebugCallback(XLog_TextCallback callback) { Writer::Only().onTrouble = callback; }
void RegisterCreateXlogCallback(XLog_TextCallback callback) { Writer::Only().onCreated = callback; }
