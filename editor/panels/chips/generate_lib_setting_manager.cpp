/*
 * Fills the panel with the colours, the generate libraries and the special libraries of the level,
 * and adds or removes libraries. A change is made in the lists of the current level first, and the
 * matching refresh then rebuilds the rows from them. The level is looked up at each call and not
 * kept, so a refresh shows whichever level is current.
 */
#include "editor/panels/chips/generate_lib_setting_manager.h"

#include "editor/panels/board/level_editor_manager.h"
#include "editor/panels/shared/new_id.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

namespace {

constexpr const char* diglett = "diglett";

bool IsDiglett(const std::shared_ptr<SpecialGenerateLibConfig>& lib) { return lib->libName == diglett; }

}  // namespace

void GenerateLibSettingManager::OnCreated() {
    Panel::OnCreated();
    view->diglettToggle->onValueChanged.Add({this, &GenerateLibSettingManager::OnDiglettToggleHandle});
}

void GenerateLibSettingManager::Refresh(bool ignoreToggleEvent) {
    if (!ignoreToggleEvent) view->diglettToggle->SetIsOn(false);
    RefreshInitGenerateLib();
    RefreshGenerateLib();
    RefreshSpecialGenerateLib();
}

void GenerateLibSettingManager::RefreshInitGenerateLib() {
    view->m_InitGenerateLibItems.Show(Manager::ChipColorConfigs,
                                      [](InitGenerateLibItem& row, const auto& color) { row.Init(color); });
}

// --- Libraries ---

void GenerateLibSettingManager::RefreshGenerateLib() {
    view->m_LibItems.Show(Manager::currentLevel->gls,
                          [](GenerateLibItem& row, const auto& lib) { row.Init(lib); });
}

void GenerateLibSettingManager::OnAddLibButtonClickHandle() {
    auto& libs = Manager::currentLevel->gls;
    auto lib = std::make_shared<GenerateLibConfig>();
    lib->id = NewIdFor(libs);
    lib->name = std::to_string(lib->id);
    libs.push_back(lib);
    RefreshGenerateLib();
}

void GenerateLibSettingManager::RemoveLibItem(const GenerateLibItem& row) {
    // A copy of the pointer, which keeps the library alive after the erase, as its id is still
    // needed to tell the board.
    const auto lib = row.libConfig();
    std::erase(Manager::currentLevel->gls, lib);
    LevelEditorManager::instance->OnGenerateLibDeleted(lib->id);
    RefreshGenerateLib();
}

// --- Special libraries ---

void GenerateLibSettingManager::RefreshSpecialGenerateLib() {
    const auto& libs = Manager::currentLevel->sgls;
    // Set silently, or the toggle would call OnDiglettToggleHandle, which calls this method again.
    view->diglettToggle->SetIsOnSilently(std::ranges::any_of(libs, IsDiglett));
    view->m_SpecialLibItems.Show(libs, [](SpecialGenerateLibItem& row, const auto& lib) { row.Init(lib); });
}

void GenerateLibSettingManager::OnDiglettToggleHandle(bool isOn) {
    auto& libs = Manager::currentLevel->sgls;
    // Searches from the back. base() of a reverse iterator lies one past its element, so the erase
    // below steps back by one: in a list of three with the match at index 1, base() is at 2 and
    // prev gives 1.
    auto last = std::find_if(libs.rbegin(), libs.rend(), IsDiglett);
    if (isOn && last == libs.rend())
        libs.push_back(std::make_shared<SpecialGenerateLibConfig>(diglett));
    else if (!isOn && last != libs.rend())
        libs.erase(std::prev(last.base()));
    RefreshSpecialGenerateLib();
}

}  // namespace LevelEditor
