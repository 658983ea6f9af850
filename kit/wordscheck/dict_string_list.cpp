/*
 * Turns dictionary lines and later increments into normalized entries and files them by first
 * character, plain words on one shelf and compounds on another. Init empties both shelves and
 * refills them; the two New methods then change them in place. Added and removed texts pass
 * through the same conversion, so a removal finds what was added, however it was written. Adding
 * also marks the shared starts, which tell searches where to look.
 */
#include "kit/wordscheck/dict_string_list.h"

#include <algorithm>

#include "engine/base/text.h"
#include "kit/wordscheck/words_convert.h"

namespace BKPublic::WordsCheck {
namespace {

// Entries are written as people write, and looked for in normal texts.
std::u16string Normal(std::string_view text) { return WordsConvert::ShieldConvet(std::string(text)).units; }

bool IsLonger(const CShieldLevel& a, const CShieldLevel& b) {
    return a.strShield.size() > b.strShield.size();
}

}  // namespace

// Pages are made when first needed. 猫 is U+732B, so its entries lie in page 0x73, slot 0x2B.
DictionaryShelf::Bucket& DictionaryShelf::BucketFor(const CShieldLevel& entry) {
    char16_t first = entry.strShield[0];
    auto& page = pages_[first >> 8];
    if (!page) page = std::make_unique<Page>();
    return (*page)[first & 0xFF];
}

void DictionaryShelf::Append(CShieldLevel entry) { BucketFor(entry).push_back(std::move(entry)); }

void DictionaryShelf::InsertByLength(CShieldLevel entry) {
    Bucket& bucket = BucketFor(entry);
    // Needs a bucket already sorted by falling length: with lengths 4, 3, 3, 2 a new 3 goes in
    // front of the 2.
    bucket.insert(std::ranges::upper_bound(bucket, entry, IsLonger), std::move(entry));
}

void DictionaryShelf::SortByLength() {
    for (const auto& page : pages_)
        for (std::size_t i = 0; page && i < page->size(); ++i) std::ranges::stable_sort((*page)[i], IsLonger);
}

// The text must not be empty, since its first character picks the bucket. At makes no page, so an
// unknown word costs no memory.
void DictionaryShelf::RemoveFirst(std::u16string_view text) {
    auto* bucket = const_cast<Bucket*>(At(text[0]));
    if (!bucket) return;
    auto entry = std::ranges::find(*bucket, text, &CShieldLevel::strShield);
    if (entry != bucket->end()) bucket->erase(entry);
}

void DictionaryShelf::RemoveLast(std::u16string_view text) {
    auto* bucket = const_cast<Bucket*>(At(text[0]));
    if (!bucket) return;
    auto entry =
        std::find_if(bucket->rbegin(), bucket->rend(), [&](auto& each) { return each.strShield == text; });
    // The base of a reverse iterator points one behind its element, hence the step to the next.
    if (entry != bucket->rend()) bucket->erase(std::next(entry).base());
}

void DictStringList::Init(const std::vector<std::string>& lines) {
    words = {};
    compounds = {};
    for (std::string_view line : lines) {
        auto comma = line.find(',');
        if (comma == 0 || comma == line.npos) continue;
        auto level = line.substr(comma + 1);
        auto number = Engine::ParseNumber<int>(level.substr(0, level.find(',')));
        if (!number) continue;
        CShieldLevel entry{Normal(line.substr(0, comma)), *number};
        // Marks are only added here. An owner who wants to be rid of old ones must clear the
        // starts before Init.
        starts_.Add(entry.strShield);
        auto joint = entry.strShield.find(u'&');
        bool isCompound = kind_ == DictionaryKind::Sentences || (joint != 0 && joint != entry.strShield.npos);
        (isCompound ? compounds : words).Append(std::move(entry));
    }
    // Names and sentences keep the order of their lines. Sorting once at the end spares an ordered
    // insertion per line.
    if (kind_ != DictionaryKind::Words) return;
    words.SortByLength();
    compounds.SortByLength();
}

void DictStringList::NewAddShildWord(const LevelWords& added) {
    for (CShieldLevel& entry : ReadEntries(added)) {
        starts_.Add(entry.strShield);
        bool isCompound = kind_ == DictionaryKind::Sentences || entry.strShield.contains(u'&');
        DictionaryShelf& shelf = isCompound ? compounds : words;
        // A plain append would break the falling order that InsertByLength relies on.
        kind_ == DictionaryKind::Words ? shelf.InsertByLength(std::move(entry))
                                       : shelf.Append(std::move(entry));
    }
}

// The level isn't compared, only the normalized text. Marks in the starts stay, as other entries
// may share them.
void DictStringList::NewDelShildWord(const LevelWords& removed) {
    for (const auto& [level, texts] : removed)
        for (const std::string& text : texts) {
            std::u16string word = Normal(text);
            if (word.empty()) continue;
            words.RemoveFirst(word);
            compounds.RemoveFirst(word);
        }
}

std::vector<CShieldLevel> ReadEntries(const LevelWords& words) {
    std::vector<CShieldLevel> entries;
    for (const auto& [level, texts] : words)
        if (auto number = Engine::ParseNumber<int>(level))
            for (const std::string& text : texts)
                if (!text.empty()) entries.push_back({Normal(text), *number});
    return entries;
}

}  // namespace BKPublic::WordsCheck
