#pragma once

#include <zlib.h>

#include <functional>
#include <string_view>

namespace Engine {

// Takes an answer's body as it comes; false when it wants no more.
using BodyReceiver = std::function<bool(std::string_view)>;

// Unpacks what a server compressed with gzip or deflate, and hands it on.
class Unpacker {
public:
    explicit Unpacker(BodyReceiver next) : next_(std::move(next)) {}
    Unpacker(const Unpacker&) = delete;
    ~Unpacker() { inflateEnd(&stream_); }

    bool Take(std::string_view packed);  // False also when the bytes are damaged.
    bool Damaged() const { return damaged_; }

private:
    BodyReceiver next_;
    z_stream stream_{};
    bool mayHaveParts_ = false, damaged_ = false;
};

}  // namespace Engine
