#include "editor/panels/shared/edit_property_generate_chip_panel.h"

namespace LevelEditor {

void EditPropertyGenerateChipPanel::Show(const TypeDic& /*chips*/, PropertyItem_Lib& /*item*/) { Open(); }
void EditPropertyGenerateChipPanel::Hide() { Close(); }

}  // namespace LevelEditor
