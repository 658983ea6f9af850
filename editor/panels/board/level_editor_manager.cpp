/*
 * Keeps the grid of cells in step with the level in hand and turns mouse and keys into a
 * selection. Going to another level leads to Refresh, which rebuilds the cells from the level's
 * records before overlays and panels follow. Clicks and drags arrive through PressCell and
 * DragOverCell, keys through ObeyKeys; they share one selection list and afterwards have the
 * terrain panel check itself. The level is shared state of LevelEditorDataManager, and drawing
 * needs it to be set.
 */
#include "editor/panels/board/level_editor_manager.h"

#include <set>

#include "editor/level/level_branch_utility.h"
#include "editor/panels/board/board_geometry.h"
#include "editor/panels/boss/boss_lib_manager.h"
#include "editor/panels/boss/boss_skill_edit_manager.h"
#include "editor/panels/cells/terrain_setting_manager.h"
#include "editor/panels/chips/chip_object_lib_manager.h"
#include "editor/panels/chips/generate_lib_setting_manager.h"
#include "editor/panels/level/level_base_setting_manager.h"
#include "editor/panels/shared/tips_manager.h"
#include "editor/panels/shared/unsaved_question.h"
#include "engine/assets/resources.h"
#include "engine/input/input.h"
#include "engine/ui/event_system.h"

namespace LevelEditor {

using Branches = LevelBranchUtility;
using Engine::InputEvent;
using Engine::Ref;
using Manager = LevelEditorDataManager;

namespace {

void SetPanelsActive(bool active) { LevelBaseSettingManager::instance->Owner().Parent()->SetActive(active); }

void ClosePopups() {
    for (const auto& popup : TipsManager::instance->Owner().Parent()->Children()) popup->SetActive(false);
}

// Whatever lies above the panels gives way to the one that the designer wants to see.
template <class Panel>
void ShowPanel() {
    if (ChipObjectLibManager::instance->IsOpen()) ChipObjectLibManager::instance->Hide();
    if (BossLibManager::instance->IsOpen()) BossLibManager::instance->Hide();
    ClosePopups();
    Panel::instance->Show();
}

}  // namespace

void LevelEditorManager::OnCreated() {
    instance = this;
    Manager::InitConfig();
    std::vector<std::string> types;
    // A set, since the catalogue may list NormalLevel too and each type is to be read once.
    std::set<LevelType> used{LevelType::NormalLevel};  // The editor opens these even without a catalogue.
    for (const auto& [id, displayName] : Manager::levelTypeConfig) {
        used.insert(static_cast<LevelType>(id));
        types.push_back(displayName);
    }
    std::ranges::for_each(used, &Manager::LoadAllLevelId);
    view->drop_levelType->SetOptions(types);
    view->drop_levelType->onValueChanged.Add({this, &LevelEditorManager::SelectLevelType});
    view->LevelIndexInput->onEndEdit.Add({this, &LevelEditorManager::OnLevelIndexInputValueChanged});
}

// After a test run the same level opens again.
void LevelEditorManager::OnStart() {
    // TryLoadLevelAndSetValue draws only a level that differs from currentLevel. Were the former
    // level left there, the new scene could find it already in hand and its board would stay
    // empty.
    auto former = std::exchange(Manager::currentLevel, nullptr);
    SetPanelsActive(false);  // Until there is a level to edit.
    if (former)
        TryLoadLevelAndSetValue(former->t, former->id, former->bt);
    else
        TryLoadLevelAndSetValue(LevelType::NormalLevel, 1, Branches::BranchType::DEFAULT);
    // A load that worked has told the problems already and emptied the list; this call is for
    // those found while no level could be opened.
    TellProblems();
    UnsavedQuestion::instance->AskIfClosedElsewhere();
}

Ref<TerrainItem> LevelEditorManager::GetTerrainItemByCoord(Coord coord) const {
    auto cell = m_TerrainItems.Find(coord);
    return cell ? *cell : nullptr;
}

// --- Panels ---

void LevelEditorManager::ShowTerrainSettingPanel() { ShowPanel<TerrainSettingManager>(); }
void LevelEditorManager::ShowBaseSettingPanel() { ShowPanel<LevelBaseSettingManager>(); }
void LevelEditorManager::ShowGenerateLibPanel() { ShowPanel<GenerateLibSettingManager>(); }
void LevelEditorManager::ShowBossSkillEditPanel() { ShowPanel<BossSkillEditManager>(); }
void LevelEditorManager::CheckAndRefreshTerrainSettingPanel() {
    TerrainSettingManager::instance->Check2Refresh();
}

void LevelEditorManager::MarkFrontPanel() {
    view->cellsInFront->SetActive(TerrainSettingManager::instance->InFront());
    view->levelInFront->SetActive(LevelBaseSettingManager::instance->InFront());
    view->libsInFront->SetActive(GenerateLibSettingManager::instance->InFront());
    view->skillsInFront->SetActive(BossSkillEditManager::instance->InFront());
}

// Before the tips exist nothing blocks. After that one active object under their parent is enough,
// the tips included.
bool LevelEditorManager::isBlockInput() const {
    if (!TipsManager::instance) return false;
    return std::ranges::any_of(TipsManager::instance->Owner().Parent()->Children(),
                               [](const auto& popup) { return popup->ActiveSelf(); });
}

// --- The board ---

void LevelEditorManager::Refresh() {
    SetPanelsActive(true);
    ClosePopups();  // They edit the level that was in hand before.
    RefreshTerrain();
    RefreshBigBlock();
    RefreshCover();
    RefreshSeparator();
    RefreshBoss();
    GenerateLibSettingManager::instance->Refresh(true);
    TerrainSettingManager::instance->Refresh();
    LevelBaseSettingManager::instance->Refresh();
    LevelBaseSettingManager::instance->Show();
}

void LevelEditorManager::RefreshTerrain() {
    // The selection and the pressed cell refer to cells that are destroyed below, so they go
    // first. No marks need taking off, as no old cell stays.
    m_SelectedTerrains.clear();
    m_CurrentSeletedTarget = nullptr;
    // The exchange empties the map before the first cell is destroyed, so nothing that runs
    // meanwhile can find an old cell through it.
    for (const auto& [coord, cell] : std::exchange(m_TerrainItems, {})) cell->Owner().DestroyNow();
    FitBoard();

    LevelConfig& level = *Manager::currentLevel;
    for (int x = 0; x < level.w; ++x)
        for (int y = 0; y < level.h; ++y) m_TerrainItems.Add({x, y}, CreateTerrainItem({x, y}));
    auto show = [this](auto& records) {
        // Records off the board, such as x = 7 in a level 7 wide, leave the level itself and so
        // the next save too. After this each record has its cell, which the dereference below
        // relies on.
        std::erase_if(records, [this](const auto& record) { return !m_TerrainItems.Contains(record->c); });
        // A copy is walked, because switching a cell off or on can change the level's own list.
        for (const auto& record : std::vector(records)) {
            TerrainItem& cell = *GetTerrainItemByCoord(record->c);
            cell.SetIsActive(false);  // A file that was merged by hand may have it twice: the last one holds.
            cell.SetConfig(record);
            cell.SetIsActive(true);
        }
        return !records.empty();
    };
    show(level.gts);
    if (show(level.rts)) RefreshRailwayTerrain();
    if (show(level.wts)) RefreshWalkwayTerrain();
}

// All of the board stays in sight.
void LevelEditorManager::FitBoard() {
    const LevelConfig& level = *Manager::currentLevel;
    const Engine::Vector2 size{static_cast<float>(level.w) * ItemSize,
                               static_cast<float>(level.h) * ItemSize};
    for (auto& layer : {view->layers, view->terrainItemContainer, view->bigBlockContainer,
                        view->coverItemContainer, view->separatorItemContainer, view->bossItemContainer})
        layer->SetSize(size);
    // The tighter direction decides, and a small board is never enlarged. A level of 7 by 8 cells
    // at 96 measures 672 by 768; in an area of 800 by 384 the ratios are 1.19 and 0.5, so it is
    // drawn at 0.5. The floor of 1 keeps a level without cells from dividing by zero.
    const float scale = std::min({1.0f, view->board->Width() / std::max(size.x, 1.0f),
                                  view->board->Height() / std::max(size.y, 1.0f)});
    view->layers->Owner().transform.localScale = {scale, scale, 1};
}

Ref<TerrainItem> LevelEditorManager::CreateTerrainItem(Coord coord) {
    static constexpr const char* name = "LevelEditor/TerrainItem";
    auto& object =
        Engine::Resources::Load<Engine::Template>(name)->Root().Clone(&view->terrainItemContainer->Owner());
    object.SetName(Engine::Format("Terrain_{0}x{1}", coord.x, coord.y));
    auto& cell = object.Need<TerrainItem>("");
    cell.coord = coord;
    cell.Frame().SetPosition(MiddleOf(coord, coord, ItemSize));
    cell.HideSkillTargetIcon();
    return cell;
}

void LevelEditorManager::RefreshAllChip() {
    for (const auto& [coord, cell] : m_TerrainItems) cell->OnChipUpdate();
}

void LevelEditorManager::OnGenerateLibDeleted(int id) {
    // The level lets go of the library first, so the cells update from a level without it.
    Manager::currentLevel->ForgetGenerateLib(id);
    for (const auto& [coord, cell] : m_TerrainItems) cell->OnGenerateLibUpdate();
}

// --- The selection ---

void LevelEditorManager::Select(const Ref<TerrainItem>& cell) {
    cell->Selected();
    m_SelectedTerrains.push_back(cell);
}

void LevelEditorManager::Toggle(const Ref<TerrainItem>& cell) {
    // std::erase returns how many it removed: 1 means that the cell was selected until now, 0 that
    // it has to be added at the end.
    if (std::erase(m_SelectedTerrains, cell))
        cell->CancelSelected();
    else
        Select(cell);
}

void LevelEditorManager::ClearSelection() {
    for (const auto& cell : m_SelectedTerrains) cell->CancelSelected();
    m_SelectedTerrains.clear();
}

void LevelEditorManager::PressCell(Coord coord, bool adds) {
    auto cell = GetTerrainItemByCoord(coord);
    if (!cell) return;
    m_CurrentSeletedTarget = cell;
    if (adds) {
        Toggle(cell);
    } else {
        ClearSelection();
        Select(cell);
    }
    CheckAndRefreshTerrainSettingPanel();
}

void LevelEditorManager::DragOverCell(Coord coord) {
    auto cell = GetTerrainItemByCoord(coord);
    // The pointer may report one cell many times; only entering another one counts. Going back
    // toggles again: after a press on a, the way b, c, b, a leaves just c selected.
    if (!cell || cell == m_CurrentSeletedTarget) return;
    Toggle(cell);
    m_CurrentSeletedTarget = cell;
    CheckAndRefreshTerrainSettingPanel();
}

// What is being typed ends while there still is a level that it belongs to.
void LevelEditorManager::OnQuit() { Engine::EventSystem::Current().Select(nullptr); }

void LevelEditorManager::OnFrame(float) {
    MarkFrontPanel();
    ObeyKeys(nullptr);
    // This frame's list is done, and the count must start at 0 for the next one.
    m_EventsObeyed = 0;
}

// Works through the frame's events up to end and leaves out those that an earlier call has done.
// With F2, click, A the click's call obeys F2 and stops with the count at 1; OnFrame then skips
// F2, hands the click to Obey, which ignores it, and obeys A. The end is found by address, so it
// must be an element of this same list.
void LevelEditorManager::ObeyKeys(const InputEvent* end) {
    if (!Engine::Input::Exists()) return;
    std::size_t place = 0;
    for (const InputEvent& event : Engine::Input::Current().events) {
        if (&event == end) return;
        if (place++ < m_EventsObeyed) continue;
        m_EventsObeyed = place;
        Obey(event);
    }
}

void LevelEditorManager::Obey(const InputEvent& event) {
    using enum Engine::Key;
    // The release counts even while a popup is open; otherwise the key would seem held and the
    // next press would pass for a repeat.
    if (event.kind == InputEvent::Kind::KeyUp && event.key == F2) m_FlipKeyHeld = false;
    if (event.kind != InputEvent::Kind::KeyDown) return;
    // Noted before the checks below: a key that went down under a popup and is still held when it
    // closes must not begin to flip cells.
    const bool repeats = event.key == F2 && std::exchange(m_FlipKeyHeld, true);
    if (repeats || isBlockInput() || Engine::EventSystem::Current().TookKeys()) return;
    if (event.key == F2) FlipSelected();
    if (event.key == A && event.control) SelectAll();
}

void LevelEditorManager::FlipSelected() {
    if (m_SelectedTerrains.empty()) return;
    for (const auto& cell : m_SelectedTerrains) cell->SetIsActive(!cell->isActive());
    RefreshRailwayTerrain();
    RefreshWalkwayTerrain();
    CheckAndRefreshTerrainSettingPanel();
}

void LevelEditorManager::SelectAll() {
    ClearSelection();
    m_CurrentSeletedTarget = nullptr;
    for (const auto& [coord, cell] : m_TerrainItems)
        if (cell->isActive()) Select(cell);
    CheckAndRefreshTerrainSettingPanel();
}

}  // namespace LevelEditor
