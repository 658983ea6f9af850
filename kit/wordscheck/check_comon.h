#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/wordscheck/dict_string_list.h"
#include "kit/wordscheck/protected_ranges.h"

namespace BKPublic::WordsCheck {

// A text on its way through the rules.
struct CheckedText {
    NormalText normal;
    ProtectedRanges ranges;
    std::size_t firstEntry = 0;  // No entry of a dictionary begins before.
};

using Places = std::vector<std::size_t>;

using WhiteLines = std::vector<std::u16string>;  // Texts in which forbidden words are allowed.

// How dictionaries are looked for in texts. The first three add the places that are to be masked; each looks
// at the whole text, whatever the others found.
class CheckComon {
public:
    static void ShieldWords(const CheckedText& text, const DictStringList& dictionary,
                            const WhiteLines& white, Places& banned);
    static void JumpFind(const CheckedText& text, const DictStringList& dictionary, const WhiteLines& white,
                         Places& banned);
    static void ShieldSpecialNum(const CheckedText& text, Places& banned);
    static bool IsHaveSpecialNum(const CheckedText& text);

    // Whether an entry begins at `from` or anywhere behind it, compounds included.
    static bool IsNewContainListValue(const std::u16string& text, const DictStringList& dictionary,
                                      const WhiteLines& white, std::size_t from = 0);

    // Where a word ends that begins there, blanks not counted; npos when it doesn't.
    static std::size_t FindEnd(std::u16string_view text, std::size_t start, std::u16string_view word);

    // The text with "*" in these places.
    static std::string Mask(const std::string& text, const Places& banned);
};

}  // namespace BKPublic::WordsCheck
