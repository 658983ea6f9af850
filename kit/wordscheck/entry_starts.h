#pragma once

#include <bitset>
#include <string>

#include "kit/wordscheck/character_set.h"

namespace BKPublic::WordsCheck {

// How the entries of some dictionaries begin, so that one look at a text tells where to search. Each pair of
// first characters is marked in two tables, by its hashes. Other pairs are hardly ever marked in both, so
// nearly all places of a text are done with after a look at the first.
class EntryStarts {
public:
    void Add(std::u16string_view entry);

    bool MayHave(char16_t first, char16_t second) const {
        return (marks_[PlaceOf(first, second)] && moreMarks_[PlaceOf(second, first)]) ||
               (hasSingles_ && singles_.Has(first));
    }
    // The first place from there on where an entry may begin or a blank hides whether one does; the text's
    // length when there is none.
    std::size_t NextIn(const std::u16string& text, std::size_t place) const;

private:
    static constexpr unsigned bits = 19;
    static std::size_t PlaceOf(char16_t a, char16_t b) {
        return (a * 0x9E3779B1u + b * 0x85EBCA77u) >> (32 - bits);
    }
    void AddPair(char16_t first, char16_t second);

    std::bitset<1 << bits> marks_, moreMarks_;
    CharacterSet singles_;  // Anything may follow these.
    bool hasSingles_ = false;
};

}  // namespace BKPublic::WordsCheck
