/*
 * Does the shared part of opening and closing: panels and dialogs come to the front of their
 * siblings, and dialogs also call SoftMask after the change.
 */
#include "kit/account_dialogs/base/dialog_base.h"

#include "kit/account_dialogs/base/ql_ui_manager.h"

namespace BKPublic::DaDed::Vessel::UI {

void QLDialogBehavior::PopMsg(const std::string& msg, const TextMap& paramDict, float time) {
    QLUIManager::PopMsg(msg, paramDict, time);
}

void QLDialogBehavior::MoveToFront() {
    // The last sibling is the front one: among 5 children the index is 4. Without a parent there
    // is no order to change.
    if (SceneObject* parent = Owner().Parent()) Owner().SetSiblingIndex(parent->ChildCount() - 1);
}

void PanelBase::Open() {
    QLDialogBehavior::Open();
    MoveToFront();
}

void DialogBase::Open() {
    QLDialogBehavior::Open();
    MoveToFront();
    QLUIManager::SoftMask();
}

void DialogBase::Close() {
    QLDialogBehavior::Close();
    QLUIManager::SoftMask();
}

void DialogBase::RefusePanel(std::string_view type) const {
    throw Engine::Error("The dialog:" + Owner().Name() + " doesn't have the type:" + std::string(type) +
                        " of panel.");
}

void DialogBase::CloseOtherPanels(const PanelBase& panel) const {
    // Hidden panels are closed too.
    for (const auto& other : Owner().GetAllInside<PanelBase>(Engine::Inactive::Include))
        if (other.Get() != &panel) other->Close();
}

}  // namespace BKPublic::DaDed::Vessel::UI
