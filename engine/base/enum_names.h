#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <utility>

namespace Engine {

namespace Detail {

template <auto Value>
constexpr std::string_view EnumeratorName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("Value = ") + 8);
    text = text.substr(0, text.rfind(']'));
    if (text.starts_with('(')) return {};  // "(Color)7": there is no such enumerator.
    return text.substr(text.rfind(':') + 1);
}

template <class T, int... Numbers>
constexpr auto EnumeratorNames(std::integer_sequence<int, Numbers...>) {
    return std::array{EnumeratorName<static_cast<T>(Numbers)>()...};
}

}  // namespace Detail

// The names of a scoped enumeration's values below Count, by number; empty where there is none.
template <class T, int Count = 128>
inline constexpr auto enumNames = Detail::EnumeratorNames<T>(std::make_integer_sequence<int, Count>());

// Empty for a number that names no value.
template <class T, int Count = 128>
constexpr std::string_view EnumName(T value) {
    const auto number = static_cast<std::size_t>(value);
    return number < Count ? enumNames<T, Count>[number] : "";
}

template <class T>
std::optional<T> EnumFromName(std::string_view name) {
    for (std::size_t i = 0; i < enumNames<T>.size(); ++i)
        if (!name.empty() && enumNames<T>[i] == name) return static_cast<T>(i);
    return std::nullopt;
}

}  // namespace Engine
