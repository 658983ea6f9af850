/*
 * Shows and edits which boss stands on the selected cells. Refresh reads the selection and the
 * level's bossList to set the button's state and caption, while the click handlers add or remove
 * records and then refresh both this setting and the board. A placed boss stores only a library id
 * and its cells, so its name is looked up in bossLib each time.
 */
#include "editor/panels/cells/boss_setting.h"

#include "editor/panels/cells/selection.h"
#include "editor/panels/shared/tips_manager.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

namespace {

// Asks for the current level on every call, so nothing is kept from a level that was open before.
BossInfoConfig& Bosses() { return *Manager::currentLevel->bossInfoConfig; }

}  // namespace

void BossSetting::OnCreated() {
    view->bttnSelectBoss->onClick.Add({this, &BossSetting::OnBttnSelectBossClick});
    view->bttnClearBoss->onClick.Add({this, &BossSetting::OnBttnClearBossClick});
}

void BossSetting::Refresh() {
    view->bttnRoot->SetActive(Bosses().hasBoss);
    const auto placed = RecordsOn(SelectedCells(), Bosses().bossList);
    // Cells that already hold a boss must be cleared before another can be placed there.
    view->bttnSelectBoss->SetInteractable(placed.empty());
    auto& text = view->bttnSelectBoss->Owner().Need<Engine::Label>("Text");
    // No boss gives the prompt, a single one its library name, and several "--".
    if (placed.empty())
        text.SetText("设置Boss");
    else
        text.SetText(placed.size() == 1 ? NameOf(placed.front()->libId) : "--");
}

std::string BossSetting::NameOf(int libId) const {
    const auto& lib = Bosses().bossLib;
    // Searches from the end, so the later entry wins if an id occurs twice.
    auto boss = std::ranges::find(lib.rbegin(), lib.rend(), libId, &BossLibObjectConfig::id);
    if (boss != lib.rend()) return (*boss)->name.value_or("");
    Engine::Log::Error("No find Id in bosslib:" + std::to_string(libId));
    return "";
}

void BossSetting::OnBttnSelectBossClick() {
    // Has no value if the cells can't be arranged into rows; otherwise it gives their extent, and
    // bosses of just that size are offered. For 2 by 3 cells, a type of 3 by 2 is left out.
    const auto room = SortIntoRows(SelectedCells());
    if (!room) return TipsManager::instance->ShowTips("Invalid Choice!", true);
    TypeDic choices;
    for (const auto& boss : Bosses().bossLib) {
        const auto* type = Manager::GetBossTypeObjectConfigById(boss->bossTypeId);
        if (type && type->size.x == static_cast<float>(room->x) &&
            type->size.y == static_cast<float>(room->y))
            choices.Add(std::to_string(boss->id), boss->name.value_or(""));
    }
    TypeSelectManager::instance->Show(choices, {this, &BossSetting::OnSelectedBossLibObjectHandle});
}

void BossSetting::OnSelectedBossLibObjectHandle(const std::string& key) {
    auto& boss = *Bosses().bossList.emplace_back(std::make_shared<BossObjectConfig>());
    boss.libId = Engine::ParseNumber<int>(key).value();
    // The selection is read anew when the choice is made, not kept from the click that opened the
    // list.
    boss.coords = CoordsOf(SelectedCells());
    // The cells now hold a boss, so this disables the select button and shows the boss's name on
    // it.
    Refresh();
    LevelEditorManager::instance->RefreshBoss();
}

void BossSetting::OnBttnClearBossClick() {
    RemoveOn(SelectedCells(), Bosses().bossList);
    Refresh();
    LevelEditorManager::instance->RefreshBoss();
}

}  // namespace LevelEditor
