/*
 * Keeps increments in a sorted map of versions under each type, so that they are read back in
 * ascending order however they arrived. Merge fills the maps, DropVersions trims their old end,
 * and Increments and Messages flatten what is left.
 */
#include "kit/wordscheck/pbz_data.h"

#include "engine/base/text.h"

namespace BKPublic::WordsCheck {

using Engine::Json;

// A version that does not parse as an int is skipped; its neighbours still count.
void PbzData::Merge(const Json& message) {
    for (const auto& [type, versions] : message.Members())
        for (const auto& [version, increment] : versions.Members())
            if (auto number = Engine::ParseNumber<int>(version)) types_[type].emplace(*number, increment);
}

void PbzData::DropVersions(const std::string& type, int newest) {
    Versions* versions = types_.Find(type);
    if (!versions) return;
    // upper_bound is the first version above newest: with 3, 4, 6 and newest 4, only 6 stays.
    versions->erase(versions->begin(), versions->upper_bound(newest));
    // Empty counts types, so a type without versions must go too.
    if (versions->empty()) types_.Remove(type);
}

std::vector<Json> PbzData::Increments() const {
    std::vector<Json> increments;
    for (const auto& [type, versions] : types_)
        for (const auto& [version, increment] : versions) increments.push_back(increment);
    return increments;
}

std::vector<Json> PbzData::Messages() const {
    std::vector<Json> messages;
    for (const auto& [type, versions] : types_)
        for (const auto& [version, increment] : versions)
            messages.push_back(Json::Object{{type, Json::Object{{std::to_string(version), increment}}}});
    return messages;
}

}  // namespace BKPublic::WordsCheck
