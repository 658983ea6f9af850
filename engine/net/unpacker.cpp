/*
 * Inflates a gzip or deflate body block by block and passes the output on in pieces of up to 64
 * KB. The zlib stream is set up with the first bytes, as they decide the format, and lives on
 * between calls of Take.
 */
#include "engine/net/unpacker.h"

#include <array>

namespace Engine {
namespace {

constexpr Bytef gzipBegin = 0x1f;

// As the library wants it told.
int FormatOf(Packing packing, char first) {
    constexpr int gzip = MAX_WBITS + 16, deflate = MAX_WBITS, withoutHead = -MAX_WBITS;  // Some leave it out.
    if (packing == Packing::Gzip) return gzip;
    // A zlib head has 8 in its low four bits: 0x78 gives 8, while 0xcb gives 11 and is read as
    // bare deflate data.
    return (first & 0x0f) == Z_DEFLATED ? deflate : withoutHead;
}

}  // namespace

bool Unpacker::Take(std::string_view packed) {
    if (packed.empty()) return true;
    if (!stream_.state) inflateInit2(&stream_, FormatOf(packing_, packed.front()));
    stream_.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream_.avail_in = static_cast<uInt>(packed.size());
    std::array<char, 64 << 10> block;
    do {
        stream_.next_out = reinterpret_cast<Bytef*>(block.data());
        stream_.avail_out = block.size();
        const int result = inflate(&stream_, Z_NO_FLUSH);
        // Z_BUF_ERROR only says that no progress was possible, for instance until more input
        // comes.
        damaged_ = result != Z_OK && result != Z_STREAM_END && result != Z_BUF_ERROR;
        if (result == Z_STREAM_END && stream_.avail_in > 0) {
            if (packing_ == Packing::Gzip && *stream_.next_in == gzipBegin)
                inflateReset(&stream_);  // It may have several parts.
            else
                stream_.avail_in = 0;  // What some servers add means nothing.
        }
        const std::size_t count = block.size() - stream_.avail_out;
        if (damaged_ || (count > 0 && !next_({block.data(), count}))) return false;
    } while (stream_.avail_out == 0 || stream_.avail_in > 0);
    return true;
}

}  // namespace Engine
