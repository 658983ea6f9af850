#pragma once

#include "editor/panels/shared/panel.h"

namespace LevelEditor {

// Defines the chips of the level: their kind, properties, buffs and containers.
class ChipObjectLibManager : public Popup<ChipObjectLibManager> {
public:
    using Selected = Engine::Delegate<void(int chipId)>;

    void Show(const Selected& selectedCallback);  // To choose one.
    void Show(int chipId);                        // To edit that one.
    void Hide();
};

}  // namespace LevelEditor
