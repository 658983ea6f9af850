/*
 * Converts texts between UTF-8, UTF-16 and UTF-32, cuts and searches them, and writes numbers into
 * them. Conversions from UTF-8 take one character at a time through Next, which turns damage into
 * U+FFFD. Format copies a text and hands each place to its argument's Write, which goes on to
 * WriteNumber when a number has a pattern; there a letter picks a standard form, and other
 * patterns are followed digit by digit. Decimal rounds wherever places after the point are wanted.
 * Nothing here keeps state between calls.
 */
#include "engine/base/text.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>
#include <cstdio>

namespace Engine {
namespace {

constexpr char32_t replacement = 0xFFFD;
constexpr std::string_view wideSpace = "\u3000";

// Takes the next character off the text.
char32_t Next(std::string_view& text) {
    auto lead = static_cast<unsigned char>(text[0]);
    std::size_t length = lead < 0x80                   ? 1
                         : lead >= 0xC2 && lead < 0xE0 ? 2
                         : lead >= 0xE0 && lead < 0xF0 ? 3
                         : lead >= 0xF0 && lead < 0xF5 ? 4
                                                       : 0;
    // The mask leaves the bits that belong to the character: 0x1F for two bytes, 0x0F for three,
    // 0x07 for four.
    char32_t character = length == 1 ? lead : lead & (0x7F >> length);
    bool whole = length && text.size() >= length;
    for (std::size_t i = 1; whole && i < length; ++i) {
        whole = (text[i] & 0xC0) == 0x80;
        character = character << 6 | (text[i] & 0x3F);
    }
    // The least character that needs so many bytes. E0 82 A9 would give 0xA9, which fits into two,
    // and is refused; so are halves of UTF-16 pairs.
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    whole = whole && character >= least[length] && character <= 0x10FFFF &&
            (character < 0xD800 || character > 0xDFFF);
    // Damage costs one byte, so that a good character after it isn't lost: E2 82 41 gives U+FFFD
    // twice, then A. As something always comes off, the callers' loops end.
    text.remove_prefix(whole ? length : 1);
    return whole ? character : replacement;
}

void Append(std::string& out, char32_t c) {
    if (c < 0x80) {
        out += static_cast<char>(c);
    } else if (c < 0x800) {
        out += {static_cast<char>(0xC0 | c >> 6), static_cast<char>(0x80 | (c & 0x3F))};
    } else if (c < 0x10000) {
        out += {static_cast<char>(0xE0 | c >> 12), static_cast<char>(0x80 | (c >> 6 & 0x3F)),
                static_cast<char>(0x80 | (c & 0x3F))};
    } else {
        out += {static_cast<char>(0xF0 | c >> 18), static_cast<char>(0x80 | (c >> 12 & 0x3F)),
                static_cast<char>(0x80 | (c >> 6 & 0x3F)), static_cast<char>(0x80 | (c & 0x3F))};
    }
}

// The digits of a number before and after its point, without sign.
struct Decimal {
    std::string whole, fraction;

    // The number must be finite, as there is no exponent to find otherwise. 123.4 is printed as
    // 1.23400000000000e+02, which gives the digits 1234 with zeros behind and the exponent 2,
    // hence "123" and "4" with zeros.
    explicit Decimal(double number) {
        // Fifteen digits are what a number can surely hold; the noise behind them must not decide the
        // rounding.
        char text[64];
        std::snprintf(text, sizeof text, "%.14e", std::abs(number));
        int exponent = std::atoi(std::find(text, text + sizeof text, 'e') + 1);
        std::string digits = text[0] + std::string(text + 2, 14);
        // 0.05 has the exponent -2: two zeros go in front, so that the whole part is "0" and the
        // fraction begins with "05".
        if (exponent < 0) {
            digits.insert(0, static_cast<std::size_t>(-exponent), '0');
            exponent = 0;
        }
        if (digits.size() < static_cast<std::size_t>(exponent) + 1)
            digits.resize(static_cast<std::size_t>(exponent) + 1, '0');
        whole = digits.substr(0, static_cast<std::size_t>(exponent) + 1);
        fraction = digits.substr(static_cast<std::size_t>(exponent) + 1);
    }

    // Half goes away from zero, by the digit behind the last place alone. 9.96 to one place: the 6
    // rounds up, 99 turns into 00 with a carry left, and a 1 in front makes it 10.0.
    void RoundTo(std::size_t places) {
        bool up = fraction.size() > places && fraction[places] >= '5';
        fraction.resize(places, '0');
        std::string digits = whole + fraction;
        for (std::size_t i = digits.size(); up && i-- > 0;) {
            up = digits[i] == '9';
            digits[i] = up ? '0' : static_cast<char>(digits[i] + 1);
        }
        if (up) digits.insert(0, 1, '1');
        whole = digits.substr(0, digits.size() - places);
        fraction = digits.substr(digits.size() - places);
    }
};

// Goes from the end: 1234567, then 1234,567, then 1,234,567. Takes digits only, since a sign would
// count as one.
std::string Grouped(std::string digits) {
    for (std::size_t at = digits.size(); at > 3;) digits.insert(at -= 3, ",");
    return digits;
}

// A pattern like "0.##" or "#,##0 gold": 0 is a digit that always shows, # one that shows when it counts.
std::string WriteByDigits(double number, std::string_view pattern) {
    std::size_t first = pattern.find_first_of("0#"), last = pattern.find_last_of("0#");
    if (first == pattern.npos) return std::string(pattern);
    // In ".##" the point stands before the first place but belongs to the number.
    if (first > 0 && pattern[first - 1] == '.') --first;
    std::string_view digits = pattern.substr(first, last - first + 1);
    std::string_view whole = digits.substr(0, digits.find('.'));
    std::string_view fraction = whole.size() < digits.size() ? digits.substr(whole.size() + 1) : "";

    Decimal decimal(number);
    decimal.RoundTo(static_cast<std::size_t>(
        std::ranges::count_if(fraction, [](char c) { return c == '0' || c == '#'; })));
    std::string& shown = decimal.whole;
    // Zeros in front go first, then as many come back as the pattern demands: 0.5 is ".5" by "#.#"
    // and "0.5" by "0.#".
    shown.erase(0, std::min(shown.find_first_not_of('0'), shown.size()));
    auto least = static_cast<std::size_t>(std::ranges::count(whole, '0'));
    if (shown.size() < least) shown.insert(0, least - shown.size(), '0');
    if (whole.find(',') != whole.npos) shown = Grouped(shown);
    std::string& rest = decimal.fraction;
    // Places up to the last 0 of the pattern stay: by "0.0#" 1 is "1.0" and 1.25 is "1.25".
    std::size_t needed = fraction.rfind('0') == fraction.npos ? 0 : fraction.rfind('0') + 1;
    while (rest.size() > needed && rest.back() == '0') rest.pop_back();

    // Decided after rounding, so that -0.001 by "0.##" is "0" and not "-0".
    bool zero = (shown + rest).find_first_not_of("0,") == std::string::npos;
    std::string result(pattern.substr(0, first));
    if (number < 0 && !zero) result.insert(0, 1, '-');
    result += shown;
    if (!rest.empty()) result += '.' + rest;
    return result.append(pattern.substr(last + 1));
}

// The pattern must not be empty. One of the letters, alone or followed by nothing but digits, is a
// standard form; anything else is a pattern of digits.
std::string WriteNumber(double number, std::string_view pattern) {
    bool standard = std::string_view("DdXxFfNn").find(pattern[0]) != std::string_view::npos &&
                    pattern.find_first_not_of("0123456789", 1) == pattern.npos;
    if (!standard) return WriteByDigits(number, pattern);
    // -1 means that no count was told: D and X then show the digits they need, F and N two places.
    int places = pattern.size() > 1 ? std::atoi(std::string(pattern.substr(1)).c_str()) : -1;
    char text[128];
    char kind = pattern[0];
    if (kind == 'D' || kind == 'd' || kind == 'X' || kind == 'x') {
        if (number != std::trunc(number))
            throw FormatError("the pattern " + std::string(pattern) + " is for whole numbers");
        auto whole = static_cast<long long>(number);
        if (kind == 'X' || kind == 'x') {
            std::snprintf(text, sizeof text, kind == 'X' ? "%0*llX" : "%0*llx", std::clamp(places, 1, 99),
                          whole);
            return text;
        }
        // The sign is written apart because a width would count it: -5 by "D4" is "-0005".
        std::snprintf(text, sizeof text, "%s%0*lld", whole < 0 ? "-" : "", std::clamp(places, 1, 99),
                      std::llabs(whole));
        return text;
    }
    Decimal decimal(number);
    decimal.RoundTo(static_cast<std::size_t>(places < 0 ? 2 : std::min(places, 99)));
    std::string result = (kind == 'N' || kind == 'n') ? Grouped(decimal.whole) : decimal.whole;
    if (!decimal.fraction.empty()) result += '.' + decimal.fraction;
    bool zero = result.find_first_not_of("0.,") == std::string::npos;
    return (number < 0 && !zero ? "-" : "") + result;
}

// The type matters: 0.1f has the short text "0.1" as a float, but a long one once widened to
// double. Sizes from 1e-5 to below 1e15, and 0, are written plainly, other finite ones with an
// exponent.
template <class T>
std::string Shortest(T number) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";
    char text[64];
    T size = std::abs(number);
    bool plain = size == 0 || (size >= T(1e-5) && size < T(1e15));
    auto end = std::to_chars(text, text + sizeof text, number,
                             plain ? std::chars_format::fixed : std::chars_format::scientific)
                   .ptr;
    std::string result(text, end);
    std::ranges::replace(result, 'e', 'E');
    return result;
}

template <class Text>
auto Encode(std::string_view text, auto append) {
    Text out;
    while (!text.empty()) append(out, Next(text));
    return out;
}

// Upper and lower case differ by the bit 0x20. Bytes of longer characters lie outside both ranges,
// so UTF-8 stays whole.
std::string MapCase(std::string_view text, char first, char last) {
    std::string result(text);
    for (char& c : result)
        if (c >= first && c <= last) c ^= 0x20;
    return result;
}

}  // namespace

std::size_t Utf16Length(std::string_view text) {
    std::size_t units = 0;
    while (!text.empty()) units += Next(text) > 0xFFFF ? 2 : 1;
    return units;
}

std::string Utf16Substr(std::string_view text, std::size_t start, std::size_t count) {
    std::u16string units = ToUtf16(text);
    return start < units.size() ? ToUtf8(std::u16string_view(units).substr(start, count)) : std::string();
}

std::u16string ToUtf16(std::string_view text) {
    // 0xD7C0 is 0xD800 less 0x10000 >> 10, which saves a subtraction: U+1F600 gives D83D DE00.
    return Encode<std::u16string>(text, [](std::u16string& out, char32_t c) {
        if (c > 0xFFFF)
            out += {static_cast<char16_t>(0xD7C0 + (c >> 10)), static_cast<char16_t>(0xDC00 | (c & 0x3FF))};
        else
            out += static_cast<char16_t>(c);
    });
}

std::string ToUtf8(std::u16string_view text) {
    std::string out;
    for (std::size_t i = 0; i < text.size(); ++i) {
        char32_t c = text[i];
        bool high = c >= 0xD800 && c < 0xDC00, low = c >= 0xDC00 && c < 0xE000;
        if (high && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000)
            c = 0x10000 + ((c & 0x3FF) << 10) + (text[++i] & 0x3FF);
        else if (high || low)
            c = replacement;
        Append(out, c);
    }
    return out;
}

std::u32string ToUtf32(std::string_view text) {
    return Encode<std::u32string>(text, [](std::u32string& out, char32_t c) { out += c; });
}

std::string ToUtf8(std::u32string_view text) {
    std::string out;
    for (char32_t c : text) Append(out, c);
    return out;
}

std::string MendText(std::string text) {
    bool plain = std::ranges::all_of(text, [](char c) { return (c & 0x80) == 0; });
    return plain ? text : ToUtf8(ToUtf32(text));
}

std::string DecodeText(std::string_view bytes) {
    // The mark of UTF-32 begins like the one of UTF-16.
    struct Mark {
        std::string_view bytes;
        std::size_t width;
        bool lowFirst;
    };
    using namespace std::string_view_literals;
    for (auto [mark, width, lowFirst] :
         {Mark{"\xEF\xBB\xBF"sv, 1, true}, Mark{"\xFF\xFE\0\0"sv, 4, true}, Mark{"\0\0\xFE\xFF"sv, 4, false},
          Mark{"\xFF\xFE"sv, 2, true}, Mark{"\xFE\xFF"sv, 2, false}}) {
        if (!bytes.starts_with(mark)) continue;
        bytes.remove_prefix(mark.size());
        if (width == 1) break;
        std::u32string units(bytes.size() / width, 0);
        for (std::size_t i = 0; i < units.size() * width; ++i) {
            // The byte's place within its unit, counted from the lowest: 41 00 with the low byte
            // first and 00 41 with the high one first are both 0x41.
            std::size_t place = lowFirst ? i % width : width - 1 - i % width;
            units[i / width] |= static_cast<char32_t>(static_cast<unsigned char>(bytes[i])) << 8 * place;
        }
        return width == 4 ? ToUtf8(units) : ToUtf8(std::u16string(units.begin(), units.end()));
    }
    return std::string(bytes);
}

// text[most] is the first byte to go; while it is a later byte of a character, the cut moves back.
// "aé" cut to 2 bytes is "a".
std::string_view CutBytes(std::string_view text, std::size_t most) {
    if (text.size() <= most) return text;
    while (most > 0 && (text[most] & 0xC0) == 0x80) --most;
    return text.substr(0, most);
}

std::string ToLower(std::string_view text) { return MapCase(text, 'A', 'Z'); }
std::string ToUpper(std::string_view text) { return MapCase(text, 'a', 'z'); }

std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\f\v";
    const std::size_t length = text.size();
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    text = text.substr(0, text.find_last_not_of(blanks) + 1);
    // Compared as a whole, since its three bytes also occur in other characters. The call at the
    // end repeats until nothing comes off, for both kinds of space may alternate.
    if (text.starts_with(wideSpace)) text.remove_prefix(wideSpace.size());
    if (text.ends_with(wideSpace)) text.remove_suffix(wideSpace.size());
    return text.size() == length ? text : Trim(text);
}

std::string WithoutSpaces(std::string text) {
    return ReplaceAll(ReplaceAll(std::move(text), " ", ""), wideSpace, "");
}

// The separator must not be empty, or the loop would never get on. Empty parts stay: "a..b" gives
// "a", "" and "b", and an empty text gives one empty part.
std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    for (std::size_t end; (end = text.find(separator)) != text.npos;
         text.remove_prefix(end + separator.size()))
        parts.emplace_back(text.substr(0, end));
    parts.emplace_back(text);
    return parts;
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string text;
    for (std::size_t i = 0; i < parts.size(); ++i) (i ? text.append(separator) : text).append(parts[i]);
    return text;
}

// Goes on behind what it put in, so replacing "a" by "aa" ends.
std::string ReplaceAll(std::string text, std::string_view from, std::string_view to) {
    for (std::size_t at = 0; !from.empty() && (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

std::string EscapeUrl(std::string_view text) {
    std::string escaped;
    for (unsigned char c : text) {
        if (std::isalnum(c) || std::string_view("-._~").contains(static_cast<char>(c)))
            escaped += static_cast<char>(c);
        else
            escaped += {'%', "0123456789ABCDEF"[c >> 4], "0123456789ABCDEF"[c & 15]};
    }
    return escaped;
}

// Goes through the shortest text, so that 0.1f counts as 0.1 and not as 0.10000000149011612.
FormatArgument::FormatArgument(float number) {
    char digits[32];
    double exact = number;
    std::from_chars(digits, std::to_chars(digits, digits + sizeof digits, number).ptr, exact);
    value_ = exact;
}

std::string FormatArgument::Write(std::string_view pattern) const {
    if (auto* text = std::get_if<std::string>(&value_)) return *text;
    if (auto* whole = std::get_if<std::int64_t>(&value_))
        return pattern.empty() ? std::to_string(*whole) : WriteNumber(static_cast<double>(*whole), pattern);
    double number = std::get<double>(value_);
    // Infinity and NaN ignore the pattern, as Decimal can't take them apart.
    return pattern.empty() || !std::isfinite(number) ? NumberText(number) : WriteNumber(number, pattern);
}

std::string Format(std::string_view text, std::span<const FormatArgument> arguments) {
    std::string out;
    for (std::size_t at = 0; at < text.size(); ++at) {
        char c = text[at];
        if (c != '{' && c != '}') {
            out += c;
        } else if (at + 1 < text.size() && text[at + 1] == c) {
            out += c;
            ++at;
        } else {
            std::size_t end = text.find('}', at);
            if (c == '}' || end == text.npos)
                throw FormatError("a brace has no partner: " + std::string(text));
            std::string_view place = text.substr(at + 1, end - at - 1);
            std::size_t index = 0;
            // Reads the index and stops where the pattern begins: "1:D4" gives 1 and ":D4". An
            // empty place or a name fails.
            auto [rest, error] = std::from_chars(place.data(), place.data() + place.size(), index);
            std::string_view pattern = place.substr(static_cast<std::size_t>(rest - place.data()));
            if (error != std::errc() || index >= arguments.size() || (!pattern.empty() && pattern[0] != ':'))
                throw FormatError("there is no argument for {" + std::string(place) +
                                  "}: " + std::string(text));
            out += arguments[index].Write(pattern.empty() ? pattern : pattern.substr(1));
            // The loop steps past the brace. What an argument wrote isn't searched for places
            // again.
            at = end;
        }
    }
    return out;
}

std::string NumberText(double number) { return Shortest(number); }
std::string NumberText(float number) { return Shortest(number); }

}  // namespace Engine
