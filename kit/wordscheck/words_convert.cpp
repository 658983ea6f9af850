/*
 * Brings text to one normal form and notes which kinds of characters it holds, so that a check can
 * tell early whether it applies. A table for all 65536 UTF-16 units is filled on first use and
 * shared from then on. ShieldConvet turns UTF-8 into such units, replaces them by their normal
 * forms and gathers the traits of the results.
 */
#include "kit/wordscheck/words_convert.h"

#include <array>
#include <cstring>

#include "engine/base/text.h"
#include "kit/wordscheck/character_set.h"
#include "kit/wordscheck/simplified_characters.h"

namespace BKPublic::WordsCheck {
namespace {

constexpr auto serialCodes =
    u"0123456789ⅰⅱⅲⅳⅴⅵⅶⅷⅸⅹ⒈⒉⒊⒋⒌⒍⒎⒏⒐⒑⒒⒓⒔⒕⒖⒗⒘⒙⒚⒛⑴⑵⑶⑷⑸⑹⑺⑻⑼⑽⑾⑿⒀⒁⒂⒃⒄⒅⒆⒇"
    u"①②③④⑤⑥⑦⑧⑨❶❷❸❹❺❻❼❽❾㈠㈡㈢㈣㈤㈥㈦㈧㈨ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩⅪⅫ"
    u"零一二三四五六七八九零壹贰叁肆伍陆柒捌玖➀➁➂➃➄➅➆➇➈➊➋➌➍➎➏➐➑➒lIO〇|БзЗбЧ";
constexpr auto phoneStarts = u"1①⑴⒈";
constexpr auto phoneDigits = u"0123456789①②③④⑤⑥⑦⑧⑨⑴⑵⑶⑷⑸⑹⑺⑻⑼⒈⒉⒊⒋⒌⒍⒎⒏⒐";

struct Characters {
    Characters() {
        // A char16_t would wrap to 0 before it reached 65536, hence the unsigned.
        for (unsigned c = 0; c < normal.size(); ++c) normal[c] = static_cast<char16_t>(c);
        for (std::size_t i = 0; i + 1 < simplifiedCharacters.size(); i += 2)
            normal[simplifiedCharacters[i]] = simplifiedCharacters[i + 1];
        for (char16_t c = 0xFF00; c <= 0xFF5E; ++c) normal[c] = c - 0xFEE0;
        // Has to follow the full-width forms: Ａ becomes A above and a here.
        for (char16_t& c : normal)
            if (IsLetter(c)) c |= 0x20;

        Mark(u" ", Blank);
        Mark(u"#", NumberSign);
        Mark(u"0123456789", Digit);
        Mark(u"abcdefghijklmnopqrstuvwxyz", Letter);
        Mark(serialCodes, SerialCode);
        Mark(phoneStarts, PhoneStart);
        Mark(phoneDigits, PhoneDigit);
        for (unsigned c = 0; c < normal.size(); ++c)
            if (IsChinese(static_cast<char16_t>(c))) traits[c] |= Chinese;
    }

    std::array<char16_t, 0x10000> normal;
    WordsConvert::TraitTable traits{};  // Of normal characters.

private:
    void Mark(std::u16string_view characters, Trait trait) {
        // Traits add up: 1 is a Digit, a SerialCode, a PhoneStart and a PhoneDigit.
        for (char16_t c : characters) traits[c] |= trait;
    }
};

const Characters& AllCharacters() {
    static const Characters all;
    return all;
}

// The character of three bytes that begins here, or 0. A byte must follow them.
unsigned ThreeBytes(const char* at) {
    std::uint32_t bytes;
    std::memcpy(&bytes, at, sizeof bytes);
    // Expects the first byte in the lowest place, as little-endian machines have it. 猫 is E7 8C
    // AB, and 0x7000, 0x300 and 0x2B make 0x732B.
    if ((bytes & 0xC0C0F0) != 0x8080E0) return 0;
    unsigned c = (bytes & 0x0F) << 12 | (bytes >> 2 & 0xFC0) | (bytes >> 16 & 0x3F);
    bool isHalfOfPair = (c & 0xF800) == 0xD800;
    // Overlong forms and halves of pairs are not valid UTF-8 and are left to the general way.
    return c < 0x800 || isHalfOfPair ? 0 : c;
}

}  // namespace

NormalText WordsConvert::ShieldConvet(const std::string& text) {
    const Characters& characters = AllCharacters();
    NormalText result;
    std::size_t taken = 0;
    // Nearly all characters have one byte or three. From the first other one on, the general way is taken.
    result.units.resize_and_overwrite(text.size(), [&](char16_t* units, std::size_t) {
        const char *at = text.data(), *end = at + text.size();
        char16_t* next = units;
        unsigned traits = 0;
        while (at != end) {
            unsigned c = static_cast<unsigned char>(*at), length = 1;
            if (c >= 0x80) {
                // Any other length ends the loop with at still on the character's first byte. For
                // the last character, the zero that ends the string is the fourth byte that
                // ThreeBytes reads.
                c = end - at >= 3 ? ThreeBytes(at) : 0;
                length = 3;
                if (c == 0) break;
            }
            at += length;
            *next = characters.normal[c];
            traits |= characters.traits[*next++];
        }
        result.traits = traits;
        taken = static_cast<std::size_t>(at - text.data());
        return static_cast<std::size_t>(next - units);
    });
    if (taken == text.size()) return result;
    // In "aé猫" this begins at é, with taken at 1, and does 猫 too.
    for (char16_t c : Engine::ToUtf16(std::string_view(text).substr(taken))) {
        c = characters.normal[c];
        result.units += c;
        result.traits |= characters.traits[c];
    }
    return result;
}

// Indexed by normal characters, so a capital letter has to be converted before it is looked up as
// a Letter.
const WordsConvert::TraitTable& WordsConvert::Traits() { return AllCharacters().traits; }

}  // namespace BKPublic::WordsCheck
