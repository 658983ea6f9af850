#pragma once

#include <bitset>
#include <string>
#include <unordered_map>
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
        if (!pairs_[PairOf(first, second)] && !singles_.Has(first)) [[likely]]
            return nullptr;
        return At(first);
    }
    const Bucket* At(char16_t first) const {
        auto bucket = buckets_.find(first);
        return bucket == buckets_.end() ? nullptr : &bucket->second;
    }
    bool Empty() const { return buckets_.empty(); }

    void Append(CShieldLevel entry);
    void InsertByLength(CShieldLevel entry);  // Behind all that are as long or longer.
    void SortByLength();
    bool RemoveFirst(std::u16string_view text);
    bool RemoveLast(std::u16string_view text);

private:
    static constexpr unsigned pairBits = 18;
    static unsigned PairOf(char16_t first, char16_t second) {
        return (first * 0x9E3779B1u + second * 0x85EBCA77u) >> (32 - pairBits);
    }
    Bucket& BucketFor(const CShieldLevel& entry);

    std::unordered_map<char16_t, Bucket> buckets_;
    // How the entries begin. This spares nearly all places of a text the search for a bucket.
    std::bitset<1 << pairBits> pairs_;
    CharacterSet singles_;  // The first part of these entries is one character.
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
