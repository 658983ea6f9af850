#include "kit/ui/scroll/pub_scroll_view.h"

namespace BKPublic::UI {

template <class List>
void PubScrollView<List>::InitScrollView(const ScrollView::Templates& templates, int count,
                                         ScrollView::SetItemData setData, ScrollView::ChooseTemplate chooser,
                                         float delay, ScrollView::Filled afterDelay,
                                         ScrollView::ItemLeft poolOut) {
    List::InitScrollView(templates, count, std::move(setData), std::move(chooser), delay,
                         std::move(afterDelay), std::move(poolOut));
    if (this->IsSelected()) SetSelect(true);
}

template <class List>
auto PubScrollView<List>::ObjectOf(int index) const -> Item {
    int child = index - this->ItemTypeStart();
    return child >= 0 && child < this->GetContentCount()
               ? Item(this->Content()->Owner().Child(static_cast<std::size_t>(child)))
               : nullptr;
}

template <class List>
void PubScrollView<List>::SetSelect(bool select) {
    // The object of the old entry may have left the list on the way to the new one.
    if (select && awaited_ && this->IsSelected()) return this->TellSelected(this->Itself());
    GamepadList<List>::SetSelect(select);
}

template <class List>
void PubScrollView<List>::Choose(const Item& item) {
    GamepadList<List>::Choose(item);
    awaited_ = false;
    selectIdx_ = -1;
    if (item) selectIdx_ = this->ItemTypeStart() + static_cast<int>(item->SiblingIndex());
}

template <class List>
void PubScrollView<List>::Begin() {
    if (this->isSelectEndObject && this->TotalCount > 0) this->JumpToBottom();
    GamepadList<List>::Begin();
    BringIntoView();
}

template <class List>
bool PubScrollView<List>::TryMoveItem(int offset, int dir) {
    if (selectIdx_ < 0) SetSelect(true);  // A jump took the selection away.
    int count = this->TotalCount > 0 ? this->TotalCount : this->GetContentCount();
    int target = selectIdx_ + offset * dir;
    // In a plain list some rows may be off, or only text.
    if (this->TotalCount <= 0)
        while (target >= 0 && target < count &&
               !(ObjectOf(target)->Active() && IUIControl::Of(ObjectOf(target))))
            target += dir;
    if (selectIdx_ < 0 || target < 0 || target >= count) return false;
    if (auto object = ObjectOf(target); object && object->Active()) {
        Choose(object);
    } else {
        selectIdx_ = target;
        awaited_ = true;
    }
    BringIntoView();
    return true;
}

template <class List>
void PubScrollView<List>::BringIntoView() {
    if (selectIdx_ < 0) return;
    if (this->TotalCount > 0)
        this->KeepItemInView(selectIdx_, scrollSpeed);
    else if (auto item = this->SelectUI() ? this->SelectUI()->template Get<Engine::LayoutRect>() : nullptr)
        this->Reveal(*item);
}

template <class List>
void PubScrollView<List>::CallDataFun(int index, Engine::LayoutRect& item) {
    List::CallDataFun(index, item);
    if (awaited_ && !this->Glides()) return Choose(nullptr);  // The list jumped elsewhere.
    if (index == selectIdx_ || this->SelectUI() != Item(item.Owner())) return;
    // The object of the selected entry now shows another one. Only a move that is under way goes on.
    int wanted = awaited_ ? selectIdx_ : -1;
    Choose(nullptr);
    selectIdx_ = wanted;
    awaited_ = wanted >= 0;
}

template <class List>
void PubScrollView<List>::OnLateFrame(float step) {
    List::OnLateFrame(step);
    if (!awaited_) return;
    if (auto object = ObjectOf(selectIdx_); object && object->Active())
        Choose(object);
    else if (!this->Glides())
        BringIntoView();  // It is more than a row away.
}

template <class List>
void PubScrollView<List>::SetAttachShow(bool show) {
    for (const auto& hint : attachObjects) HandleInputManager::ShowHint(hint, show);
}

template class PubScrollView<VerticalScrollView>;
template class PubScrollView<HorizontalScrollView>;

}  // namespace BKPublic::UI
