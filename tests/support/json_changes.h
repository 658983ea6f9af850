/*
 * Walks two JSON values side by side and gathers a line for each difference. Objects are matched
 * by name and arrays by index, and each pair found in both goes through ChangesBetween again with
 * its longer path, until values are equal or can't be taken apart further.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/json.h"

// What differs between two JSON values, a line for each place: "gts[3].p.chip: 0 -> 101". What is only in one
// of them has nothing on the other side: "covers[0]: -> {...}".
inline std::vector<std::string> ChangesBetween(const Engine::Json& before, const Engine::Json& after,
                                               const std::string& place = "") {
    std::vector<std::string> changes;
    auto tell = [&](const std::string& where, const Engine::Json* from, const Engine::Json* to) {
        changes.push_back(where + ":" + (from ? ' ' + from->Write() : "") + " ->" +
                          (to ? ' ' + to->Write() : ""));
    };
    auto compare = [&](const std::string& where, const Engine::Json* from, const Engine::Json* to) {
        // A missing side ends the descent, and the present one is written whole.
        if (!from || !to) return tell(where, from, to);
        for (std::string& change : ChangesBetween(*from, *to, where)) changes.push_back(std::move(change));
    };
    auto at = [&](std::size_t index) { return place + '[' + std::to_string(index) + ']'; };

    if (before == after) return changes;
    if (before.IsObject() && after.IsObject()) {
        // No dot at the top, so a path begins "gts" and not ".gts".
        const std::string inside = place.empty() ? "" : place + '.';
        // Changed and removed members come first, in the order of before; added ones follow.
        for (const auto& [name, value] : before.Members()) compare(inside + name, &value, after.Find(name));
        for (const auto& [name, value] : after.Members())
            if (!before.Find(name)) tell(inside + name, nullptr, &value);
    } else if (before.IsArray() && after.IsArray()) {
        const auto &from = before.Items(), &to = after.Items();
        std::size_t same = 0, sameAtEnd = 0;
        const std::size_t most = std::min(from.size(), to.size());
        // With equal sizes both counts stay 0 and items are compared index by index. Otherwise
        // [1,2,3] -> [1,3] gives same = 1 and sameAtEnd = 1, which leaves only "[1]: 2 ->".
        if (from.size() != to.size()) {  // Something was put in or taken out between what stayed.
            while (same < most && from[same] == to[same]) ++same;
            // An item counted at the start mustn't count again at the end: for [5,5] -> [5] the
            // limit is 1 - 1 = 0, and "[1]: 5 ->" is told. Without it nothing would be.
            while (sameAtEnd < most - same &&
                   from[from.size() - 1 - sameAtEnd] == to[to.size() - 1 - sameAtEnd])
                ++sameAtEnd;
        }
        for (std::size_t i = same; i < std::max(from.size(), to.size()) - sameAtEnd; ++i)
            compare(at(i), i < from.size() - sameAtEnd ? &from[i] : nullptr,
                    i < to.size() - sameAtEnd ? &to[i] : nullptr);
    } else {
        // Plain values, or two of different kinds, such as an array that became an object.
        tell(place, &before, &after);
    }
    return changes;
}
