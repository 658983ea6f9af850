/*
 * Replaces files in such a way that a reader finds either the old bytes or the new ones. NewFile
 * writes and flushes a neighbour named by UnfinishedPath, and a rename then puts it in place;
 * ReplaceFiles prepares all its neighbours before the first rename and rolls back when a later one
 * fails. A killed process can't clean up after itself, so the names carry its process number, by
 * which RemoveUnfinished recognises leftovers. ThrowSystemError takes its reason from errno, which
 * must still be that of the failed call.
 */
#include "engine/base/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <list>
#include <utility>
#include <vector>

#include "engine/base/error.h"

namespace Engine {
namespace {

constexpr std::string_view unfinishedMark = ".new";
constexpr int deepest = 8;  // Other apps may leave folders without end among ours.

[[noreturn]] void Fail(const Path& file, const char* step) {
    ThrowSystemError("can't " + std::string(step) + ' ' + file.string());
}

void MakeFolder(const Path& folder) {
    std::error_code problem;
    std::filesystem::create_directories(folder, problem);
    // Fail takes its reason from errno, which create_directories need not set when it reports
    // through an error code.
    errno = problem.value();
    if (problem) Fail(folder, "make");
}

// write may take only part of the bytes, so the loop goes on with the rest; after EINTR nothing
// was written and the same call is repeated. The fsync must precede the rename, or a loss of power
// could leave the final name with missing content.
void WriteAll(int handle, std::string_view bytes, const Path& file) {
    while (!bytes.empty()) {
        ssize_t written = write(handle, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) Fail(file, "write");
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    if (fsync(handle) != 0) Fail(file, "write");
}

// What is written beside a file until it takes its place; gone when it never does.
class NewFile {
public:
    NewFile(const Path& file, std::string_view bytes, Readers readers) : file_(file) {
        MakeFolder(file.parent_path().empty() ? "." : file.parent_path());
        handle_ = open(beside_.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC,
                       readers == Readers::OwnerOnly ? 0600 : 0644);
        if (handle_ < 0) Fail(beside_, "create");
        try {
            WriteAll(handle_, bytes, beside_);
        } catch (...) {
            // The destructor doesn't run for an object whose constructor throws.
            Remove();
            throw;
        }
        close(std::exchange(handle_, -1));
    }
    NewFile(const NewFile&) = delete;
    ~NewFile() { Remove(); }

    void TakeItsPlace() {
        if (std::rename(beside_.c_str(), file_.c_str()) != 0) Fail(file_, "replace");
        placed_ = true;
    }

private:
    void Remove() {
        if (handle_ >= 0) close(std::exchange(handle_, -1));
        if (!std::exchange(placed_, true)) unlink(beside_.c_str());
    }

    // Declared in this order because beside_ is computed from file_.
    Path file_, beside_ = UnfinishedPath(file_);
    int handle_ = -1;
    bool placed_ = false;
};

// "pack.new1-20" gives run 1 and number 20 and counts as left over in any process but number 1.
// "what.new" has no numbers and is kept. This process's own files may still be growing.
bool IsLeftByAnotherRun(const std::string& name) {
    auto mark = name.rfind(unfinishedMark);
    int run = 0, number = 0;
    return mark != name.npos &&
           std::sscanf(name.c_str() + mark + unfinishedMark.size(), "%d-%d", &run, &number) == 2 &&
           run != getpid();
}

}  // namespace

void ThrowSystemError(const std::string& what) {
    // Saved first, since building the text may change errno.
    const int reason = errno;
    std::string text = what + ": " + std::strerror(reason);
    if (reason == ENOSPC || reason == EDQUOT) throw NoRoomError(text);
    throw Error(text);
}

std::optional<std::string> ReadFile(const Path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in || std::filesystem::is_directory(file)) return std::nullopt;
    std::string bytes;
    std::error_code unknown;
    if (auto size = std::filesystem::file_size(file, unknown); !unknown) bytes.reserve(size);
    char block[65536];
    // A file of 70000 bytes comes as 65536 and then 4464: the second read fails at the end, yet
    // gcount still counts its bytes.
    while (in.read(block, sizeof block) || in.gcount() > 0)
        bytes.append(block, static_cast<std::size_t>(in.gcount()));
    return in.bad() ? std::nullopt : std::optional(std::move(bytes));
}

void Flush(const Path& folder) {
    int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) Fail(folder, "open");
    // Covers the whole file system that holds the folder, not the folder alone.
    int result = syncfs(handle);
    close(handle);
    if (result != 0) Fail(folder, "write");
}

Path UnfinishedPath(const Path& target) {
    // If the third call in process 412 is for "a.txt", it gives "a.txt.new412-3". The atomic
    // counter keeps threads apart, and IsLeftByAnotherRun relies on this form.
    static std::atomic<int> number = 0;
    Path path = target;
    path += std::string(unfinishedMark) + std::to_string(getpid()) + '-' + std::to_string(++number);
    return path;
}

void RemoveUnfinished(const Path& folder, Subfolders subfolders) {
    // Collected first, because removing entries under a running iterator could upset it.
    std::vector<Path> leftOver;
    std::error_code ignored;
    using Entries = std::filesystem::recursive_directory_iterator;
    for (Entries entry(folder, std::filesystem::directory_options::skip_permission_denied, ignored);
         entry != Entries(); entry.increment(ignored)) {  // At an error it ends.
        if (IsLeftByAnotherRun(entry->path().filename())) leftOver.push_back(entry->path());
        // Entries directly in the folder have depth 0. Those at depth 8 are still looked at, but
        // not entered.
        if (subfolders == Subfolders::No || entry.depth() == deepest) entry.disable_recursion_pending();
    }
    for (const Path& path : leftOver) std::filesystem::remove_all(path, ignored);
}

void ReplaceFile(const Path& file, std::string_view bytes, Readers readers) {
    NewFile(file, bytes, readers).TakeItsPlace();
}

void ReplaceFiles(const std::vector<std::pair<Path, std::string>>& files) {
    std::list<NewFile> unfinished;
    for (const auto& [file, bytes] : files) unfinished.emplace_back(file, bytes, Readers::Everyone);
    std::vector<std::pair<Path, std::optional<std::string>>> replaced;
    try {
        for (NewFile& next : unfinished) {
            const Path& file = files[replaced.size()].first;
            // The former bytes have to be read before the rename, for the way back.
            auto former = ReadFile(file);
            next.TakeItsPlace();
            replaced.emplace_back(file, std::move(former));
        }
    } catch (...) {
        for (const auto& [file, former] : replaced)
            if (former)
                ReplaceFile(file, *former);
            else
                unlink(file.c_str());
        throw;
    }
}

void PutInPlace(const Path& written, const Path& file) {
    int handle = open(written.c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0) Fail(written, "open");
    int result = fsync(handle);
    close(handle);
    if (result != 0) Fail(written, "write");
    if (std::rename(written.c_str(), file.c_str()) != 0) Fail(file, "replace");
}

void KeepSpare(const Path& file) {
    std::error_code ignored;  // The file itself is safe.
    std::filesystem::copy_file(file, SpareOf(file), std::filesystem::copy_options::overwrite_existing,
                               ignored);
}

Path SpareOf(const Path& file) { return file.string() + ".spare"; }

void RemoveFile(const Path& file) {
    // The spare goes first: if the work stops in between, the file is left, and not a lone spare
    // that would serve in its stead.
    for (const Path& path : {SpareOf(file), file})
        if (std::filesystem::is_regular_file(path)) std::filesystem::remove(path);
}

void SetAside(const Path& file) {
    std::error_code ignored;  // Where it can't be moved, nothing can be saved either.
    std::filesystem::rename(file, file.string() + ".damaged", ignored);
}

std::optional<Path> PathInside(const Path& folder, std::string_view name) {
    Path relative = Path(name).lexically_normal();
    if (name.empty() || name.find('\0') != name.npos || relative.is_absolute() || relative == ".")
        return std::nullopt;
    // In a normalised relative path ".." stands only at the start, so the first part is enough:
    // "a/../../x" becomes "../x" and is refused, while "a/./b/../c.txt" becomes "a/c.txt".
    if (*relative.begin() == "..") return std::nullopt;
    return folder / relative;
}

}  // namespace Engine
