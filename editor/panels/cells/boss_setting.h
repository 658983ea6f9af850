#pragma once

#include "engine/scene/component.h"

namespace LevelEditor {

// Places a boss on the cells that are selected.
class BossSetting : public Engine::Component {
public:
    void Refresh();  // Only shows; no record is changed.
};

}  // namespace LevelEditor
