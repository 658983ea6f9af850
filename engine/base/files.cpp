#include "engine/base/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <utility>
#include <vector>

#include "engine/base/error.h"

namespace Engine {
namespace {

constexpr std::string_view unfinishedMark = ".new";

[[noreturn]] void Fail(const Path& file, const char* step) {
    ThrowSystemError("can't " + std::string(step) + ' ' + file.string());
}

void WriteAll(int handle, std::string_view bytes, const Path& file) {
    while (!bytes.empty()) {
        ssize_t written = write(handle, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) Fail(file, "write");
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    if (fsync(handle) != 0) Fail(file, "write");
}

bool IsLeftByAnotherRun(const std::string& name) {
    auto mark = name.rfind(unfinishedMark);
    int run = 0, number = 0;
    return mark != name.npos &&
           std::sscanf(name.c_str() + mark + unfinishedMark.size(), "%d-%d", &run, &number) == 2 &&
           run != getpid();
}

}  // namespace

void ThrowSystemError(const std::string& what) {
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
    while (in.read(block, sizeof block) || in.gcount() > 0)
        bytes.append(block, static_cast<std::size_t>(in.gcount()));
    return in.bad() ? std::nullopt : std::optional(std::move(bytes));
}

void Flush(const Path& folder) {
    int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) Fail(folder, "open");
    int result = syncfs(handle);
    close(handle);
    if (result != 0) Fail(folder, "write");
}

Path UnfinishedPath(const Path& target) {
    static std::atomic<int> number = 0;
    Path path = target;
    path += std::string(unfinishedMark) + std::to_string(getpid()) + '-' + std::to_string(++number);
    return path;
}

void RemoveUnfinished(const Path& folder) {
    std::vector<Path> leftOver;
    std::error_code ignored;
    using Entries = std::filesystem::recursive_directory_iterator;
    for (Entries entry(folder, std::filesystem::directory_options::skip_permission_denied, ignored);
         entry != Entries(); entry.increment(ignored))  // At an error it ends.
        if (IsLeftByAnotherRun(entry->path().filename())) leftOver.push_back(entry->path());
    for (const Path& path : leftOver) std::filesystem::remove_all(path, ignored);
}

void ReplaceFile(const Path& file, std::string_view bytes, Readers readers) {
    std::filesystem::create_directories(file.parent_path().empty() ? "." : file.parent_path());
    const Path beside = UnfinishedPath(file);
    int handle = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC,
                      readers == Readers::OwnerOnly ? 0600 : 0644);
    if (handle < 0) Fail(beside, "create");
    try {
        WriteAll(handle, bytes, beside);
        close(std::exchange(handle, -1));
        if (std::rename(beside.c_str(), file.c_str()) != 0) Fail(file, "replace");
    } catch (...) {
        if (handle >= 0) close(handle);
        unlink(beside.c_str());
        throw;
    }
}

void KeepSpare(const Path& file) {
    std::error_code ignored;  // The file itself is safe.
    std::filesystem::copy_file(file, SpareOf(file), std::filesystem::copy_options::overwrite_existing,
                               ignored);
}

Path SpareOf(const Path& file) { return file.string() + ".spare"; }

std::optional<Path> PathInside(const Path& folder, std::string_view name) {
    Path relative = Path(name).lexically_normal();
    if (name.empty() || name.find('\0') != name.npos || relative.is_absolute() || relative == ".")
        return std::nullopt;
    if (*relative.begin() == "..") return std::nullopt;
    return folder / relative;
}

}  // namespace Engine
