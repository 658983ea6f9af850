#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace BKPublic::WordsCheck {

// What a text holds. Most rules need certain characters, so one look spares most texts most rules.
enum Trait : std::uint8_t {
    Blank = 1,
    Digit = 2,
    Letter = 4,
    Chinese = 8,
    NumberSign = 16,  // "#" begins links and faces.
    SerialCode = 32,  // Whatever people write in place of digits.
    PhoneStart = 64,
    PhoneDigit = 128,
};

struct NormalText {
    std::u16string units;  // One for each of the text, so places are the same in both.
    unsigned traits = 0;   // Of all its characters.
};

class WordsConvert {
public:
    // As the dictionaries are written: small letters, no full-width signs, simplified characters.
    static NormalText ShieldConvet(const std::string& text);

    using TraitTable = std::array<std::uint8_t, 0x10000>;
    static const TraitTable& Traits();  // Of each character that may be in such a text.
};

}  // namespace BKPublic::WordsCheck
