/*
 * Unpacks a zip with up to five workers that share one counter of entries. Start launches a thread
 * for Job::Run, which prepares the target folder and starts the workers; each takes the next
 * index, unpacks that entry into a temporary file of its own and moves it into place. The owner
 * polls from another thread, so the counters are atomic and the error text has a mutex. Close sets
 * a flag, which workers look at between entries and between the blocks of a streamed one, and then
 * joins, so a Job outlives its threads.
 */
#include "frame/update/decompressor.h"

#include <fcntl.h>
#include <libdeflate.h>
#include <unistd.h>
#include <zip.h>

#include <atomic>
#include <cerrno>
#include <mutex>
#include <optional>
#include <set>
#include <thread>
#include <vector>

#include "engine/base/error.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace DAvevorizi {
namespace {

using Engine::Path;

constexpr int mostWorkers = 5;
constexpr std::size_t blockSize = 256 * 1024;
// An entry larger than this, packed or unpacked, is streamed by blocks, so neither buffer of a
// worker is sized beyond 16 MiB.
constexpr zip_uint64_t mostInMemory = 16 * 1024 * 1024;

struct ZipClose {
    // The archive is only read, so there is nothing to write back, and zip_discard, unlike
    // zip_close, can't fail.
    void operator()(zip_t* archive) const { zip_discard(archive); }
    void operator()(zip_file_t* entry) const { zip_fclose(entry); }
};
using Archive = std::unique_ptr<zip_t, ZipClose>;
using Entry = std::unique_ptr<zip_file_t, ZipClose>;

Archive OpenArchive(const std::string& path) {
    int code = 0;
    if (zip_t* archive = zip_open(path.c_str(), ZIP_RDONLY, &code)) return Archive(archive);
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    // The message belongs to `error`, so it is copied before zip_error_fini releases it.
    std::string text = path + ": " + zip_error_strerror(&error);
    zip_error_fini(&error);
    throw Engine::Error(text);
}

class File {
public:
    explicit File(const Path& path)
        : path_(path), handle_(open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644)) {
        if (handle_ < 0) Engine::ThrowSystemError(path_.string());
    }
    ~File() { close(handle_); }
    void Write(const char* bytes, std::size_t count) {
        // write may take fewer bytes than it was given, so the loop goes on behind them. A call
        // broken off by a signal (EINTR) is repeated.
        while (count > 0) {
            ssize_t written = write(handle_, bytes, count);
            if (written < 0 && errno != EINTR) Engine::ThrowSystemError(path_.string());
            if (written < 0) continue;
            bytes += written;
            count -= static_cast<std::size_t>(written);
        }
    }

private:
    // Only a reference: the caller's path must outlive this object.
    const Path& path_;
    int handle_;
};

// The exchange swaps the two names, so the old file ends up at the temporary path and is removed
// there. It fails when there is no target yet, and then a plain rename does the work.
void Install(const Path& file, const Path& target) {
    // Renaming over an old file would make the disk write the new one at once, which takes ten times as long.
    if (renameat2(AT_FDCWD, file.c_str(), AT_FDCWD, target.c_str(), RENAME_EXCHANGE) == 0)
        std::filesystem::remove_all(file);  // It may have been a folder.
    else
        std::filesystem::rename(file, target);
}

// What one thread needs to unpack entries.
class Unpacker {
public:
    explicit Unpacker(const std::string& packagePath) : archive_(OpenArchive(packagePath)) {}

    zip_int64_t Count() const { return zip_get_num_entries(archive_.get(), 0); }
    std::string Name(zip_int64_t index) const {
        const char* name = zip_get_name(archive_.get(), index, 0);
        if (!name) throw Engine::Error(zip_strerror(archive_.get()));
        return name;
    }

    // Smaller deflated entries are unpacked in one piece, all others are streamed. It throws on
    // failure and may leave a partial file at `path`, so the caller may install that file only
    // after a normal return.
    void Unpack(zip_int64_t index, const Path& path, const std::atomic<bool>& closed) {
        zip_stat_t facts;
        if (zip_stat_index(archive_.get(), index, 0, &facts) != 0) Fail();
        // Opened before anything is read, so that an entry without bytes gives a file too.
        File file(path);
        if (facts.comp_method == ZIP_CM_DEFLATE && facts.size <= mostInMemory &&
            facts.comp_size <= mostInMemory)
            return UnpackAtOnce(index, facts, file);
        Entry entry(Open(index, 0));
        // A damaged entry shows only at its end.
        while (std::size_t count = Read(*entry, buffer_.data(), buffer_.size())) {
            if (closed) throw Engine::Error("the archive was closed");
            file.Write(buffer_.data(), count);
        }
    }

private:
    [[noreturn]] void Fail() const { throw Engine::Error(zip_strerror(archive_.get())); }

    zip_file_t* Open(zip_int64_t index, zip_flags_t flags) const {
        zip_file_t* entry = zip_fopen_index(archive_.get(), index, flags);
        // Fail doesn't return; the comma only gives this branch the type of a pointer.
        return entry ? entry : (Fail(), nullptr);
    }
    static std::size_t Read(zip_file_t& entry, char* to, std::size_t most) {
        zip_int64_t count = zip_fread(&entry, to, most);
        if (count < 0) throw Engine::Error(zip_file_strerror(&entry));
        return static_cast<std::size_t>(count);
    }

    // Three times as fast as piece by piece.
    void UnpackAtOnce(zip_int64_t index, const zip_stat_t& facts, File& file) {
        // The buffers only grow and serve later entries again, so the lengths below come from
        // `facts` and not from the vectors.
        packed_.resize(std::max(packed_.size(), facts.comp_size));
        buffer_.resize(std::max(buffer_.size(), facts.size));
        // This flag yields the raw deflate stream, for which libzip doesn't check the unpacked
        // bytes. Hence the CRC is compared by hand below.
        Entry entry(Open(index, ZIP_FL_COMPRESSED));
        for (std::size_t come = 0; come < facts.comp_size;) {
            std::size_t count = Read(*entry, packed_.data() + come, facts.comp_size - come);
            if (count == 0) throw Engine::Error("the archive ends too early");
            come += count;
        }
        // Without a place to return the real size, libdeflate succeeds only if the output is
        // exactly `facts.size` bytes long.
        auto result = libdeflate_deflate_decompress(inflater_.get(), packed_.data(), facts.comp_size,
                                                    buffer_.data(), facts.size, nullptr);
        if (result != LIBDEFLATE_SUCCESS || libdeflate_crc32(0, buffer_.data(), facts.size) != facts.crc)
            throw Engine::Error("the entry is damaged");
        file.Write(buffer_.data(), facts.size);
    }

    Archive archive_;
    std::unique_ptr<libdeflate_decompressor, void (*)(libdeflate_decompressor*)> inflater_{
        libdeflate_alloc_decompressor(), libdeflate_free_decompressor};
    // `buffer_` starts with one block because streaming reads as much as it holds: with a size of
    // 0 the first read would look like the end of the entry.
    std::vector<char> packed_, buffer_ = std::vector<char>(blockSize);
};

}  // namespace

struct Decompressor::Job {
    const std::string packagePath;
    const Path targetPath;
    const std::set<std::string> only;
    // Lies inside the target, so that finished files can be renamed into place, which works only
    // on the same disk. It is built from `targetPath` and must stay declared after it.
    const Path unfinished = Engine::UnfinishedPath(targetPath / "unpacking");
    // The total starts at 1, so that 0 of 1 counts as incomplete until the archive is open. If it
    // can't be opened the total stays so, and the owner has to look at the error to stop waiting.
    std::atomic<zip_int64_t> totalCount = 1, curCount = 0, next = 0;
    std::atomic<bool> closed = false;
    std::atomic<bool> noRoom = false;
    mutable std::mutex locker;
    std::string error;
    std::thread thread;

    Job(const std::string& package, const std::string& target, std::set<std::string> names)
        : packagePath(package), targetPath(target), only(std::move(names)) {}
    ~Job() { Close(); }

    void Close() {
        closed = true;
        // Dispose and the destructor may both come here; after the first join the thread is no
        // longer joinable.
        if (thread.joinable()) thread.join();
    }

    void Fail(const std::string& reason) {
        std::lock_guard guard(locker);
        // A later failure replaces an earlier one, so the owner reads the latest reason.
        error = reason;
    }

    void Run() {
        std::vector<std::jthread> workers;
        try {
            Archive archive = OpenArchive(packagePath);
            totalCount = zip_get_num_entries(archive.get(), 0);
            // A plain file in the place of the folder would make the next line fail.
            if (std::filesystem::is_regular_file(targetPath)) std::filesystem::remove(targetPath);
            std::filesystem::create_directories(targetPath);
            // Sweeps up after a run that was killed, before this one makes its own folders.
            Engine::RemoveUnfinished(targetPath);
            // Three entries get three workers, and an empty archive gets none.
            for (int i = 0; i < std::min<zip_int64_t>(mostWorkers, totalCount); ++i) {
                Path own = unfinished / std::to_string(i);  // In one folder they would wait for each other.
                std::filesystem::create_directories(own);
                workers.emplace_back([this, own] { UnpackEntries(own / "file"); });
            }
        } catch (const std::exception& failure) {
            Fail(failure.what());
        }
        // A jthread joins when it is destroyed, so this waits for the workers, also after a
        // failure. Only then may their folders be removed.
        workers.clear();
        std::error_code ignored;
        std::filesystem::remove_all(unfinished, ignored);
    }

    void UnpackEntries(const Path& growing) {
        std::optional<Unpacker> unpacker;  // Each thread reads through a handle of its own.
        std::set<Path> madeFolders;
        // The atomic increment gives each index to just one worker. `next` may run past the total,
        // which is what ends the loops.
        for (zip_int64_t i = next++; i < totalCount && !closed; i = next++) {
            std::string name;
            try {
                // Opened inside the try: an exception that left the thread's function would end
                // the whole program.
                if (!unpacker) unpacker.emplace(packagePath);
                name = unpacker->Name(i);
                // Folder entries are passed over, and folders are made only for the files in them,
                // so an empty one doesn't appear.
                if (!name.ends_with('/') && (only.empty() || only.contains(name))) {
                    // A name such as `../escaped` has no path inside the target, and is refused
                    // before anything is written.
                    auto target = Engine::PathInside(targetPath, name);
                    if (!target) throw Engine::Error("it leads out of the target folder");
                    if (madeFolders.insert(target->parent_path()).second)
                        std::filesystem::create_directories(target->parent_path());
                    unpacker->Unpack(i, growing, closed);
                    // Reached only when the entry was unpacked without an error, so a damaged one
                    // leaves the installed file as it was.
                    Install(growing, *target);
                }
            } catch (const std::exception& failure) {
                if (dynamic_cast<const Engine::NoRoomError*>(&failure)) noRoom = true;
                std::string reason = name + ": " + failure.what();
                Engine::Log::Error("Exception: " + reason);
                Fail(reason);
            }
            // Counts skipped and failed entries too, or Complete would never become true. It comes
            // last, so that a counted file is already in place.
            ++curCount;
        }
    }
};

Decompressor::Decompressor(const std::string& packagePath, const std::string& targetPath,
                           std::set<std::string> only)
    : job_(std::make_unique<Job>(packagePath, targetPath, std::move(only))) {
    if (!packagePath.empty()) return;
    job_->error = "Decompress failed. Target zip path reference null or empty";
    Engine::Log::Error(job_->error);
}
Decompressor::~Decompressor() = default;

std::vector<std::string> Decompressor::NamesIn(const std::string& packagePath) {
    const Unpacker package(packagePath);
    std::vector<std::string> names;
    for (zip_int64_t i = 0; i < package.Count(); ++i) names.push_back(package.Name(i));
    return names;
}

void Decompressor::Start() {
    job_->thread = std::thread([this] { job_->Run(); });
}

void Decompressor::Dispose() {
    job_->Close();
    // Close has joined the threads by now, so none of them can set an error again after it is
    // emptied.
    job_->Fail("");
}

float Decompressor::Progress() const {
    zip_int64_t total = job_->totalCount;
    // An archive without entries stays at 0 here, although Complete is true for it.
    return total ? static_cast<float>(job_->curCount) / static_cast<float>(total) : 0;
}
bool Decompressor::Complete() const { return job_->curCount >= job_->totalCount; }
bool Decompressor::NoRoom() const { return job_->noRoom; }
std::string Decompressor::Error() const {
    std::lock_guard guard(job_->locker);
    return job_->error;
}

}  // namespace DAvevorizi
