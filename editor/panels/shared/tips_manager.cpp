/*
 * Opens a popup with a given text, and shows its close button only when the caller asks for one.
 */
#include "editor/panels/shared/tips_manager.h"

namespace LevelEditor {

void TipsManager::OnCreated() {
    view->closeBtn->onClick.Add({this, &TipsManager::HideTips});
    Popup::OnCreated();
}

void TipsManager::ShowTips(const std::string& text, bool showCloseBtn) {
    Open();
    view->tipsText->SetText(text);
    view->closeBtn->Owner().SetActive(showCloseBtn);
}

}  // namespace LevelEditor
