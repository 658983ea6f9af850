/*
 * Formats floating-point numbers, vectors and rectangles as the text that a page shows.
 */
#include "debug/pages/value_text.h"

#include <cstdio>

#include "engine/base/text.h"

namespace DAvevorizi {
namespace {

std::string ToDigits(double number, int significant) {
    char text[40];
    // G drops trailing zeros and changes to an exponent for large numbers: with 7 digits, 0.5
    // stays 0.5 and 12345678 becomes 1.234568E+07. The buffer has room for 15 digits with sign and
    // exponent.
    std::snprintf(text, sizeof text, "%.*G", significant, number);
    return text;
}

}  // namespace

ValueText::ValueText(float number) : text(ToDigits(number, 7)) {}
ValueText::ValueText(double number) : text(ToDigits(number, 15)) {}
ValueText::ValueText(Engine::Vector2 v) : text(Engine::Format("({0:F1}, {1:F1})", v.x, v.y)) {}
ValueText::ValueText(Engine::Vector3 v) : text(Engine::Format("({0:F1}, {1:F1}, {2:F1})", v.x, v.y, v.z)) {}
ValueText::ValueText(const Engine::Rect& area)
    : text(Engine::Format("(x:{0:F2}, y:{1:F2}, width:{2:F2}, height:{3:F2})", area.x, area.y, area.width,
                          area.height)) {}

}  // namespace DAvevorizi
