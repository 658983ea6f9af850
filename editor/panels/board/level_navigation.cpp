/*
 * Finds the level that a button, the dropdown or typed text asks for, and saves or test-runs the
 * one in hand. The ways to another level meet in TryLoadLevelAndSetValue, which fills in what
 * wasn't told from the current type, number and branch, and replaces these only once a level has
 * been read. Failures end as tips, and the level on the board stays. Saving runs as a routine over
 * several frames, with m_Saving keeping a second one out.
 */
#include "editor/level/level_branch_utility.h"
#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/shared/tips_manager.h"
#include "editor/panels/shared/unsaved_question.h"
#include "script/lua_client.h"
#include "script/lua_utility.h"

namespace LevelEditor {

using Branches = LevelBranchUtility;
using Manager = LevelEditorDataManager;

namespace {

constexpr const char* changeScene = "SceneMgr.ChangeScene";

// Scripts that begin a game may have had no need of it yet.
void FindChangeScene() {
    auto* scripts = LuaClient::GetMainState();
    if (scripts && !scripts->FindFunction(changeScene, Lua::Miss::Ignore)) scripts->Require("SceneMgr");
}

void Tell(const std::string& text) {
    if (TipsManager::instance) TipsManager::instance->ShowTips(text, true);
}

}  // namespace

void LevelEditorManager::TryLoadLevelAndSetValue(std::optional<LevelType> type, std::optional<int> levelId,
                                                 std::optional<std::string> branchType) {
    const LevelType wantedType = type.value_or(m_LevelType);
    std::shared_ptr<LevelConfig> level;
    int id = 0;
    std::string branch;
    try {
        const LevelTypeConfig& known = Manager::TypeConfig(wantedType);
        // A type without levels gets its first one here. As known is a reference, the clamp below
        // already has that id to work with.
        if (known.mainLevelConfigs.empty()) Manager::AddNewLevel(wantedType);
        id = std::clamp(levelId.value_or(m_LevelIndex), known.FirstId(), known.LastId());
        // A branch is carried over only within its type: from 3_B another number keeps the B,
        // while another type starts without it.
        branch = branchType.value_or(wantedType == m_LevelType ? m_levelBranchType : "");
        level = Manager::GetLevelConfig(wantedType, id, branch);
        if (!level) Tell("没有关卡 " + Branches::GetLevelShowNameInEditor(id, branch));
    } catch (const Engine::Error& error) {
        Tell(error.what());
    }
    // Nothing is taken over before the level has been read, so a failed try leaves board, type and
    // number as they were. The level already in hand isn't drawn again.
    if (level && level != Manager::currentLevel) {
        ClearSelection();
        m_LevelType = wantedType;
        m_LevelIndex = id;
        m_levelBranchType = branch;
        m_Unreached.reset();
        Manager::toldOf.clear();
        Manager::currentLevel = level;
        Refresh();
        level->MarkShown();
        TellProblems();
    }
    // Needed after a failure too: it turns the dropdown and the typed text back to the level on
    // the board.
    ShowLevelName();
}

void LevelEditorManager::ShowLevelName() {
    const auto& [jsonPath, jsonFullPath, luaFullPath, main, all] = Manager::TypeConfig(m_LevelType);
    // The full list holds the main levels too, so 10 main levels among 13 give 10+3. The silent
    // setters below keep the fields from asking for a level again.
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
    // Each click renews the time, even one that is ignored: clicks at 10.0, 10.4 and 10.8 seconds
    // make one level, since 10.8 is still below 10.4 + 0.5.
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
    // The load leaves m_Unreached alone when the step leads back to the level already shown, as
    // from an unreadable 8 back to 7, so it is cleared here. If the number still isn't the wanted
    // one, the step failed, and the next one starts from there.
    m_Unreached.reset();
    if (m_LevelIndex != levelId) m_Unreached = levelId;
}

void LevelEditorManager::NextLevel() {
    auto next = Manager::GetNextBranch(m_LevelType, m_LevelIndex, m_levelBranchType);
    // Branches come first: 3, 3_B, 3_C, then 4. After a step that failed at 8 the branches of the
    // level still shown are passed over, and the search goes on behind 8.
    if (next && !m_Unreached) return TryLoadLevelAndSetValue(std::nullopt, m_LevelIndex, next);
    StepTo(Manager::TypeConfig(m_LevelType).IdAfter(m_Unreached.value_or(m_LevelIndex)), "");
}

void LevelEditorManager::PrevLevel() {
    auto former = Manager::GetPreBranch(m_LevelType, m_LevelIndex, m_levelBranchType);
    if (former && !m_Unreached) return TryLoadLevelAndSetValue(std::nullopt, m_LevelIndex, former);
    const int before = Manager::TypeConfig(m_LevelType).IdBefore(m_Unreached.value_or(m_LevelIndex));
    // Going back enters a level at its last branch, so 4 leads to 3_C and not to 3.
    StepTo(before, Manager::GetLastBranch(m_LevelType, before).value_or(""));
}

void LevelEditorManager::SaveLevel() {
    if (Manager::currentLevel && !m_Saving) StartRoutine(Save());
}

Engine::Routine LevelEditorManager::Save() {
    m_Saving = true;
    TipsManager::instance->ShowTips("Processing", false);
    // Carries the message out of the handler, because C++ allows no co_await inside a catch block.
    std::string failure;
    try {
        Manager::SaveLevelConfig(*Manager::currentLevel);
    } catch (const std::exception& error) {
        failure = error.what();
    }
    co_await Engine::RealSeconds(0.1f);  // A test run may have left the game paused.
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

void LevelEditorManager::TellProblems() {
    constexpr std::size_t mostLines = 5;
    // Taking the list away means that each problem is told once. Seven of them give five lines and
    // a sixth that counts the two left to the log.
    auto problems = std::exchange(Manager::problems, {});
    if (problems.empty()) return;
    if (const std::size_t count = problems.size(); count > mostLines) {
        problems.resize(mostLines);
        problems.push_back(Engine::Format("还有 {0} 条，见日志", count - mostLines));
    }
    Tell(Engine::Join(problems, "\n"));
}

}  // namespace LevelEditor
