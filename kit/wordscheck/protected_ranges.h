#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/wordscheck/words_convert.h"

namespace BKPublic::WordsCheck {

// Places of a text, the last one included.
struct RangeU16 {
    std::size_t Begin = 0, End = 0;
    bool Has(std::size_t place) const { return Begin <= place && place <= End; }
};

// "1,118|122,130" tells two; whatever is no range is left out.
std::vector<RangeU16> ParseRange(std::string_view text);

// The places that no rule may touch: phrases that are always allowed, the codes of faces, and what the caller
// names.
class ProtectedRanges {
public:
    ProtectedRanges() = default;
    ProtectedRanges(const NormalText& text, std::string_view strOutProtect);

    bool Empty() const { return places_.empty(); }
    bool Has(std::size_t place) const { return place < places_.size() && places_[place]; }
    bool Reject(std::size_t first,
                std::size_t last) const;  // One of the places from here to there is protected.
    void Blank(std::u16string& text) const;

private:
    void Protect(const RangeU16& range, std::size_t length);
    void AddPhrases(std::u16string_view text);
    void AddFaces(std::u16string text);

    std::vector<bool> places_;  // Nothing when no place is protected.
};

// Phrases that stay where they stand alone: the maker's own addresses, and what white lists free.
class ProtectedPhrases {
public:
    static void Reset();  // To the addresses of the setting "wordsCheck.ownAddresses".
    static void Add(const NormalText& phrase);

    static bool MayBeIn(const NormalText& text);
    static std::size_t LengthAt(std::u16string_view text, std::size_t place);  // Of the phrase there, or 0.
};

}  // namespace BKPublic::WordsCheck
