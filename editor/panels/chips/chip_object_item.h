#pragma once

#include "editor/level/chip_config.h"
#include "editor/panels/shared/library_item.h"

namespace LevelEditor {

// One of the level's chips in their list. "Empty" can only be chosen.
class ChipObjectItem : public LibraryItem<ChipObjectConfig> {
public:
    void Refresh() override;

protected:
    void OnEditButtonClickHandle() override;
    void OnSelectButtonClickHandle() override;
    void OnRemoveButtonClickHandle() override;
};

}  // namespace LevelEditor
