#pragma once

#include "editor/level/coord.h"
#include "engine/scene/component.h"

namespace LevelEditor {

// Puts separators on one side of all cells that are selected, and takes them away.
class SeparatorSetting : public Engine::Component {
public:
    void Add(int rotation, Side side);
    void Remove(Side side);
};

}  // namespace LevelEditor
