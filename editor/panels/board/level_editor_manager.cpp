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
#include "script/lua_client.h"
#include "script/lua_utility.h"

namespace LevelEditor {

using Branches = LevelBranchUtility;
using Engine::Ref;
using Manager = LevelEditorDataManager;

namespace {

void SetPanelsActive(bool active) { LevelBaseSettingManager::instance->Owner().Parent()->SetActive(active); }

constexpr const char* changeScene = "SceneMgr.ChangeScene";

// Scripts that begin a game may have had no need of it yet.
void FindChangeScene() {
    auto* scripts = LuaClient::GetMainState();
    if (scripts && !scripts->FindFunction(changeScene, Lua::Miss::Ignore)) scripts->Require("SceneMgr");
}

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

void Tell(const std::string& text) {
    if (TipsManager::instance) TipsManager::instance->ShowTips(text, true);
}

}  // namespace

void LevelEditorManager::OnCreated() {
    instance = this;
    Manager::InitConfig();
    std::vector<std::string> types;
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
    auto former = std::exchange(Manager::currentLevel, nullptr);
    SetPanelsActive(false);  // Until there is a level to edit.
    if (former)
        TryLoadLevelAndSetValue(former->t, former->id, former->bt);
    else
        TryLoadLevelAndSetValue(LevelType::NormalLevel, 1, Branches::BranchType::DEFAULT);
    TellProblems();
}

void LevelEditorManager::TellProblems() {
    constexpr std::size_t mostLines = 5;
    auto problems = std::exchange(Manager::problems, {});
    if (problems.empty()) return;
    if (const std::size_t count = problems.size(); count > mostLines) {
        problems.resize(mostLines);
        problems.push_back(Engine::Format("还有 {0} 条，见日志", count - mostLines));
    }
    Tell(Engine::Join(problems, "\n"));
}

Ref<TerrainItem> LevelEditorManager::GetTerrainItemByCoord(Coord coord) const {
    auto cell = m_TerrainItems.Find(coord);
    return cell ? *cell : nullptr;
}

// --- The way from level to level ---

void LevelEditorManager::TryLoadLevelAndSetValue(std::optional<LevelType> type, std::optional<int> levelId,
                                                 std::optional<std::string> branchType) {
    const LevelType wantedType = type.value_or(m_LevelType);
    std::shared_ptr<LevelConfig> level;
    int id = 0;
    std::string branch;
    try {
        const LevelTypeConfig& known = Manager::TypeConfig(wantedType);
        if (known.mainLevelConfigs.empty()) Manager::AddNewLevel(wantedType);
        id = std::clamp(levelId.value_or(m_LevelIndex), known.FirstId(), known.LastId());
        branch = branchType.value_or(wantedType == m_LevelType ? m_levelBranchType : "");
        level = Manager::GetLevelConfig(wantedType, id, branch);
        if (!level) Tell("没有关卡 " + Branches::GetLevelShowNameInEditor(id, branch));
    } catch (const Engine::Error& error) {
        Tell(error.what());
    }
    if (level && level != Manager::currentLevel) {
        ClearSelection();
        m_LevelType = wantedType;
        m_LevelIndex = id;
        m_levelBranchType = branch;
        m_Unreached.reset();
        Manager::currentLevel = level;
        Refresh();
        level->MarkShown();
        TellProblems();
    }
    ShowLevelName();
}

void LevelEditorManager::ShowLevelName() {
    const auto& [jsonPath, jsonFullPath, luaFullPath, main, all] = Manager::TypeConfig(m_LevelType);
    view->TotalLevelCount->SetText(Engine::Format("总:{0}+{1}", main.size(), all.size() - main.size()));
    auto type = std::ranges::find(Manager::levelTypeConfig, static_cast<int>(m_LevelType), &UITypeConfig::id);
    view->drop_levelType->SetValueSilently(static_cast<int>(type - Manager::levelTypeConfig.begin()));
    view->LevelIndexInput->SetTextSilently(
        Manager::currentLevel ? Branches::GetLevelShowNameInEditor(m_LevelIndex, m_levelBranchType) : "");
}

void LevelEditorManager::SelectLevelType(int index) {
    TryLoadLevelAndSetValue(static_cast<LevelType>(Manager::levelTypeConfig.at(index).id), std::nullopt,
                            Branches::BranchType::DEFAULT);
}

void LevelEditorManager::OnLevelIndexInputValueChanged(const std::string& text) {
    auto number = Engine::Split(text, "_")[0];
    if (!Engine::ParseNumber<double>(number))
        return TryLoadLevelAndSetValue(std::nullopt, 1, Branches::BranchType::DEFAULT);
    try {
        auto [id, branch] = Branches::GetLevelIdAndBranchByShowName(text);
        TryLoadLevelAndSetValue(std::nullopt, id, branch);
    } catch (const Engine::ArgumentError&) {
        Tell("没有关卡 " + text);
        ShowLevelName();
    }
}

void LevelEditorManager::NewLevel() {
    // A double click makes one level. Nobody would know of the other, which leaves a gap when it isn't saved.
    constexpr double doubleClick = 0.5;
    const double now = Engine::World::Current().time.unscaledSinceStart;
    if (now < std::exchange(m_LastNew, now) + doubleClick) return;
    try {
        TryLoadLevelAndSetValue(std::nullopt, Manager::AddNewLevel(m_LevelType)->id,
                                Branches::BranchType::DEFAULT);
    } catch (const Engine::Error& error) {
        Tell(error.what());
    }
}

void LevelEditorManager::FirstLevel() {
    TryLoadLevelAndSetValue(std::nullopt, 1, Branches::BranchType::DEFAULT);
}

void LevelEditorManager::LastLevel() {
    const int last = Manager::TypeConfig(m_LevelType).LastId();
    TryLoadLevelAndSetValue(std::nullopt, last, Manager::GetLastBranch(m_LevelType, last).value_or(""));
}

void LevelEditorManager::StepTo(int levelId, const std::string& branchType) {
    TryLoadLevelAndSetValue(std::nullopt, levelId, branchType);
    m_Unreached.reset();
    if (m_LevelIndex != levelId) m_Unreached = levelId;
}

void LevelEditorManager::NextLevel() {
    auto next = Manager::GetNextBranch(m_LevelType, m_LevelIndex, m_levelBranchType);
    if (next && !m_Unreached) return TryLoadLevelAndSetValue(std::nullopt, m_LevelIndex, next);
    StepTo(Manager::TypeConfig(m_LevelType).IdAfter(m_Unreached.value_or(m_LevelIndex)), "");
}

void LevelEditorManager::PrevLevel() {
    auto former = Manager::GetPreBranch(m_LevelType, m_LevelIndex, m_levelBranchType);
    if (former && !m_Unreached) return TryLoadLevelAndSetValue(std::nullopt, m_LevelIndex, former);
    const int before = Manager::TypeConfig(m_LevelType).IdBefore(m_Unreached.value_or(m_LevelIndex));
    StepTo(before, Manager::GetLastBranch(m_LevelType, before).value_or(""));
}

void LevelEditorManager::SaveLevel() {
    if (Manager::currentLevel && !m_Saving) StartRoutine(Save());
}

Engine::Routine LevelEditorManager::Save() {
    m_Saving = true;
    TipsManager::instance->ShowTips("Processing", false);
    std::string failure;
    try {
        Manager::SaveLevelConfig(*Manager::currentLevel);
    } catch (const std::exception& error) {
        failure = error.what();
    }
    co_await Engine::Seconds(0.1f);
    TipsManager::instance->HideTips();
    if (!failure.empty()) {
        Tell(failure);
        // The next save may put the level over somebody else's, which nobody wants by a double click.
        co_await Engine::Until([] { return !TipsManager::instance->IsOpen(); });
    }
    m_Saving = false;
}

void LevelEditorManager::RunLevel() {
    if (!Manager::currentLevel) return;
    UnsavedQuestion::instance->Ask([] {
        const LevelConfig& level = *Manager::currentLevel;
        try {
            if (!Manager::WriteLua(level)) return Tell("这个关卡还没有文件，保存以后才能试玩");
            FindChangeScene();
        } catch (const std::exception& error) {
            return Tell(error.what());
        }
        DAvevorizi::LuaUtility::SetSetting("level_id", std::to_string(level.id));
        DAvevorizi::LuaUtility::SetSetting("level_type", std::to_string(static_cast<int>(level.t)));
        DAvevorizi::LuaUtility::SetSetting("level_branch_type", level.bt);
        if (!LuaClient::CallHook(changeScene, "Match")) Tell(std::string("脚本里没有 ") + changeScene);
    });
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
    m_SelectedTerrains.clear();
    m_CurrentSeletedTarget = nullptr;
    for (const auto& [coord, cell] : std::exchange(m_TerrainItems, {})) cell->Owner().DestroyNow();
    FitBoard();

    LevelConfig& level = *Manager::currentLevel;
    for (int x = 0; x < level.w; ++x)
        for (int y = 0; y < level.h; ++y) m_TerrainItems.Add({x, y}, CreateTerrainItem({x, y}));
    auto show = [this](auto& records) {
        std::erase_if(records, [this](const auto& record) { return !m_TerrainItems.Contains(record->c); });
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
    for (const auto& [coord, cell] : m_TerrainItems) {
        if (!cell->config()) continue;
        auto& libs = cell->config()->gls;
        auto found = std::ranges::find(libs, id);
        if (found == libs.end()) continue;
        libs.erase(found);
        cell->OnGenerateLibUpdate();
    }
}

// --- The selection ---

void LevelEditorManager::Select(const Ref<TerrainItem>& cell) {
    cell->Selected();
    m_SelectedTerrains.push_back(cell);
}

void LevelEditorManager::Toggle(const Ref<TerrainItem>& cell) {
    if (std::erase(m_SelectedTerrains, cell))
        cell->CancelSelected();
    else
        Select(cell);
}

void LevelEditorManager::ClearSelection() {
    for (const auto& cell : m_SelectedTerrains) cell->CancelSelected();
    m_SelectedTerrains.clear();
}

void LevelEditorManager::PressCell(Coord coord) {
    auto cell = GetTerrainItemByCoord(coord);
    if (!cell) return;
    m_CurrentSeletedTarget = cell;
    if (Engine::Input::Exists() && Engine::Input::Current().keyboard.State(Engine::Key::Control).Held()) {
        Toggle(cell);
    } else {
        ClearSelection();
        Select(cell);
    }
    CheckAndRefreshTerrainSettingPanel();
}

void LevelEditorManager::DragOverCell(Coord coord) {
    auto cell = GetTerrainItemByCoord(coord);
    if (!cell || cell == m_CurrentSeletedTarget) return;
    Toggle(cell);
    m_CurrentSeletedTarget = cell;
    CheckAndRefreshTerrainSettingPanel();
}

// What is being typed ends while there still is a level that it belongs to.
void LevelEditorManager::OnQuit() { Engine::EventSystem::Current().Select(nullptr); }

void LevelEditorManager::OnFrame(float) {
    MarkFrontPanel();
    if (!Engine::Input::Exists() || isBlockInput() || Engine::EventSystem::Current().TookKeys()) return;
    const auto& keyboard = Engine::Input::Current().keyboard;
    if (keyboard.State(Engine::Key::F2).Pressed()) FlipSelected();
    if (keyboard.State(Engine::Key::Control).Held() && keyboard.State(Engine::Key::A).Pressed()) SelectAll();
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
