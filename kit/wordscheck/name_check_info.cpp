/*
 * Fills two character sets, one for names and one for what else may be typed. The first takes
 * fixed ranges, full-width forms, a list of characters and a list of ranges; the second holds only
 * extras, because MayBeEntered asks both. Membership is told per UTF-16 unit, so a character made
 * of two units needs both allowed.
 */
#include "kit/wordscheck/name_check_info.h"

#include <charconv>

#include "engine/base/text.h"
#include "kit/wordscheck/package_lines.h"

namespace BKPublic::WordsCheck {
namespace {

constexpr auto acceptNameCode =
    u"０１２３４５６７８９ＡＢＣＤＥＦＧＨＩＪＫＬＭＮＯＰＱＲＳＴＵＶＷＸＹＺ"
    u"ａｂｃｄｅｆｇｈｉｊｋｌｍｎｏｐｑｒｓｔｕｖｗｘｙｚ-_";

// The first line of each list is its version.
std::vector<std::string> LinesOf(const std::string& file) {
    auto lines = PackageLines(shieldPackage, file);
    // Erasing from an empty vector would be undefined, so a list without lines stays empty.
    if (!lines.empty()) lines.erase(lines.begin());
    return lines;
}

void AddCharacters(CharacterSet& set, const std::string& file) {
    for (const std::string& line : LinesOf(file)) set.Add(Engine::ToUtf16(line));
}

std::optional<char16_t> ReadUnit(std::string_view text) {
    text = Engine::Trim(text);
    // from_chars doesn't accept the prefix in base 16.
    if (text.starts_with("0x") || text.starts_with("0X")) text.remove_prefix(2);
    std::uint16_t unit = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), unit, 16);
    // The whole text must be one to four hex digits: "0x4E00" gives 0x4E00, while "4G" and "1F600"
    // give nothing.
    if (error != std::errc() || end != text.data() + text.size() || text.size() > 4) return std::nullopt;
    return unit;
}

}  // namespace

void NameCheckInfo::Init() {
    valid_.AddRange(u'0', u'9');
    valid_.AddRange(u'A', u'Z');
    valid_.AddRange(u'a', u'z');
    valid_.Add(acceptNameCode);
    AddCharacters(valid_, "whitelist.txt");
    for (const std::string& line : LinesOf("unicodezone.txt")) {
        auto fields = Engine::Split(line, ",");  // The first and the last unit of a range, and its name.
        if (fields.size() < 3) continue;
        auto first = ReadUnit(fields[0]), last = ReadUnit(fields[1]);
        // A range with an unreadable end is skipped as a whole.
        if (first && last) valid_.AddRange(*first, *last);
    }
    entered_.Add(u"\n\r\t ");
    AddCharacters(entered_, "com_enter_whitelist.txt");
}

}  // namespace BKPublic::WordsCheck
