#include "kit/foundation/web/deal_with_urls.h"

#include <cctype>

#include "engine/base/text.h"

namespace BKPublic {
namespace {

bool IsPlain(char32_t c, std::string_view others) {
    return c < 0x80 &&
           (std::isalnum(static_cast<int>(c)) || others.find(static_cast<char>(c)) != others.npos);
}

int Escape(std::string_view text, std::size_t at) {
    std::string_view digits = text.substr(at + 1, 2);
    unsigned code = 0;  // Of a signed one "-0" would be a number, too.
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
    return text[at] == '%' && end == digits.data() + 2 ? static_cast<int>(code) : -1;
}

}  // namespace

std::string DealWithUrls::Quote(std::string_view s) const {
    std::string quoted;
    for (char32_t c : Engine::ToUtf32(s)) {
        if (c > 0xFF) throw Engine::ArgumentError("can't quote " + Engine::ToUtf8(std::u32string(1, c)));
        quoted += IsPlain(c, "_.-") ? std::string(1, static_cast<char>(c))
                                    : Engine::Format("%{0:X2}", static_cast<int>(c));
    }
    return quoted;
}

std::string DealWithUrls::UnQuote(std::string_view s) const {
    std::string text;
    for (std::size_t at = 0; at < s.size(); ++at) {
        int code = Escape(s, at);
        if (code < 0) {
            text += s[at];
        } else {
            text += Engine::ToUtf8(std::u32string(1, static_cast<char32_t>(code)));
            at += 2;
        }
    }
    return text;
}

std::string DealWithUrls::UrlEncode(std::string_view url) const {
    std::string encoded;
    for (unsigned char byte : url)
        encoded += IsPlain(byte, "_-;?@=$~\\)]/:&+,.*([!") ? std::string(1, static_cast<char>(byte))
                                                           : Engine::Format("%{0:X2}", byte);
    return encoded;
}

}  // namespace BKPublic
