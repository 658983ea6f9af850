/*
 * Shows one generate library as a row with a title, a type and its chips, and writes edits back to
 * the shared config. Adding opens the chip popup, which answers through OnChipSelectedHandle. Both
 * adding and deleting a chip change the config's list first and then rebuild the rows from it.
 */
#include "editor/panels/chips/generate_lib_item.h"

#include "editor/panels/chips/chip_object_lib_manager.h"
#include "editor/panels/chips/generate_lib_setting_manager.h"
#include "editor/panels/shared/tips_manager.h"

namespace LevelEditor {

void GenerateLibItem::OnCreated() {
    view->titleInput->onEndEdit.Add({this, &GenerateLibItem::OnTitleInputEndEditHandle});
    view->typeDropdown->onValueChanged.Add({this, &GenerateLibItem::OnTypeDropdownHandle});
}

void GenerateLibItem::Init(const std::shared_ptr<GenerateLibConfig>& config) {
    m_Config = config;
    view->titleInput->SetTextSilently(config->name.value_or(""));
    // The type that is really shown is written back, so the row and the level agree even if the
    // stored type was unknown.
    config->type = view->typeDropdown.ShowKnown(config->type);
    RefreshGenerateObject();
}

void GenerateLibItem::RefreshGenerateObject() {
    view->m_GenerateLibObjects.Show(
        m_Config->objects,
        [this](GenerateLibOjbectItem& row, const auto& object) { row.Init(object, *this); });
}

void GenerateLibItem::OnAddItemButtonClickHandle() {
    ChipObjectLibManager::instance->Show({this, &GenerateLibItem::OnChipSelectedHandle});
}

// Simple chips come by the colours that the level begins with.
void GenerateLibItem::OnChipSelectedHandle(int chipId) {
    if (LevelEditorDataManager::GetChipObjectConfigById(chipId)->config->type == "simple")
        return TipsManager::instance->ShowTips("普通棋子由开局颜色决定，不用加进生成库", true);
    auto object = std::make_shared<GenerateObjectConfig>();
    object->id = chipId;
    m_Config->objects.push_back(object);
    RefreshGenerateObject();
}

void GenerateLibItem::OnDeleteGenerateObjectHandle(const std::shared_ptr<GenerateObjectConfig>& object) {
    // Compares pointers, not chip ids, so a second entry for the same chip stays.
    std::erase(m_Config->objects, object);
    RefreshGenerateObject();
}

void GenerateLibItem::OnDeleteLibButtonClickHandle() {
    GenerateLibSettingManager::instance->RemoveLibItem(*this);
}

}  // namespace LevelEditor
