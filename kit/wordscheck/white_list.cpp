/*
 * Applies a list of allowed phrases to the dictionary. A phrase is brought to the same normal form
 * as other texts and taken out of the shelf where it would stand. A plain one that still has a
 * forbidden word inside goes to ProtectedPhrases as well.
 */
#include "kit/wordscheck/white_list.h"

#include <algorithm>

#include "engine/base/text.h"
#include "kit/wordscheck/package_lines.h"

namespace BKPublic::WordsCheck {
namespace {

std::u16string Without(std::u16string text, char16_t removed) {
    std::erase(text, removed);
    return text;
}

bool HoldsAnEntry(const DictionaryShelf& shelf, char16_t first, std::u16string_view line) {
    const auto* bucket = shelf.At(first);
    return bucket && std::ranges::any_of(*bucket, [&](const CShieldLevel& entry) {
               return line.contains(Without(entry.strShield, u'&'));
           });
}

}  // namespace

WhiteLines ApplyWhiteList(const std::string& file, DictStringList& dictionary) {
    WhiteLines white;
    if (file.empty()) return white;
    for (const std::string& line : PackageLines(shieldPackage, file)) {
        if (line.empty()) continue;
        const NormalText phrase = WordsConvert::ShieldConvet(line);
        const std::u16string& added = white.emplace_back(phrase.units);
        DictionaryShelf& shelf = added.contains(u'&') ? dictionary.compounds : dictionary.words;
        const auto* bucket = shelf.At(added[0]);
        // Asked before RemoveLast, which may empty the bucket.
        bool known = bucket && !bucket->empty();
        shelf.RemoveLast(added);
        if (&shelf == &dictionary.compounds || !known) continue;
        std::u16string plain = Without(added, u' ');
        // With "ab" in the dictionary, the phrase "a bc" becomes "abc", contains "ab" and is
        // protected. Trying its other characters finds words that begin further inside.
        for (char16_t first : added)
            if (HoldsAnEntry(dictionary.words, first, plain) ||
                HoldsAnEntry(dictionary.compounds, first, plain))
                ProtectedPhrases::Add(phrase);
    }
    return white;
}

}  // namespace BKPublic::WordsCheck
