/*
 * Finds numbers that a plain comparison of words would miss, such as digits scattered through a
 * sentence. It relies on the traits of WordsConvert, which hold for normal characters, so texts go
 * through ShieldConvet first. ProtectLink takes links out of the text for the checks made after
 * it.
 */
#include "kit/wordscheck/special_code.h"

#include <algorithm>

#include "kit/wordscheck/character_set.h"
#include "kit/wordscheck/check_comon.h"

namespace BKPublic::WordsCheck {
namespace {

constexpr std::u16string_view sListBadNum[] = {u"8964", u"1989", u"918", u"512", u"911"};
constexpr std::u16string_view phoneWords[] = {u"电话", u"手机", u"号码"};
constexpr int numSeiralSpace = 5;  // So many other characters may stand between two digits.
constexpr int phoneLength = 10;

}  // namespace

void SpecialCode::ProtectLink(NormalText& text) {
    constexpr std::u16string_view begin = u"#s('", end = u"')";
    if (!(text.traits & NumberSign)) return;
    std::u16string& units = text.units;
    for (auto link = units.find(begin); link != units.npos; link = units.find(begin, link)) {
        // The search starts one unit past the opening, so a link holds at least one character. In
        // "a#s('x')b" seven units become blanks and b keeps its place.
        auto close = units.find(end, link + begin.size() + 1);
        if (close == units.npos) return;
        std::fill(units.begin() + link, units.begin() + close + end.size(), u' ');
        text.traits |= Blank;
    }
}

// With five others between, 1abcde2 gives 2; a sixth ends the run, and 1abcdef2 gives 1.
int SpecialCode::GetSerialNumCodeNum(std::u16string_view text) {
    const auto& traits = WordsConvert::Traits();
    int most = 0, count = 0, others = 0;
    for (char16_t c : text) {
        if (traits[c] & SerialCode) {
            most = std::max(most, ++count);
            others = 0;
        } else if (++others > numSeiralSpace) {
            count = 0;
        }
    }
    return most;
}

bool SpecialCode::CheckPhoneNumber(std::u16string_view text) {
    auto has = [](Trait trait) {
        return [=](char16_t c) { return (WordsConvert::Traits()[c] & trait) != 0; };
    };
    // The first start has the most digits after it, so later ones needn't be tried.
    auto start = std::ranges::find_if(text, has(PhoneStart));
    if (start == text.end() || std::count_if(start + 1, text.end(), has(PhoneDigit)) < phoneLength)
        return false;
    // With the other characters gone, 手-机 counts as 手机.
    std::u16string chinese;
    std::ranges::copy_if(text, std::back_inserter(chinese), IsChinese);
    return std::ranges::any_of(phoneWords, [&](auto word) { return chinese.contains(word); });
}

bool SpecialCode::IsBadNum(std::u16string_view text) {
    return std::ranges::find(sListBadNum, text) != std::end(sListBadNum);
}

std::size_t SpecialCode::FindBadNumEnd(std::u16string_view text, std::size_t start) {
    for (std::u16string_view number : sListBadNum) {
        std::size_t end = CheckComon::FindEnd(text, start, number);
        if (end == text.npos) continue;
        // A digit after the blanks means a longer number, so 918 is not found in "918 1". What
        // stands before start is not looked at.
        std::size_t next = text.find_first_not_of(u' ', end + 1);
        if (next == text.npos || !IsDigit(text[next])) return end;
    }
    return text.npos;
}

}  // namespace BKPublic::WordsCheck
