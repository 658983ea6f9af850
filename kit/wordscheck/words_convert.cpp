#include "kit/wordscheck/words_convert.h"

#include <array>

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

struct Character {
    char16_t normal;
    std::uint8_t traits;
};

class Characters {
public:
    Characters() {
        for (unsigned c = 0; c < all_.size(); ++c) all_[c].normal = static_cast<char16_t>(c);
        for (std::size_t i = 0; i + 1 < simplifiedCharacters.size(); i += 2)
            all_[simplifiedCharacters[i]].normal = simplifiedCharacters[i + 1];
        for (char16_t c = 0xFF00; c <= 0xFF5E; ++c) all_[c].normal = c - 0xFEE0;
        for (Character& character : all_)
            if (IsLetter(character.normal)) character.normal |= 0x20;

        Mark(u" ", Blank);
        Mark(u"#", NumberSign);
        Mark(u"0123456789", Digit);
        Mark(u"abcdefghijklmnopqrstuvwxyz", Letter);
        Mark(serialCodes, SerialCode);
        Mark(phoneStarts, PhoneStart);
        Mark(phoneDigits, PhoneDigit);
        for (unsigned c = 0; c < all_.size(); ++c)
            if (IsChinese(static_cast<char16_t>(c))) all_[c].traits |= Chinese;
        // Whatever becomes a character has its traits.
        for (Character& character : all_) character.traits = all_[character.normal].traits;
    }

    const Character& operator[](char16_t c) const { return all_[c]; }

private:
    void Mark(std::u16string_view characters, Trait trait) {
        for (char16_t c : characters) all_[c].traits |= trait;
    }

    std::array<Character, 0x10000> all_{};
};

const Characters& AllCharacters() {
    static const Characters all;
    return all;
}

}  // namespace

NormalText WordsConvert::ShieldConvet(std::string_view text) {
    const Characters& characters = AllCharacters();
    NormalText result;
    const char* at = text.data();
    const char* const end = at + text.size();
    auto byte = [&](int i) { return static_cast<unsigned char>(at[i]); };
    // Nearly all characters have one byte or three. From the first other one on, the general way is taken.
    result.units.resize_and_overwrite(text.size(), [&](char16_t* units, std::size_t) {
        char16_t* next = units;
        while (at != end) {
            unsigned c = byte(0);
            if (c < 0x80) {
                ++at;
            } else if ((c & 0xF0) == 0xE0 && end - at >= 3 && (byte(1) & 0xC0) == 0x80 &&
                       (byte(2) & 0xC0) == 0x80) {
                c = (c & 0x0F) << 12 | (byte(1) & 0x3F) << 6 | (byte(2) & 0x3F);
                if (c < 0x800 || (c & 0xF800) == 0xD800) break;
                at += 3;
            } else {
                break;
            }
            const Character& character = characters[static_cast<char16_t>(c)];
            *next++ = character.normal;
            result.traits |= character.traits;
        }
        return static_cast<std::size_t>(next - units);
    });
    if (at == end) return result;
    for (char16_t c : Engine::ToUtf16({at, end})) {
        result.units += characters[c].normal;
        result.traits |= characters[c].traits;
    }
    return result;
}

unsigned WordsConvert::TraitsOf(char16_t normal) { return AllCharacters()[normal].traits; }

}  // namespace BKPublic::WordsCheck
