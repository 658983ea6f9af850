/*
 * Fills a popup with one button for each entry and reports the key of the one clicked. Show
 * replaces both callback and rows. A click runs the callback and then closes the popup, unless the
 * callback has called Show with a different one.
 */
#include "editor/panels/shared/type_select_manager.h"

#include "engine/ui/label.h"

namespace LevelEditor {

void TypeSelectManager::OnCreated() {
    view->closeButton->onClick.Add({this, &TypeSelectManager::Hide});
    Popup::OnCreated();
}

void TypeSelectManager::Show(const TypeDic& typeDic, const Selected& selectedCallback) {
    Open();
    m_SelectedCallback = selectedCallback;
    view->types.Show(typeDic, [this](Engine::Button& button, const TypeDic::Entry& type) {
        button.Owner().SetName(type.first);
        button.Owner().Need<Engine::Label>("Text").SetText(type.second);
        button.onClick.Add([this, key = type.first] { OnTypeSelectedHandle(key); });
    });
}

void TypeSelectManager::Hide() {
    Close();
    view->types.Clear();
}

void TypeSelectManager::OnTypeSelectedHandle(const std::string& chosen) {
    const std::string key = chosen;  // Its row goes with the list.
    // Copied because the callback may call Show, which overwrites the member while it runs.
    const Selected callback = m_SelectedCallback;
    callback(key);
    if (callback == m_SelectedCallback) Hide();  // Or else it offers the next choice.
}

}  // namespace LevelEditor
