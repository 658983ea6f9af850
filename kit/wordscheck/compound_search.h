#pragma once

#include <string_view>
#include <unordered_set>

#include "kit/wordscheck/dict_string_list.h"

namespace BKPublic::WordsCheck {

// Looks for compounds from one place of a text after the other. What can't come any more isn't looked for
// again, so that long texts take no longer than they must.
class CompoundSearch {
public:
    explicit CompoundSearch(std::u16string_view text) : text_(text) {}

    // Where the last part of the entry ends when its first part stands at `start` and the others follow
    // closely enough; npos when they don't.
    std::size_t FindEnd(std::size_t start, const CShieldLevel& entry);

private:
    std::size_t FindPart(std::size_t start, std::size_t last, std::u16string_view part,
                         const CShieldLevel& entry);

    std::u16string_view text_;
    std::unordered_set<const CShieldLevel*> over_;  // A part of these isn't in the rest of the text.
};

// Whether the entry's parts stand anywhere in the text in their order, however far apart.
bool HoldsInOrder(std::u16string_view text, std::u16string_view entry);

}  // namespace BKPublic::WordsCheck
