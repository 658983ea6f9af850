#include "kit/wordscheck/compound_search.h"

#include <algorithm>

namespace BKPublic::WordsCheck {
namespace {

constexpr int highLevel = 5;  // Of compounds whose parts may stand any way apart.
constexpr std::u16string_view uncounted = u"一二三四五六七八九十￥…（）—《》、。【】‘’、“”·";

// So many Chinese characters may stand between two parts; -1 when nothing at all may.
int GapLimit(int level) { return level == 2 ? 0 : level == 3 ? 3 : level == 4 ? 6 : -1; }

std::u16string_view TakePart(std::u16string_view& entry) {
    std::u16string_view part = entry.substr(0, entry.find(u'&'));
    entry.remove_prefix(std::min(entry.size(), part.size() + 1));
    return part;
}

}  // namespace

// The first place from `start` on where the part stands, if the gap behind `last` isn't too wide.
std::size_t CompoundSearch::FindPart(std::size_t start, std::size_t last, std::u16string_view part,
                                     const CShieldLevel& entry) {
    int limit = GapLimit(entry.iLevel), between = 0;
    for (std::size_t place = start; place < text_.size(); ++place) {
        if (text_.substr(place).starts_with(part)) return place;
        if (place == last || entry.iLevel == highLevel) continue;
        if (limit < 0) return text_.npos;
        if (IsChinese(text_[place]) && !uncounted.contains(text_[place]) && ++between > limit)
            return text_.npos;
    }
    over_.insert(&entry);
    return text_.npos;
}

std::size_t CompoundSearch::FindEnd(std::size_t start, const CShieldLevel& entry) {
    std::u16string_view rest = entry.strShield, part = TakePart(rest);
    if (!text_.substr(start).starts_with(part) || over_.contains(&entry)) return text_.npos;
    std::size_t last = start + std::max<std::size_t>(part.size(), 1) - 1;
    while (!rest.empty()) {
        bool afterOne = part.size() <= 1;
        part = TakePart(rest);
        if (part.empty()) continue;
        // Longer parts may overlap by a character.
        std::size_t place = FindPart(afterOne && part.size() == 1 ? last + 1 : last, last, part, entry);
        if (place == text_.npos) return place;
        last = place + part.size() - 1;
    }
    return last;
}

bool HoldsInOrder(std::u16string_view text, std::u16string_view entry) {
    while (!entry.empty()) {
        std::u16string_view part = TakePart(entry);
        auto place = text.find(part);
        if (place == text.npos) return false;
        text.remove_prefix(place + part.size());
    }
    return true;
}

}  // namespace BKPublic::WordsCheck
