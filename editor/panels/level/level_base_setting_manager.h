#pragma once

#include "editor/panels/shared/panel.h"

namespace LevelEditor {

// Edits what belongs to the whole level: its size, limit, background and goals.
class LevelBaseSettingManager : public Panel<LevelBaseSettingManager> {
public:
    void Show() { ToFront(); }
    void Refresh();
};

}  // namespace LevelEditor
