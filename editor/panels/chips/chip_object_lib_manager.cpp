/*
 * Runs the popup in which the chips of a level are listed, chosen, added, removed and edited. A
 * click on a row goes through ChipObjectItem to the one manager, which changes the chips in
 * m_LevelConfig and then rebuilds the list, the setting panel or both. The edited row is kept in
 * m_SelectedChipObjectItem, and the setting handlers write straight into its config, so they need
 * a selected row. Hide brings the libraries, the board and the terrain panel up to date.
 */
#include "editor/panels/chips/chip_object_lib_manager.h"

#include "editor/panels/cells/terrain_setting_manager.h"
#include "editor/panels/chips/generate_lib_setting_manager.h"
#include "editor/panels/shared/new_id.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

void ChipObjectItem::Refresh() {
    LibraryItem::Refresh();
    // Id 0 is the empty chip: with both buttons off, its row can still be selected but not changed
    // or taken out of the level.
    view->editButton->SetInteractable(config->id != 0);
    view->removeButton->SetInteractable(config->id != 0);
}

void ChipObjectItem::OnEditButtonClickHandle() { ChipObjectLibManager::instance->OnEditChipObject(*this); }
void ChipObjectItem::OnSelectButtonClickHandle() {
    ChipObjectLibManager::instance->OnChipObjectSelectedHandle(*this);
}
void ChipObjectItem::OnRemoveButtonClickHandle() {
    ChipObjectLibManager::instance->RemoveChipObjectItem(*this);
}

void ChipObjectLibManager::OnCreated() {
    view->chipDisplayNameInput->onValueChanged.Add(
        {this, &ChipObjectLibManager::OnChipDisplayNameInputValueChangedHandle});
    Popup::OnCreated();
}

void ChipObjectLibManager::Show(const Selected& selectedCallback) {
    Open();
    // Replaced at each opening, so a callback from an earlier Show cannot be called by a later
    // choice.
    m_SelectedCallback = selectedCallback;
    m_LevelConfig = Manager::currentLevel;
    RefreshChipObjectList();
    RefreshSetting();
}

void ChipObjectLibManager::Show(int chipId) {
    Show(nullptr);
    // For 0, or an id that no row has, the popup just opens with the list and selects nothing.
    for (const auto& row : view->m_ChipObjectItems.rows)
        if (row->config->id == chipId && chipId != 0) OnEditChipObject(*row);
}

void ChipObjectLibManager::Hide() {
    GenerateLibSettingManager::instance->RefreshGenerateLib();
    LevelEditorManager::instance->RefreshAllChip();
    TerrainSettingManager::instance->RefreshChip();
    Close();
}

// --- The chips ---

void ChipObjectLibManager::RefreshChipObjectList() {
    view->m_ChipObjectItems.Show(m_LevelConfig->chips,
                                 [](ChipObjectItem& row, const auto& chip) { row.Init(chip); });
}

void ChipObjectLibManager::OnAddChipButtonClickHandle() {
    TypeSelectManager::instance->Show(Manager::chipTypeDic,
                                      {this, &ChipObjectLibManager::OnAddChipTypeSelectedHandle});
}

void ChipObjectLibManager::OnAddChipTypeSelectedHandle(const std::string& type) {
    const UIInfoConfig& kind = *Manager::GetUIInfoConfigByName(Manager::CHIP_INFO_CONFIG, type);
    auto chip = std::make_shared<ChipObjectConfig>();
    chip->id = NewIdFor(m_LevelConfig->chips);
    chip->name = kind.displayName;
    chip->config->type = type;
    if (!kind.colorId.empty()) chip->config->ps.Add("color_id", kind.colorId);
    for (const auto& [name, property] : kind.properties) chip->config->ps.Add(name, property->defaultValue);
    m_LevelConfig->chips.push_back(chip);
    RefreshChipObjectList();
    // The rows were just rebuilt in the order of chips, so the last one belongs to the chip pushed
    // above.
    OnEditChipObject(*view->m_ChipObjectItems.rows.back());
}

void ChipObjectLibManager::RemoveChipObjectItem(const ChipObjectItem& row) {
    std::erase(m_LevelConfig->chips, row.config);
    // The rebuild also drops the row that was being edited, so RefreshSetting hides the setting
    // panel even if a different chip was removed.
    RefreshChipObjectList();
    RefreshSetting();
}

void ChipObjectLibManager::OnChipObjectSelectedHandle(const ChipObjectItem& row) {
    // Runs before Hide, so that the refresh in Hide already sees what the callback changed. It is
    // empty when the popup was opened to edit, and selecting then only closes it.
    if (m_SelectedCallback) m_SelectedCallback(row.config->id);
    Hide();
}

// --- The one that is edited ---

void ChipObjectLibManager::OnEditChipObject(ChipObjectItem& row) {
    if (m_SelectedChipObjectItem) m_SelectedChipObjectItem->CancelHighLight();
    m_SelectedChipObjectItem = row;
    row.HighLight();
    RefreshSetting();
}

void ChipObjectLibManager::RefreshSetting() {
    view->settingPanel->SetActive(static_cast<bool>(m_SelectedChipObjectItem));
    if (!m_SelectedChipObjectItem) return;
    const ChipObjectConfig& chip = *m_SelectedChipObjectItem->config;
    // Null for a type that the catalogue lacks; the label then shows the raw type instead of a
    // display name.
    const UIInfoConfig* kind = Manager::GetUIInfoConfigByName(Manager::CHIP_INFO_CONFIG, chip.config->type);
    view->chipDisplayNameInput->SetTextSilently(chip.name.value_or(""));
    view->chipType->SetText(kind ? kind->displayName : chip.config->type);
    view->m_ChipPropertyItems.Show(kind, chip.config->ps,
                                   {this, &ChipObjectLibManager::OnChipPropertyUpdate});
    view->addBuffButton->SetInteractable(chip.config->type != "Empty");
    // This pointer leads to the list inside the config but shares ownership of the whole config,
    // so the list lives as long as the part list holds it. The containers below work the same way.
    view->m_BuffItems.Show({chip.config, &chip.config->attachs});
    view->m_ContainerItems.Show({chip.config, &chip.config->containers});
}

void ChipObjectLibManager::OnChipDisplayNameInputValueChangedHandle(const std::string& text) {
    m_SelectedChipObjectItem->config->name = text;
    m_SelectedChipObjectItem->Refresh();
}

void ChipObjectLibManager::OnChipTypeSelectButtonClickHandle() {
    TypeSelectManager::instance->Show(Manager::chipTypeDic,
                                      {this, &ChipObjectLibManager::OnEditChipTypeSelectedHandle});
}

void ChipObjectLibManager::OnEditChipTypeSelectedHandle(const std::string& type) {
    ChipConfig& chip = *m_SelectedChipObjectItem->config->config;
    Manager::GetUIInfoConfigByName(Manager::CHIP_INFO_CONFIG, type)->Reset(chip);
    // An empty chip carries no buffs, and RefreshSetting turns off the button that adds them. Its
    // containers stay.
    if (type == "Empty") chip.attachs.clear();
    RefreshSetting();
}

void ChipObjectLibManager::OnChipPropertyUpdate(PropertyItem& item) {
    m_SelectedChipObjectItem->config->config->SetProperty(item.GetKey(), item.GetValue());
}

void ChipObjectLibManager::OnAddBuffButtonClickHandle() {
    TypeSelectManager::instance->Show(Manager::chipChildTypeDic, {&view->m_BuffItems, &ChipPartList::Add});
}

void ChipObjectLibManager::OnAddContainerClickHandle() {
    TypeSelectManager::instance->Show(Manager::containerTypeDic,
                                      {&view->m_ContainerItems, &ChipPartList::Add});
}

}  // namespace LevelEditor
