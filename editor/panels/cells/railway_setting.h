#pragma once

#include "engine/scene/component.h"

namespace LevelEditor {

// Edits the railway cells that are selected: where their track leads.
class RailwaySetting : public Engine::Component {
public:
    void Refresh();  // Only shows; no record is changed.
};

}  // namespace LevelEditor
