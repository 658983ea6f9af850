#include "kit/wordscheck/entry_starts.h"

#include <algorithm>

namespace BKPublic::WordsCheck {

void EntryStarts::Add(std::u16string_view entry) {
    char16_t first = entry[0];
    if (std::min(entry.find(u'&'), entry.size()) < 2) {
        singles_.AddRange(first, first);
        hasSingles_ = true;
    } else {
        AddPair(first, entry[1]);
    }
    AddPair(first, u' ');  // Players write blanks between the characters of a word.
}

void EntryStarts::AddPair(char16_t first, char16_t second) {
    marks_.set(PlaceOf(first, second));
    moreMarks_.set(PlaceOf(second, first));
}

std::size_t EntryStarts::NextIn(const std::u16string& text, std::size_t place) const {
    const char16_t* units = text.data();  // A zero stands behind its end.
    std::size_t length = text.size();
    while (place < length && !MayHave(units[place], units[place + 1])) ++place;
    return place;
}

}  // namespace BKPublic::WordsCheck
