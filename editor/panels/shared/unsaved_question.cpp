/*
 * Puts a question between an action that would lose edits and the edits themselves. Ask stores the
 * action and lists the edited levels; saving or going on runs it, and staying only closes the
 * popup. Closing the window takes the same path with Quit as the action. When there is no popup
 * instance, a static flag carries that request over into the editor scene.
 */
#include "editor/panels/shared/unsaved_question.h"

#include "editor/level/level_branch_utility.h"
#include "editor/level/level_editor_data_manager.h"
#include "editor/panels/shared/tips_manager.h"
#include "engine/device/application.h"
#include "engine/ui/event_system.h"

namespace LevelEditor {

using Engine::Application;
using Manager = LevelEditorDataManager;

void UnsavedQuestion::OnCreated() {
    view->save->onClick.Add({this, &UnsavedQuestion::SaveAll});
    view->goOn->onClick.Add({this, &UnsavedQuestion::GoOn});
    view->stay->onClick.Add({this, &UnsavedQuestion::Close});
    Application::heldOpen = &UnsavedQuestion::OnWindowClosed;
    Popup::OnCreated();
}

void UnsavedQuestion::Ask(const Engine::Delegate<void()>& goOn) {
    Engine::EventSystem::Current().Select(nullptr);  // What is being typed counts, too.
    std::vector<std::string> names;
    for (const auto& level : Manager::EditedLevels()) {
        auto type =
            std::ranges::find(Manager::levelTypeConfig, static_cast<int>(level->t), &UITypeConfig::id);
        names.push_back((type == Manager::levelTypeConfig.end() ? "" : type->displayName + ' ') +
                        LevelBranchUtility::GetLevelShowNameInEditor(level->id, level->bt));
    }
    if (names.empty()) return goOn();
    goOn_ = goOn;
    Open();
    view->levels->SetText(Engine::Join(names, "、"));
}

bool UnsavedQuestion::OnWindowClosed() {
    // True even when nothing is edited, because Ask then calls Quit itself.
    if (instance) {
        instance->Ask(&Application::Quit);
        return true;
    }
    closedElsewhere_ = !Manager::EditedLevels().empty();
    if (closedElsewhere_) Engine::World::Current().LoadScene("LevelEditor");
    return closedElsewhere_;
}

void UnsavedQuestion::AskIfClosedElsewhere() {
    // The flag is cleared before asking, so one closed window leads to one question.
    if (std::exchange(closedElsewhere_, false)) Ask(&Application::Quit);
}

void UnsavedQuestion::SaveAll() {
    std::vector<std::string> problems;
    // The try is inside the loop, so a level that can't be saved doesn't keep the others from
    // being saved.
    for (const auto& level : Manager::EditedLevels()) try {
            Manager::SaveLevelConfig(*level);
        } catch (const std::exception& error) {
            problems.push_back(error.what());
        }
    // A single failure holds back the pending action, and the messages are shown one to a line.
    if (problems.empty()) return GoOn();
    Close();
    TipsManager::instance->ShowTips(Engine::Join(problems, "\n"), true);
}

void UnsavedQuestion::GoOn() {
    Close();
    goOn_();
}

}  // namespace LevelEditor
