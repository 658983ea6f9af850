#include "kit/ui/format_convert.h"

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

// Stands for the "#" of a tag until all marks are converted: "#c0ffee00" of a tag is no mark.
constexpr const char* tagSign = "\1";

// Only the first colour of so many digits, but everywhere in the text.
std::string ConvertColor(const std::string& text, std::size_t digits) {
    for (auto at = text.find("#c"); at != text.npos; at = text.find("#c", at + 1)) {
        const std::string color = text.substr(at + 2, digits);
        if (color.size() == digits && color.find_first_not_of("0123456789ABCDEFabcdef") == color.npos)
            return Engine::ReplaceAll(text, "#c" + color, "<color=" + (tagSign + color) + ">");
    }
    return text;
}

}  // namespace

std::string FormatConvert::ConvertText(const std::string& strText) {
    std::string text = strText;
    for (auto [mark, tag] : marks) text = Engine::ReplaceAll(text, mark, tag);
    return Engine::ReplaceAll(ConvertColor(ConvertColor(text, 8), 6), tagSign, "#");
}

}  // namespace BKPublic::UI
