#pragma once

#include "editor/level/coord.h"
#include "engine/scene/component.h"

namespace LevelEditor {

// Puts separators on one side of all cells that are selected, and takes them away.
class SeparatorSetting : public Engine::Component {
public:
    void Add(int rotation, Side side);  // The designer chooses among the kinds that are turned so.
    void Remove(Side side);
    // The lower or left cell comes first.
    static bool ExistSeparator(const std::array<Coord, 2>& adjoinCoord);

    void OnCreated() override;
};

}  // namespace LevelEditor
