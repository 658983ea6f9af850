#include "kit/foundation/files/gzip.h"

#include <zlib.h>

#include "engine/base/error.h"

namespace BKPublic {
namespace {

// Runs one of the library's two directions until it says that the stream has ended.
std::string Run(z_stream& stream, int (*step)(z_streamp, int), int (*end)(z_streamp),
                std::string_view bytes) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    std::string result;
    char block[65536];
    int state = Z_OK;
    while (state == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(block);
        stream.avail_out = sizeof block;
        state = step(&stream, Z_FINISH);
        if (state == Z_BUF_ERROR && stream.avail_out == 0) state = Z_OK;  // There is more to come.
        result.append(block, sizeof block - stream.avail_out);
    }
    end(&stream);
    if (state != Z_STREAM_END) throw Engine::Error("the gzip stream is damaged");
    return result;
}

constexpr int gzipWindow = 15 + 16;

}  // namespace

std::string Gzip(std::string_view bytes) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY);
    return Run(stream, deflate, deflateEnd, bytes);
}

std::string Gunzip(std::string_view bytes) {
    z_stream stream{};
    inflateInit2(&stream, gzipWindow);
    return Run(stream, inflate, inflateEnd, bytes);
}

}  // namespace BKPublic
