/*
 * Ties one colour switch to initGL of the current level. Init fills the row from the level, and
 * from then on each click writes straight into that list and repaints the name.
 */
#include "editor/panels/chips/init_generate_lib_item.h"

#include "editor/level/level_editor_data_manager.h"

namespace LevelEditor {

void InitGenerateLibItem::OnCreated() {
    view->m_toggle->onValueChanged.Add({this, &InitGenerateLibItem::OnToggleHandle});
}

void InitGenerateLibItem::Init(const ChipColorConfig& config) {
    m_Config = config;
    view->m_Text->SetText(config.name);
    // Set silently, or showing a colour that is on would run OnToggleHandle and add its id a
    // second time.
    view->m_toggle->SetIsOnSilently(
        std::ranges::count(LevelEditorDataManager::currentLevel->initGL, config.id) > 0);
    ShowState();
}

void InitGenerateLibItem::OnToggleHandle(bool isOn) {
    std::vector<int>& colors = LevelEditorDataManager::currentLevel->initGL;
    // A new id goes to the end: in {1, 2, 3}, switching 1 off and on again leaves {2, 3, 1}.
    if (isOn)
        colors.push_back(m_Config.id);
    else if (auto found = std::ranges::find(colors, m_Config.id); found != colors.end())
        colors.erase(found);
    ShowState();
}

void InitGenerateLibItem::ShowState() {
    view->m_Text->SetColor(view->m_toggle->IsOn() ? Engine::Color{0, 1, 0, 1} : Engine::Color{1, 0, 0, 1});
}

}  // namespace LevelEditor
