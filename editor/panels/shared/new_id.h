#pragma once

#include <algorithm>

#include "frame/base/utility.h"

namespace LevelEditor {

// An id for a new record beside these. Several may be made within the same tick of the clock, and 0 means
// nothing.
int NewIdFor(const auto& records) {
    int id = DAvevorizi::Utility::GetIntId();
    while (id == 0 || std::ranges::any_of(records, [id](const auto& record) { return record->id == id; }))
        ++id;
    return id;
}

}  // namespace LevelEditor
