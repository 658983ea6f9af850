/*
 * Moves a gamepad's selection through the content's children and scrolls to whatever was chosen,
 * both at the start and after each move.
 */
#include "kit/ui/pub_scroll_rect.h"

#include "engine/ui/layout_group.h"

namespace BKPublic::UI {

int PubScrollRect::ItemsPerRow() {
    auto grid = Content()->Owner().Get<Engine::GridLayout>();
    return grid && grid->Constraint() == Engine::GridConstraint::Columns ? grid->ConstraintCount() : 1;
}

// Only active items count.
bool PubScrollRect::TryMoveItem(int offset, int dir) {
    // Going back is going forward through a reversed list. From item 5 with an offset of 2 and
    // item 4 inactive, it passes 3 and stops at 2. Past the end, the selection stays.
    auto items = Items();
    if (dir < 0) std::ranges::reverse(items);
    auto place = std::ranges::find(items, SelectUI());
    if (!SelectUI() || place == items.end()) return false;
    while (offset > 0 && ++place != items.end())
        if ((*place)->Active()) --offset;
    if (place == items.end() || !IUIControl::Of(*place)) return false;
    Choose(*place);
    KeepInViewPort();
    return true;
}

void PubScrollRect::Begin() {
    if (defaultSelectedUI && defaultSelectedUI->Active())
        Choose(defaultSelectedUI);
    else
        GamepadList::Begin();
    KeepInViewPort();
}

void PubScrollRect::KeepInViewPort() {
    if (auto item = SelectUI() ? SelectUI()->Get<Engine::LayoutRect>() : nullptr) Reveal(*item);
}

}  // namespace BKPublic::UI
