#pragma once

#include <array>
#include <bitset>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "kit/wordscheck/character_set.h"

namespace BKPublic::WordsCheck {

// Words by the text of their level: what the server and the scripts add and take away.
using LevelWords = Engine::OrderedMap<std::string, std::vector<std::string>>;

// A forbidden word, or a compound "a&b", whose parts stand in a text in this order. The level tells how far
// apart they may be.
struct CShieldLevel {
    std::u16string strShield;
    int iLevel = 0;
};

// The first two characters of many entries. Each pair is marked in two tables, by its hashes. Other pairs are
// hardly ever marked in both, so nearly all places of a text are done with after a look at the first.
class EntryStarts {
public:
    void Add(char16_t first, char16_t second) {
        marks_.set(PlaceOf(first, second));
        moreMarks_.set(PlaceOf(second, first));
    }
    void AddAnyAfter(char16_t first) {
        singles_.AddRange(first, first);
        hasSingles_ = true;
    }
    bool MayHave(char16_t first, char16_t second) const {
        return (marks_[PlaceOf(first, second)] && moreMarks_[PlaceOf(second, first)]) ||
               (hasSingles_ && singles_.Has(first));
    }

private:
    static constexpr unsigned bits = 19;
    static std::size_t PlaceOf(char16_t a, char16_t b) {
        return (a * 0x9E3779B1u + b * 0x85EBCA77u) >> (32 - bits);
    }

    std::bitset<1 << bits> marks_, moreMarks_;
    CharacterSet singles_;
    bool hasSingles_ = false;
};

// Entries by their first character.
class DictionaryShelf {
public:
    using Bucket = std::vector<CShieldLevel>;

    // The first place from there on where an entry may begin or a blank hides whether one does; the text's
    // length when there is none.
    std::size_t NextStart(const std::u16string& text, std::size_t place) const;
    // The entries that may stand where a text has these two characters, in the order in which they are tried;
    // nothing where none can.
    const Bucket* At(char16_t first, char16_t second) const {
        return starts_.MayHave(first, second) ? At(first) : nullptr;
    }
    const Bucket* At(char16_t first) const {
        const auto& page = pages_[first >> 8];
        return page ? &(*page)[first & 0xFF] : nullptr;
    }
    bool Empty() const { return empty_; }

    void Append(CShieldLevel entry);
    void InsertByLength(CShieldLevel entry);  // Behind all that are as long or longer.
    void SortByLength();
    void RemoveFirst(std::u16string_view text);
    void RemoveLast(std::u16string_view text);

private:
    Bucket& BucketFor(const CShieldLevel& entry);

    using Page = std::array<Bucket, 256>;
    std::array<std::unique_ptr<Page>, 256> pages_;
    bool empty_ = true;
    EntryStarts starts_;
};

enum class DictionaryKind { Words = 1, Sentences, Names };

// The dictionary of one check.
class DictStringList {
public:
    explicit DictStringList(DictionaryKind kind) : kind_(kind) {}

    // Lines are a word, a comma and its level. Others are skipped.
    void Init(const std::vector<std::string>& lines);
    void NewAddShildWord(const LevelWords& words);
    void NewDelShildWord(const LevelWords& words);  // One entry for each word.

    // Of chat words the longest is tried first, of names and sentences the oldest.
    DictionaryShelf words, compounds;

private:
    DictionaryKind kind_;
};

// The entries of an increment, in its order.
std::vector<CShieldLevel> ReadEntries(const LevelWords& words);

}  // namespace BKPublic::WordsCheck
