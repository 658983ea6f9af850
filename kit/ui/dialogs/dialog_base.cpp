/*
 * Brings dialogs and panels to the front of their siblings when they open. A dialog also has the
 * stack above it work out the mask again, on opening and on closing.
 */
#include "kit/ui/dialogs/dialog_base.h"

#include "kit/ui/dialogs/dialog_stack.h"

namespace BKPublic::UI {

void UIBehavior::MoveToFront() {
    if (auto parent = Owner().Parent()) Owner().SetSiblingIndex(parent->ChildCount() - 1);
}

void PanelBase::Open() {
    UIBehavior::Open();
    MoveToFront();
}

void DialogBase::Open() {
    UIBehavior::Open();
    MoveToFront();
    // Comes last, because the mask's place depends on which dialogs are open and on their order.
    SoftMask();
}

void DialogBase::Close() {
    UIBehavior::Close();
    SoftMask();
}

void DialogBase::SoftMask() const {
    if (auto stack = Owner().GetAbove<DialogStack>()) stack->SoftMask();
}

void DialogBase::RefusePanel(std::string_view type) const {
    throw Engine::Error("The dialog:" + Owner().Name() + " doesn't have the type:" + std::string(type) +
                        " of panel.");
}

void DialogBase::CloseOtherPanels(const PanelBase& panel) const {
    for (const auto& other : Owner().GetAllInside<PanelBase>(Engine::Inactive::Include))
        if (other.Get() != &panel) other->Close();
}

}  // namespace BKPublic::UI
