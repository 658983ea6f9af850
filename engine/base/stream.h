#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "engine/base/files.h"

namespace Engine {

enum class SeekFrom { Start, Current, End };

// Bytes that can be read from any place. A failure is thrown as an Error.
class Stream {
public:
    virtual ~Stream() = default;
    virtual std::size_t Read(std::span<char> to) = 0;  // How many came; fewer than asked only at the end.
    virtual std::int64_t Seek(std::int64_t offset, SeekFrom from = SeekFrom::Start) = 0;  // The new position.
    virtual std::int64_t Length() const = 0;
    virtual std::int64_t Position() const = 0;

protected:
    // Where a seek leads: never past the end, and an error before the start.
    std::int64_t Target(std::int64_t offset, SeekFrom from) const;
};

class FileStream : public Stream {
public:
    // Starts so many bytes into the file. Throws when it can't be opened.
    explicit FileStream(const Path& file, std::int64_t offset = 0);
    ~FileStream() override;
    FileStream(const FileStream&) = delete;

    std::size_t Read(std::span<char> to) override;
    std::int64_t Seek(std::int64_t offset, SeekFrom from) override {
        return position_ = Target(offset, from);
    }
    std::int64_t Length() const override { return length_; }
    std::int64_t Position() const override { return position_; }

private:
    Path file_;
    int handle_;
    std::int64_t offset_, length_ = 0, position_ = 0;
};

class MemoryStream : public Stream {
public:
    explicit MemoryStream(std::string bytes) : bytes_(std::move(bytes)) {}

    std::size_t Read(std::span<char> to) override;
    std::int64_t Seek(std::int64_t offset, SeekFrom from) override {
        return position_ = Target(offset, from);
    }
    std::int64_t Length() const override { return static_cast<std::int64_t>(bytes_.size()); }
    std::int64_t Position() const override { return position_; }

private:
    std::string bytes_;
    std::int64_t position_ = 0;
};

}  // namespace Engine
