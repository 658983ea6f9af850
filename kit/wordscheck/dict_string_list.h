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

// Entries by their first character.
class DictionaryShelf {
public:
    using Bucket = std::vector<CShieldLevel>;

    // The entries that may stand where a text has these two characters, in the order in which they are tried;
    // nothing where none can.
    const Bucket* At(char16_t first, char16_t second) const {
        if (!(hasPairs_ && pairs_[PairOf(first, second)]) && !(hasSingles_ && singles_.Has(first))) [[likely]]
            return nullptr;
        return At(first);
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
    static constexpr unsigned pairBits = 19;
    static unsigned PairOf(char16_t first, char16_t second) {
        return (first * 0x9E3779B1u + second * 0x85EBCA77u) >> (32 - pairBits);
    }
    Bucket& BucketFor(const CShieldLevel& entry);

    using Page = std::array<Bucket, 256>;
    std::array<std::unique_ptr<Page>, 256> pages_;
    bool empty_ = true;
    // How the entries begin. This spares nearly all places of a text the search for a bucket.
    std::bitset<1 << pairBits> pairs_;
    CharacterSet singles_;  // The first part of these entries is one character.
    bool hasPairs_ = false, hasSingles_ = false;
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
