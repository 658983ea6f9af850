#pragma once

#include <zlib.h>

#include <functional>
#include <string_view>

namespace Engine {

// Takes an answer's body as it comes; false when it wants no more.
using BodyReceiver = std::function<bool(std::string_view)>;

enum class Packing { Gzip, Deflate };

// Unpacks what a server compressed, and hands it on.
class Unpacker {
public:
    Unpacker(Packing packing, BodyReceiver next) : packing_(packing), next_(std::move(next)) {}
    Unpacker(const Unpacker&) = delete;
    ~Unpacker() { inflateEnd(&stream_); }

    bool Take(std::string_view packed);  // False also when the bytes are damaged.
    bool Damaged() const { return damaged_; }

private:
    Packing packing_;
    BodyReceiver next_;
    z_stream stream_{};
    bool damaged_ = false;
};

}  // namespace Engine
