/*
 * Registers the chip list popup, the property widgets and the other shared components with the
 * engine in a single call, which editor_panels() makes after registering LevelEditorContentManager
 * and before it turns to the other folders.
 */
#include "editor/panels/shared/edit_property_generate_chip_panel.h"
#include "editor/panels/shared/property_item.h"
#include "editor/panels/shared/slider_counter.h"
#include "editor/panels/shared/tips_manager.h"
#include "editor/panels/shared/type_item.h"
#include "editor/panels/shared/type_select_manager.h"
#include "editor/panels/shared/unsaved_question.h"

namespace LevelEditor {

void RegisterShared() {
    Engine::ComponentClass::Register<TypeSelectManager, TypeItem, TipsManager, UnsavedQuestion, SliderCounter,
                                     EditPropertyGenerateChipPanel, PropertyItem_Enum, PropertyItem_Int,
                                     PropertyItem_Float, PropertyItem_Array_Bool, PropertyItemUIArrayBool,
                                     PropertyItem_Lib>();
}

}  // namespace LevelEditor
