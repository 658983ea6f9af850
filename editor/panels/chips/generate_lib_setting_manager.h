#pragma once

#include "editor/panels/shared/panel.h"

namespace LevelEditor {

// Edits the libraries from which a match fills the board with chips.
class GenerateLibSettingManager : public Panel<GenerateLibSettingManager> {
public:
    void Show() { ToFront(); }
    void Refresh(bool ignoreToggleEvent);  // True when a level came in hand; then nothing of it is changed.
    void RefreshGenerateLib();
};

}  // namespace LevelEditor
