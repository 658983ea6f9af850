#pragma once

#include <string>
#include <string_view>

#include "kit/wordscheck/words_convert.h"

namespace BKPublic::WordsCheck {

// Numbers that say more than numbers, and links.
class SpecialCode {
public:
    static void ProtectLink(NormalText& text);  // Blanks in place of "#s('...')".

    // How many digits stand close together, in whatever way they are written.
    static int GetSerialNumCodeNum(std::u16string_view text);
    // A phone number, and a word that says so.
    static bool CheckPhoneNumber(std::u16string_view text);
    static bool IsBadNum(std::u16string_view text);
    // Where a forbidden number that begins here ends, blanks not counted; npos when there is none.
    static std::size_t FindBadNumEnd(std::u16string_view text, std::size_t start);
};

}  // namespace BKPublic::WordsCheck
