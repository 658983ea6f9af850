/*
 * Marks the places of a text that must stay as they are, one flag for each unit. The constructor
 * collects them from three sources, and each goes through Protect, which creates the flags when
 * first needed. The checks then ask with Has or Reject, or let Blank hide the places.
 */
#include "kit/wordscheck/protected_ranges.h"

#include <algorithm>

#include "engine/base/text.h"
#include "kit/wordscheck/character_set.h"

namespace BKPublic::WordsCheck {
namespace {

bool IsFace(int number) {
    static const auto faces = ParseRange("1,118|122,130|180,186|190,193");
    return std::ranges::any_of(faces, [&](const RangeU16& range) { return range.Has(number); });
}

// How many digits after a "#" make the number of a face, at most three.
std::size_t FaceDigits(std::u16string_view text) {
    std::size_t length = 0;
    // The longest number that is a face wins: "119" gives 2, since 11 is a face and 119 is not. A
    // leading zero ends the search with 0.
    for (std::size_t i = 0, number = 0; i < std::min<std::size_t>(text.size(), 3) && IsDigit(text[i]); ++i) {
        number = number * 10 + (text[i] - u'0');
        if (number == 0) break;
        if (IsFace(static_cast<int>(number))) length = i + 1;
    }
    return length;
}

}  // namespace

std::vector<RangeU16> ParseRange(std::string_view text) {
    std::vector<RangeU16> ranges;
    if (text.empty()) return ranges;
    for (const std::string& part : Engine::Split(text, "|")) {
        auto fields = Engine::Split(part, ",");
        if (fields.size() != 2) continue;
        auto begin = Engine::ParseNumber<std::uint16_t>(fields[0]),
             end = Engine::ParseNumber<std::uint16_t>(fields[1]);
        // A bad part is dropped alone: "5,2|7,9" gives only 7 to 9.
        if (begin && end && *begin <= *end) ranges.push_back({*begin, *end});
    }
    return ranges;
}

ProtectedRanges::ProtectedRanges(const NormalText& text, std::string_view strOutProtect) {
    // Phrases come before faces, because AddFaces hides what is protected so far.
    if (ProtectedPhrases::MayBeIn(text)) AddPhrases(text.units);
    if (text.traits & NumberSign) AddFaces(text.units);
    for (const RangeU16& range : ParseRange(strOutProtect)) Protect(range, text.units.size());
}

void ProtectedRanges::Protect(const RangeU16& range, std::size_t length) {
    places_.resize(length);
    // A range that runs past the text is cut: 2 to 9 in a text of 4 marks 2 and 3.
    for (std::size_t place = range.Begin; place <= range.End && place < length; ++place)
        places_[place] = true;
}

bool ProtectedRanges::Reject(std::size_t first, std::size_t last) const {
    for (std::size_t place = first; place <= last && !Empty(); ++place)
        if (Has(place)) return true;
    return false;
}

// Overwrites without changing the length, so places stay valid. The text must be at least as long
// as the one the ranges were made for.
void ProtectedRanges::Blank(std::u16string& text) const {
    for (std::size_t place = 0; place < places_.size(); ++place)
        if (places_[place]) text[place] = u' ';
}

void ProtectedRanges::AddPhrases(std::u16string_view text) {
    for (std::size_t place = 0; place < text.size(); ++place)
        if (std::size_t length = ProtectedPhrases::LengthAt(text, place)) {
            // A phrase of 5 at place 4 marks 4 to 8. The loop's own step then leads to 9.
            Protect({place, place + length - 1}, text.size());
            place += length - 1;
        }
}

void ProtectedRanges::AddFaces(std::u16string text) {
    // Works on a copy of the text. A "#" within an allowed phrase is blanked here and so begins no
    // face.
    Blank(text);
    for (auto sign = text.find(u'#'); sign != text.npos; sign = text.find(u'#', sign + 1))
        if (std::size_t digits = FaceDigits(std::u16string_view(text).substr(sign + 1)))
            Protect({sign, sign + digits}, text.size());
}

}  // namespace BKPublic::WordsCheck
