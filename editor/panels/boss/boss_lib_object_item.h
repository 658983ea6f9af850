#pragma once

#include "editor/level/boss_info_config.h"
#include "editor/panels/shared/library_item.h"

namespace LevelEditor {

// One of the level's bosses in their list.
class BossLibObjectItem : public LibraryItem<BossLibObjectConfig> {
protected:
    void OnEditButtonClickHandle() override;
    void OnRemoveButtonClickHandle() override;
};

}  // namespace LevelEditor
