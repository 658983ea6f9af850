/*
 * Answers whether a UTF-16 unit belongs to a set or a class with one look-up or comparison. The
 * set has a bit for each value a char16_t can have, so no index needs a check.
 */
#pragma once

#include <bitset>
#include <string_view>

namespace BKPublic::WordsCheck {

// A set of UTF-16 units that answers at once.
class CharacterSet {
public:
    CharacterSet() = default;
    explicit CharacterSet(std::u16string_view characters) { Add(characters); }

    void Add(std::u16string_view characters) {
        for (char16_t c : characters) characters_.set(c);
    }
    void AddRange(char16_t first, char16_t last) {
        // Counts in unsigned, because a char16_t would wrap after 0xFFFF and the loop would not
        // end.
        for (unsigned c = first; c <= last; ++c) characters_.set(c);
    }
    bool Has(char16_t c) const { return characters_[c]; }

private:
    std::bitset<0x10000> characters_;
};

constexpr bool IsDigit(char16_t c) { return c >= u'0' && c <= u'9'; }
constexpr bool IsLetter(char16_t c) { return (c >= u'a' && c <= u'z') || (c >= u'A' && c <= u'Z'); }
constexpr bool IsChinese(char16_t c) { return c >= 0x4E00 && c <= 0x9FBF; }

}  // namespace BKPublic::WordsCheck
