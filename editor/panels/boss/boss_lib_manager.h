#pragma once

#include "editor/panels/shared/panel.h"

namespace LevelEditor {

// Lists the level's bosses, with their lives and what makes them use their skills.
class BossLibManager : public Popup<BossLibManager> {
public:
    void Show();
    void Hide();
};

}  // namespace LevelEditor
