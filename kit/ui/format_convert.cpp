#include "kit/ui/format_convert.h"

#include <regex>

#include "engine/base/text.h"

namespace BKPublic::UI {
namespace {

constexpr std::pair<const char*, const char*> marks[] = {
    {"#r", "\n"},
    {"#n", "</color>"},
    {"#A", "<color=#FFFFFF>"},
    {"#B", "<color=blue>"},
    {"#D", "<color=#00FF00>"},
    {"#G", "<color=green>"},
    {"#H", "<color=#00FFFF>"},
    {"#K", "<color=black>"},
    {"#O", "<color=orange>"},
    {"#P", "<color=#FF00FF>"},
    {"#R", "<color=red>"},
    {"#W", "<color=white>"},
    {"#Y", "<color=yellow>"},
};

// Only the first colour that the pattern finds, but everywhere in the text.
std::string ConvertColor(const std::string& text, const std::regex& pattern) {
    std::smatch color;
    if (!std::regex_search(text, color, pattern)) return text;
    return Engine::ReplaceAll(text, color.str(), "<color=#" + color.str(1) + ">");
}

}  // namespace

std::string FormatConvert::ConvertText(const std::string& strText) {
    static const std::regex eightDigits("#c([A-Fa-f0-9]{8})"), sixDigits("#c([A-Fa-f0-9]{6})");
    std::string text = strText;
    for (auto [mark, tag] : marks) text = Engine::ReplaceAll(text, mark, tag);
    return ConvertColor(ConvertColor(text, eightDigits), sixDigits);
}

}  // namespace BKPublic::UI
