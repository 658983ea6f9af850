#pragma once

#include "editor/level/level_editor_data_manager.h"
#include "editor/panels/shared/panel.h"
#include "editor/panels/shared/property_item.h"

namespace LevelEditor {

// Edits a list of chips with their counts, which is the value of one property.
class EditPropertyGenerateChipPanel : public Popup<EditPropertyGenerateChipPanel> {
public:
    // Each change is written into the widget, which tells it.
    void Show(const TypeDic& chips, PropertyItem_Lib& item);
    void Hide();
};

}  // namespace LevelEditor
