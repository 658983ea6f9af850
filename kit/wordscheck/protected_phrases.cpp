/*
 * Holds the list of allowed phrases, shared by the whole program, and finds them in a text. Reset
 * starts the list from the settings and Add extends it. MayBeIn is a cheap test for a whole text,
 * and LengthAt then decides exactly, place by place.
 */
#include <algorithm>

#include "kit/wordscheck/character_set.h"
#include "kit/wordscheck/protected_ranges.h"
#include "kit/wordscheck/words_check_settings.h"

namespace BKPublic::WordsCheck {

const Engine::SettingsGroup<WordsCheckSettings> wordsCheckSettings("wordsCheck");

namespace {

std::vector<NormalText> phrases;

bool MayStandBefore(char16_t c) { return IsChinese(c) || c == u'、' || c == u'。' || c == u'.'; }
bool MayStandBehind(char16_t c) { return IsChinese(c) || c == u'、' || c == u'。' || c == u'/'; }

}  // namespace

void ProtectedPhrases::Reset() {
    phrases.clear();
    for (const std::string& address : wordsCheckSettings->ownAddresses)
        Add(WordsConvert::ShieldConvet(address));
}

void ProtectedPhrases::Add(const NormalText& phrase) {
    bool known = std::ranges::find(phrases, phrase.units, &NormalText::units) != phrases.end();
    // An empty phrase would match at every place.
    if (!known && !phrase.units.empty()) phrases.push_back(phrase);
}

bool ProtectedPhrases::MayBeIn(const NormalText& text) {
    // A trait that the phrase has and the text lacks rules the phrase out without a search.
    return std::ranges::any_of(phrases,
                               [&](const NormalText& phrase) { return (phrase.traits & ~text.traits) == 0; });
}

std::size_t ProtectedPhrases::LengthAt(std::u16string_view text, std::size_t place) {
    if (place > 0 && !MayStandBefore(text[place - 1])) return 0;
    std::u16string_view rest = text.substr(place);
    std::size_t shortest = 0;
    for (const NormalText& phrase : phrases) {
        std::size_t length = phrase.units.size();
        // Of several phrases that fit, the shortest wins: "a.com" and "a.com/b" in "a.com/b" give
        // 5.
        if (!rest.starts_with(phrase.units) || (shortest != 0 && shortest <= length)) continue;
        if (rest.size() == length || MayStandBehind(rest[length])) shortest = length;
    }
    return shortest;
}

}  // namespace BKPublic::WordsCheck
