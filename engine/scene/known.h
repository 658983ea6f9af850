#pragma once

#include "engine/scene/world.h"

namespace Engine {

// Grows whenever an object or a component comes, goes or gets another place in the tree.
inline std::uint64_t treeEdition = 1;

// All components of a class in the order of the tree, also those that are switched off. For who asks in every
// frame: it looks through the tree only after that changed.
template <class T>
const std::vector<Ref<T>>& Known() {
    static std::vector<Ref<T>> known;
    static std::uint64_t edition = 0;
    if (std::exchange(edition, treeEdition) != treeEdition)
        known = World::Current().FindAll<T>(Inactive::Include);
    return known;
}

}  // namespace Engine
