/*
 * Does the searching for the chat checks. For masking, ShieldWords, JumpFind and ShieldSpecialNum
 * each go over the converted text and collect places, and Mask puts the stars there. For stopping
 * a text, IsNewContainListValue only asks whether some entry stands in it. The searches for
 * entries hop from one possible start to the next with EntryStarts, and white lines can excuse
 * what they find.
 */
#include "kit/wordscheck/check_comon.h"

#include <algorithm>

#include "engine/base/text.h"
#include "kit/wordscheck/compound_search.h"
#include "kit/wordscheck/special_code.h"

namespace BKPublic::WordsCheck {
namespace {

constexpr auto npos = std::u16string_view::npos;

// A white line stands here, and it holds the entry.
bool IsWhite(std::u16string_view textFromHere, const CShieldLevel& entry, const WhiteLines& white) {
    return std::ranges::any_of(white, [&](const std::u16string& line) {
        // The white line has to begin at the same place as the entry: "笨蛋糕" excuses "笨蛋" in
        // "小笨蛋糕店", while a line "小笨蛋" would not, because the text from 笨 on does not start with
        // it.
        return textFromHere.starts_with(line) && line.contains(entry.strShield);
    });
}

// Marks all but blanks.
void Ban(std::u16string_view text, std::size_t first, std::size_t last, Places& banned) {
    for (std::size_t place = first; place <= last; ++place)
        if (text[place] != u' ') banned.push_back(place);
}

// Tells each forbidden number's first and last place, until `found` wants no more.
void FindBadNumbers(const CheckedText& text, auto found) {
    if (!(text.normal.traits & Digit)) return;
    std::u16string_view units = text.normal.units;
    bool inNumber = false;
    for (std::size_t place = 0; place < units.size(); ++place) {
        bool begins = IsDigit(units[place]) && !text.ranges.Has(place);
        if (!std::exchange(inNumber, begins) && begins) {
            std::size_t end = SpecialCode::FindBadNumEnd(units, place);
            if (end == npos || text.ranges.Reject(place, end)) continue;
            if (!found(place, end)) return;
            place = end;
        }
    }
}

std::u16string Without(std::u16string_view text, std::u16string_view line) {
    std::u16string rest;
    // An empty line fits everywhere and would never move `place` on, so it is ruled out first.
    for (std::size_t place = 0; place < text.size();)
        if (!line.empty() && text.substr(place).starts_with(line))
            place += line.size();
        else
            rest += text[place++];
    return rest;
}

// The entry stands only in white lines.
bool IsWhiteProtect(std::u16string_view text, std::u16string_view entry, const WhiteLines& white) {
    return std::ranges::any_of(white, [&](const std::u16string& line) {
        return line.contains(entry) && !Without(text, line).contains(entry);
    });
}

// The same for compounds, whose parts need only stand in order, so a plain search for the entry
// with its "&" would not do.
bool IsWhiteProtectMatch(std::u16string_view text, std::u16string_view entry, const WhiteLines& white) {
    return std::ranges::any_of(white, [&](const std::u16string& line) {
        return HoldsInOrder(line, entry) && !HoldsInOrder(Without(text, line), entry);
    });
}

}  // namespace

void CheckComon::ShieldWords(const CheckedText& text, const DictStringList& dictionary,
                             const WhiteLines& white, Places& banned) {
    const std::u16string& units = text.normal.units;  // A zero stands behind its end.
    const EntryStarts& starts = dictionary.Starts();
    for (auto place = starts.NextIn(units, text.firstEntry); place < units.size();
         place = starts.NextIn(units, place + 1)) {
        // Blanks inside a word do not count, so for "b a d" the pair to look up is b and a. If
        // only blanks follow, the zero behind the end stops the loop.
        std::size_t next = place + 1;
        while (units[next] == u' ') ++next;
        if (!starts.MayHave(units[place], units[next]) || text.ranges.Has(place)) continue;
        const auto* bucket = dictionary.words.At(units[place]);
        if (!bucket) continue;
        std::u16string_view fromHere = std::u16string_view(units).substr(place);
        // The first entry that fits wins, so the order in the bucket matters: were "bad" before
        // "badger", "badger" would become "***ger".
        for (const CShieldLevel& entry : *bucket) {
            std::size_t end = FindEnd(fromHere, 0, entry.strShield);
            // An excused entry does not end the search, as another one in the bucket may still fit
            // here.
            if (end == npos || IsWhite(fromHere, entry, white)) continue;
            // "8964" must not be masked in "18964", which only ShieldSpecialNum can tell, as it
            // looks at whole numbers.
            if (SpecialCode::IsBadNum(entry.strShield)) break;  // Those have a rule of their own.
            if (text.ranges.Reject(place, place + end)) break;
            Ban(units, place, place + end, banned);
            // Moves to the last unit of the word, and the loop goes on behind it, so finds do not
            // overlap.
            place += end;
            break;
        }
    }
}

void CheckComon::JumpFind(const CheckedText& text, const DictStringList& dictionary, const WhiteLines& white,
                          Places& banned) {
    const std::u16string& units = text.normal.units;
    CompoundSearch search(units);
    for (auto place = dictionary.Starts().NextIn(units, text.firstEntry); place < units.size();
         place = dictionary.Starts().NextIn(units, place + 1)) {
        const auto* bucket = dictionary.compounds.At(units[place]);
        if (!bucket || text.ranges.Has(place)) continue;
        std::u16string_view fromHere = std::u16string_view(units).substr(place);
        for (const CShieldLevel& entry : *bucket) {
            // This end is a place in the whole text, while the one in ShieldWords counts from the
            // start of the word.
            std::size_t end = search.FindEnd(place, entry);
            if (end == npos || IsWhite(fromHere, entry, white)) continue;
            if (text.ranges.Reject(place, end)) break;
            // What stands between the parts is masked too, so "红a绿" becomes three stars.
            Ban(units, place, end, banned);
            place = end;
            break;
        }
    }
}

void CheckComon::ShieldSpecialNum(const CheckedText& text, Places& banned) {
    FindBadNumbers(text, [&](std::size_t first, std::size_t last) {
        Ban(text.normal.units, first, last, banned);
        return true;
    });
}

bool CheckComon::IsHaveSpecialNum(const CheckedText& text) {
    bool has = false;
    FindBadNumbers(text, [&](std::size_t, std::size_t) {
        has = true;
        // One number is enough, so the search ends here.
        return false;
    });
    return has;
}

// Compares units exactly, so the caller has to take blanks out of the text first, and `from` must
// be a place in that same text.
bool CheckComon::IsNewContainListValue(const std::u16string& text, const DictStringList& dictionary,
                                       const WhiteLines& white, std::size_t from) {
    CompoundSearch search(text);
    auto stands = [&](std::size_t place, const CShieldLevel& entry) {
        std::u16string_view word = entry.strShield;
        // An entry counts if it stands there literally or, when it has "&", if its parts follow
        // each other as its level allows. Each way has its own test for white lines.
        return (std::u16string_view(text).substr(place).starts_with(word) &&
                !IsWhiteProtect(text, word, white)) ||
               (word.contains(u'&') && search.FindEnd(place, entry) != npos &&
                !IsWhiteProtectMatch(text, word, white));
    };
    for (auto place = dictionary.Starts().NextIn(text, from); place < text.size();
         place = dictionary.Starts().NextIn(text, place + 1))
        for (const DictionaryShelf* shelf : {&dictionary.compounds, &dictionary.words}) {
            const auto* bucket = shelf->At(text[place]);
            if (bucket && std::ranges::any_of(*bucket, [&](auto& entry) { return stands(place, entry); }))
                return true;
        }
    return false;
}

// Gives the place of the word's last unit, skipping blanks in the text: "bad" in "b a d!" ends at
// 4. The word must not be empty, since its first unit is read before its size is compared, and a
// word with a blank in it cannot match past that blank.
std::size_t CheckComon::FindEnd(std::u16string_view text, std::size_t start, std::u16string_view word) {
    for (std::size_t place = start, i = 0; place < text.size(); ++place) {
        if (text[place] == u' ') continue;
        if (text[place] != word[i]) return npos;
        if (++i == word.size()) return place;
    }
    return npos;
}

std::string CheckComon::Mask(const std::string& text, const Places& banned) {
    // With nothing to mask the text goes back byte for byte; otherwise it passes through UTF-16,
    // where damaged bytes turn into replacement characters.
    if (banned.empty()) return text;
    std::u16string masked = Engine::ToUtf16(text);
    for (std::size_t place : banned) masked[place] = u'*';
    return Engine::ToUtf8(masked);
}

}  // namespace BKPublic::WordsCheck
