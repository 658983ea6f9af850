#pragma once

#include <zlib.h>

#include <functional>
#include <string_view>

namespace Engine {

// Unpacks what a server compressed with gzip or deflate, as it comes.
class Unpacker {
public:
    using Receiver = std::function<bool(std::string_view)>;  // False when it wants no more.

    Unpacker() = default;
    Unpacker(const Unpacker&) = delete;
    ~Unpacker() { inflateEnd(&stream_); }

    // False when the receiver wants no more, or the bytes are damaged.
    bool Take(std::string_view packed, const Receiver& receiver);
    bool Damaged() const { return damaged_; }

private:
    z_stream stream_{};
    bool damaged_ = false;
};

}  // namespace Engine
