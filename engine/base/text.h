#pragma once

#include <charconv>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/error.h"

namespace Engine {

// Texts are UTF-8. Positions and lengths that scripts, servers or files see count UTF-16 units, as told here.
std::size_t Utf16Length(std::string_view text);
// Like std::string::substr over UTF-16 units; half a pair becomes U+FFFD.
std::string Utf16Substr(std::string_view text, std::size_t start, std::size_t count = std::string::npos);
std::u16string ToUtf16(std::string_view text);  // Damaged bytes become U+FFFD.
std::string ToUtf8(std::u16string_view text);
std::u32string ToUtf32(std::string_view text);
std::string ToUtf8(std::u32string_view text);
std::string MendText(std::string text);  // Damaged characters become U+FFFD.
// The text of a file: UTF-8, unless a byte-order mark tells of UTF-16 or UTF-32. The mark is left out.
std::string DecodeText(std::string_view bytes);
// The longest beginning of at most so many bytes that ends between two characters.
std::string_view CutBytes(std::string_view text, std::size_t most);

std::string ToLower(std::string_view text);  // ASCII letters only.
std::string ToUpper(std::string_view text);
// A space may also be one of Chinese keyboards, which is as wide as their characters.
std::string_view Trim(std::string_view text);  // Without the white space at both ends,
std::string WithoutSpaces(std::string text);   // or without any space.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string ReplaceAll(std::string text, std::string_view from, std::string_view to);
std::string EscapeUrl(std::string_view text);  // For a name or a value in an address: "a b" is "a%20b".

// The whole text as a number, with an optional sign and white space around it; nothing when it isn't one or
// doesn't fit.
template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T number{};
    const char* end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}

class FormatError : public Error {
public:
    using Error::Error;
};

class FormatArgument {
public:
    FormatArgument(std::string text) : value_(std::move(text)) {}
    FormatArgument(std::string_view text) : FormatArgument(std::string(text)) {}
    FormatArgument(const char* text) : FormatArgument(std::string(text)) {}
    FormatArgument(bool value) : FormatArgument(value ? "True" : "False") {}
    FormatArgument(std::integral auto number) : value_(static_cast<std::int64_t>(number)) {}
    FormatArgument(float number);
    FormatArgument(double number) : value_(number) {}

    std::string Write(std::string_view pattern) const;

private:
    std::variant<std::string, std::int64_t, double> value_;
};

// Texts with numbered places that come from language tables, servers and scripts: "{0} of {1:D4}". A number
// may have a pattern: "D4", "X2", "F1", "N0" or digits like "0.##". "{{" is a brace. Throws a FormatError
// when a place has no argument or isn't closed.
std::string Format(std::string_view text, std::span<const FormatArgument> arguments);
std::string Format(std::string_view text, const auto&... arguments)
    requires(sizeof...(arguments) > 0 &&
             (std::constructible_from<FormatArgument, decltype(arguments)> && ...))
{
    const FormatArgument list[] = {arguments...};
    return Format(text, std::span(list));
}

// The shortest text that reads back as the same number: "1", "0.1", "1.5E+20".
std::string NumberText(double number);
std::string NumberText(float number);

}  // namespace Engine
