#pragma once

#include "engine/scene/component.h"

namespace LevelEditor {

// Edits the walkway cells that are selected: where the walk leads, starts and ends.
class WalkwaySetting : public Engine::Component {
public:
    void Refresh();  // Only shows; no record is changed.
};

}  // namespace LevelEditor
