#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "kit/wordscheck/entry_starts.h"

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

    const Bucket* At(char16_t first) const {  // In the order in which they are tried.
        const auto& page = pages_[first >> 8];
        return page ? &(*page)[first & 0xFF] : nullptr;
    }

    void Append(CShieldLevel entry);
    void InsertByLength(CShieldLevel entry);  // Behind all that are as long or longer.
    void SortByLength();
    void RemoveFirst(std::u16string_view text);
    void RemoveLast(std::u16string_view text);

private:
    Bucket& BucketFor(const CShieldLevel& entry);

    using Page = std::array<Bucket, 256>;
    std::array<std::unique_ptr<Page>, 256> pages_;
};

enum class DictionaryKind { Words = 1, Sentences, Names };

// The dictionary of one check.
class DictStringList {
public:
    // Adds to the starts, which several dictionaries may share.
    DictStringList(DictionaryKind kind, EntryStarts& starts) : kind_(kind), starts_(starts) {}

    // Lines are a word, a comma and its level. Others are skipped.
    void Init(const std::vector<std::string>& lines);
    void NewAddShildWord(const LevelWords& words);
    void NewDelShildWord(const LevelWords& words);  // One entry for each word.

    // Of chat words the longest is tried first, of names and sentences the oldest.
    DictionaryShelf words, compounds;
    const EntryStarts& Starts() const { return starts_; }

private:
    DictionaryKind kind_;
    EntryStarts& starts_;
};

// The entries of an increment, in its order.
std::vector<CShieldLevel> ReadEntries(const LevelWords& words);

}  // namespace BKPublic::WordsCheck
