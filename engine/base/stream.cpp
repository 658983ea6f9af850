/*
 * Reads bytes from a file or from memory behind one interface. Both kinds move their position
 * through the same rule, which keeps it between 0 and the length, and their reads rely on that.
 */
#include "engine/base/stream.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "engine/base/error.h"

namespace Engine {

// Compares before adding, so that a huge offset can't overflow. At 8 of 10 bytes, +5 leads to 10
// and -9 throws.
std::int64_t Stream::Target(std::int64_t offset, SeekFrom from) const {
    std::int64_t base = from == SeekFrom::Start ? 0 : from == SeekFrom::Current ? Position() : Length();
    if (offset < -base) throw ArgumentError("can't seek before the start");
    return offset > Length() - base ? Length() : base + offset;
}

FileStream::FileStream(const Path& file, std::int64_t offset)
    : file_(file), handle_(open(file.c_str(), O_RDONLY | O_CLOEXEC)), offset_(offset) {
    struct stat facts;
    // Opening a folder for reading succeeds, so the kind is checked as well. The handle is closed
    // here because no destructor runs after a constructor throws.
    if (handle_ < 0 || fstat(handle_, &facts) != 0 || !S_ISREG(facts.st_mode)) {
        std::string reason = handle_ < 0 ? std::strerror(errno) : "it is no file";
        if (handle_ >= 0) close(handle_);
        throw Error("can't open " + file.string() + ": " + reason);
    }
    offset_ = std::clamp<std::int64_t>(offset, 0, facts.st_size);
    length_ = facts.st_size - offset_;
}

FileStream::~FileStream() { close(handle_); }

std::size_t FileStream::Read(std::span<char> to) {
    std::size_t done = 0;
    while (done < to.size()) {
        // pread may bring less than asked before the end, hence the loop.
        ssize_t count = pread(handle_, to.data() + done, to.size() - done, offset_ + position_);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) throw Error("can't read " + file_.string() + ": " + std::strerror(errno));
        if (count == 0) break;
        done += static_cast<std::size_t>(count);
        position_ += count;
    }
    return done;
}

std::size_t MemoryStream::Read(std::span<char> to) {
    std::size_t count = bytes_.copy(to.data(), to.size(), static_cast<std::size_t>(position_));
    position_ += static_cast<std::int64_t>(count);
    return count;
}

}  // namespace Engine
