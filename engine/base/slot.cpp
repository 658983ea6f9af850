/*
 * Collects pointers to slots as they are constructed and names, joined by commas, those that still
 * test as empty.
 */
#include "engine/base/slot.h"

#include "engine/base/text.h"

namespace Engine {

std::vector<Slots::Named>& Slots::All() {
    static std::vector<Named> all;  // They register before main() begins.
    return all;
}

std::string Slots::Empty() {
    std::vector<std::string> names;
    for (const auto& [name, slot] : All())
        if (!*slot) names.emplace_back(name);
    return Join(names, ", ");
}

}  // namespace Engine
