#include "engine/net/unpacker.h"

#include <array>

namespace Engine {
namespace {

constexpr char gzip = 0x1f;  // It begins so.

// What servers call "deflate" has a head of its own, but some leave it out.
int FormatOf(char first) {
    constexpr int anyHead = MAX_WBITS + 32, noHead = -MAX_WBITS;
    return first == gzip || (first & 0x0f) == Z_DEFLATED ? anyHead : noHead;
}

}  // namespace

bool Unpacker::Take(std::string_view packed) {
    if (packed.empty()) return true;
    if (!stream_.state) {
        mayHaveParts_ = packed.front() == gzip;
        inflateInit2(&stream_, FormatOf(packed.front()));
    }
    stream_.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream_.avail_in = static_cast<uInt>(packed.size());
    std::array<char, 64 << 10> block;
    do {
        stream_.next_out = reinterpret_cast<Bytef*>(block.data());
        stream_.avail_out = block.size();
        const int result = inflate(&stream_, Z_NO_FLUSH);
        damaged_ = result != Z_OK && result != Z_STREAM_END && result != Z_BUF_ERROR;
        if (result == Z_STREAM_END && stream_.avail_in > 0) {
            if (mayHaveParts_ && *stream_.next_in == gzip)
                inflateReset(&stream_);
            else
                stream_.avail_in = 0;  // What some servers add means nothing.
        }
        const std::size_t count = block.size() - stream_.avail_out;
        if (damaged_ || (count > 0 && !next_({block.data(), count}))) return false;
    } while (stream_.avail_out == 0 || stream_.avail_in > 0);
    return true;
}

}  // namespace Engine
