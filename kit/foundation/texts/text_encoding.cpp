/*
 * Converts between UTF-8 and a named encoding with iconv, block by block. Both public functions
 * translate the encoding's name first and then share one loop, which replaces what cannot be
 * converted and goes on.
 */
#include "kit/foundation/texts/text_encoding.h"

#include <iconv.h>

#include <algorithm>
#include <cerrno>

#include "engine/base/text.h"

namespace BKPublic {
namespace {

// Callers name encodings as another system does.
std::string KnownName(const std::string& encoding) {
    // Lower case serves the comparison only; other names go to iconv as they were given.
    std::string name = Engine::ToLower(encoding);
    if (name == "utf-16" || name == "unicode") return "UTF-16LE";  // Without a mark in front.
    if (name == "gb2312") return "CP936";
    return encoding;
}

std::string Convert(const std::string& from, const std::string& to, std::string_view bytes) {
    iconv_t converter = iconv_open(to.c_str(), from.c_str());
    if (converter == iconv_t(-1))
        throw Engine::ArgumentError("there is no encoding from " + from + " to " + to);
    std::string result;
    char* in = const_cast<char*>(bytes.data());
    std::size_t left = bytes.size();
    while (left > 0) {
        char block[4096];
        char* out = block;
        std::size_t room = sizeof block;
        std::size_t done = iconv(converter, &in, &left, &out, &room);
        result.append(block, out);
        // A full block is no failure: iconv has moved `in` and `left` past what it converted, so
        // the next round continues there with an empty block.
        if (done != std::size_t(-1) || errno == E2BIG) continue;
        result += '?';
        // Without this loop a three-byte character like "猫" would leave one "?" for each byte.
        do {  // To the next character, which in UTF-8 may be some bytes away.
            ++in;
            --left;
        } while (left > 0 && from == "UTF-8" && (*in & 0xC0) == 0x80);
    }
    iconv_close(converter);
    return result;
}

}  // namespace

std::string ToEncoding(const std::string& encoding, std::string_view text) {
    return Convert("UTF-8", KnownName(encoding), text);
}

std::string FromEncoding(const std::string& encoding, std::string_view bytes) {
    return Convert(KnownName(encoding), "UTF-8", bytes);
}

}  // namespace BKPublic
