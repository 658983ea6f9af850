/*
 * Turns values of many types into display text through implicit constructors, so that a row can be
 * given a plain value.
 */
#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "engine/base/enum_names.h"
#include "engine/base/vector.h"

namespace DAvevorizi {

// How a fact reads on a page: "True", 0.5, (12.0, -3.5), or the name of an enumerator.
struct ValueText {
    std::string text;

    ValueText(std::string value) : text(std::move(value)) {}
    ValueText(std::string_view value) : text(value) {}
    // Without this overload a literal would turn into a bool, since that conversion ranks before
    // the one to a string.
    ValueText(const char* value) : text(value) {}
    ValueText(bool value) : text(value ? "True" : "False") {}
    // A bool prefers the overload above, which is no template.
    ValueText(std::integral auto number) : text(std::to_string(number)) {}
    ValueText(float number);
    ValueText(double number);
    ValueText(Engine::Vector2 vector);
    ValueText(Engine::Vector3 vector);
    ValueText(const Engine::Rect& area);
    template <class T>
        requires std::is_enum_v<T>
    ValueText(T value) : text(Engine::EnumName(value)) {}
};

}  // namespace DAvevorizi
