#pragma once

#include "editor/panels/shared/panel.h"

namespace LevelEditor {

// Edits the skills of the level's bosses: what they bring onto the board, and where.
class BossSkillEditManager : public Panel<BossSkillEditManager> {
public:
    void Show();
};

}  // namespace LevelEditor
