#include "editor/panels/cells/terrain_setting_manager.h"

#include "editor/level/match_utils.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

namespace {

void SetText(const Engine::Ref<Engine::Button>& button, const std::string& text) {
    button->Owner().Need<Engine::Label>("Text").SetText(text);
}

}  // namespace

void TerrainSettingManager::OnCreated() {
    Panel::OnCreated();
    m_TerrainTypeNames = Manager::GetUIInfoConfigNameList(Manager::TERRAIN_INFO_CONFIG);
    view->terrainType->SetOptions(Manager::GetUIInfoConfigDisplayNameList(Manager::TERRAIN_INFO_CONFIG));
    view->terrainType->onValueChanged.Add({this, &TerrainSettingManager::OnTerrainTypeValueChanged});
    view->ActiveToggle->onValueChanged.Add({this, &TerrainSettingManager::OnActiveValueChanged});
    view->chipSelect->onClick.Add({this, &TerrainSettingManager::OnChipSelectClick});
}

void TerrainSettingManager::Show() {
    ToFront();
    Refresh();
}

void TerrainSettingManager::Check2Refresh() {
    if (InFront()) Refresh();
}

void TerrainSettingManager::Refresh() {
    const auto active = Common(&TerrainItem::isActive);
    RefreshStepCount();
    view->ActiveToggle->SetIsOnSilently(active.value_or(false));
    const auto& cells = SelectedTerrainItems();
    view->terrainCoord->SetText(cells.size() == 1 ? cells[0]->coord.ToString() : "--");
    if (active.value_or(false))
        ShowContent();
    else
        HideContent();
}

void TerrainSettingManager::ShowContent() {
    view->ContentSetting->SetActive(true);
    RefreshTerrainType();
    RefreshChip();
    RefreshGenerateLib();
    RefreshBlockList();
    RefreshSurfaceList();
    RefreshCover();
    RefreshTransport();
    view->railwaySetting->Refresh();
    LevelEditorManager::instance->RefreshRailway();
    view->walkwaySetting->Refresh();
    LevelEditorManager::instance->RefreshWalkway();
    view->bossSetting->Refresh();
}

void TerrainSettingManager::OnActiveValueChanged(bool active) {
    for (const auto& cell : SelectedTerrainItems()) cell->SetIsActive(active);
    LevelEditorManager::instance->RefreshRailwayTerrain();
    LevelEditorManager::instance->RefreshWalkwayTerrain();
    Refresh();
}

void TerrainSettingManager::RefreshTerrainType() {
    const std::string& type = SelectedTerrainItems().front()->config()->type;
    view->terrainType->SetValueSilently(MatchUtils::GetListIndex(type, m_TerrainTypeNames));
    view->railwaySetting->Owner().SetActive(type == "railway");
    view->walkwaySetting->Owner().SetActive(type == "walkway");
}

void TerrainSettingManager::OnTerrainTypeValueChanged(int index) {
    auto& board = *LevelEditorManager::instance;
    const std::string& type = m_TerrainTypeNames.at(index);
    board.ResetRailwayTerrain();
    board.ResetWalkwayTerrain();
    for (const auto& cell : SelectedTerrainItems())
        if (cell->config()->type != type) cell->ResetConfig(type);
    Refresh();
    board.RefreshRailwayTerrain();
    board.RefreshWalkwayTerrain();
}

void TerrainSettingManager::RefreshChip() {
    auto id = Common(&TerrainItem::chipId);
    if (id) m_ChipObjectConfig = Manager::GetChipObjectConfigById(*id);
    SetText(view->chipSelect, id ? m_ChipObjectConfig->name.value_or("") : "--");
}

void TerrainSettingManager::OnChipSelectClick() {
    TypeSelectManager::instance->Show(Manager::GetChipObjectDic(), [this](const std::string& key) {
        const int id = Engine::ParseNumber<int>(key).value();
        for (const auto& cell : SelectedTerrainItems()) cell->SetChip(id);
        RefreshChip();
        RefreshStepCount();
    });
}

void TerrainSettingManager::RefreshStepCount() {}
void TerrainSettingManager::RefreshTransport() {}
void TerrainSettingManager::RefreshCover() {}

}  // namespace LevelEditor
