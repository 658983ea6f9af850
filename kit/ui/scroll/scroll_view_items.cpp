// How items enter the content at both of its ends, and leave it.

#include "kit/ui/scroll/scroll_view.h"

namespace BKPublic::UI {

using Engine::Axis;
using Engine::LayoutRect;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Vector2;

Ref<LayoutRect> ScrollView::Item(int child) const {
    return content_->Owner().Child(static_cast<std::size_t>(child)).Get<LayoutRect>();
}

Ref<LayoutRect> ScrollView::InstantiateNextItem(int index) {
    index = FilterItemIdx(index);
    auto object = pool_.Take(chooser_ ? chooser_(index) : defaultItemName_);
    if (!object) return nullptr;
    auto& item = object->GetOrAdd<LayoutRect>();
    CallDataFun(index, item);
    object->SetParent(&content_->Owner(), Engine::KeepPlace::No);
    object->SetActive(true);
    return item;
}

void ScrollView::ReturnToPool(SceneObject& item) {
    if (DelPoolInItem) DelPoolInItem(item.Get<LayoutRect>());
    pool_.Return(item, ReuseSize);
}

float ScrollView::GetSize(const LayoutRect& item) {
    float size = Engine::Layout::PreferredSize(item, along_);
    if (grid_) size = along_ == Axis::Horizontal ? grid_->CellSize().x : grid_->CellSize().y;
    return ContentSpacing() + size;
}

float ScrollView::NewItemAtEnd() {
    if (!IsCycled && itemTypeEnd_ >= TotalCount) return 0;
    int perRow = ContentConstraintCount();
    int count = TotalCount <= perRow ? TotalCount : perRow - GetContentCount() % perRow;
    float extent = 0;
    for (int i = 0; i < count && (IsCycled || itemTypeEnd_ < TotalCount); ++i) {
        auto item = InstantiateNextItem(itemTypeEnd_);
        if (!item) break;
        extent = std::max(extent, GetSize(*item));
        ++itemTypeEnd_;
    }
    threshold_ = std::max(threshold_, extent * 1.5f);
    return extent;
}

float ScrollView::NewItemAtStart() {
    int perRow = ContentConstraintCount();
    if (!IsCycled && itemTypeStart_ < perRow) return 0;
    float extent = 0;
    for (int i = 0; i < std::min(perRow, TotalCount); ++i) {
        auto item = InstantiateNextItem(itemTypeStart_ - 1);
        if (!item) break;
        --itemTypeStart_;
        item->Owner().SetSiblingIndex(0);
        extent = std::max(extent, GetSize(*item));
    }
    threshold_ = std::max(threshold_, extent * 1.5f);
    Shift(GetVector(extent));
    return extent;
}

float ScrollView::NewRow() {
    float extent = NewItemAtEnd();
    return extent > 0 ? extent : NewItemAtStart();
}

// The last row stays, for the next ones line up with it. In motion the start stays while the end is reached,
// and the other way round.
float ScrollView::DeleteItemAtStart() {
    int perRow = ContentConstraintCount();
    bool moving = dragging_ || velocity != Vector2{};
    if (moving && !IsCycled && itemTypeEnd_ >= TotalCount) return 0;
    if (GetContentCount() <= perRow) return 0;
    float extent = 0;
    for (int i = 0; i < perRow; ++i, ++itemTypeStart_) {
        auto item = Item(0);
        extent = std::max(extent, GetSize(*item));
        ReturnToPool(item->Owner());
    }
    Shift(-GetVector(extent));
    return extent;
}

float ScrollView::DeleteItemAtEnd() {
    int perRow = ContentConstraintCount();
    bool moving = dragging_ || velocity != Vector2{};
    if (moving && !IsCycled && itemTypeStart_ < perRow) return 0;
    if (GetContentCount() <= perRow) return 0;
    float extent = 0;
    do {
        auto item = Item(GetContentCount() - 1);
        extent = std::max(extent, GetSize(*item));
        ReturnToPool(item->Owner());
    } while (--itemTypeEnd_ % perRow != 0);
    return extent;
}

// One end of the content. `gap` is how far the view reaches beyond it; it is negative where there are items
// out of sight. While a fast fling adds many rows, as many go on the other side.
template <class Add, class Trim, class Remove>
bool ScrollView::UpdateBound(float gap, const Add& add, const Trim& trim, const Remove& remove) {
    const int most = normalContentChildCount_ + ReuseSize + ContentConstraintCount();
    float total = 0;
    if (gap > 0) {
        total = add();
        for (float size = total; size > 0 && total < gap; total += size) {
            size = add();
            if (GetContentCount() >= most) trim();
        }
    } else if (-gap > threshold_) {
        total = remove();
        for (float size = total; size > 0 && total + threshold_ < -gap; total += size) size = remove();
    }
    return total > 0;
}

bool ScrollView::UpdateItems() {
    if (IsPlain()) return false;
    Span content = Along(contentBounds_), view = Along(viewBounds_);
    auto addEnd = [this] { return NewItemAtEnd(); };
    auto addStart = [this] { return NewItemAtStart(); };
    auto removeEnd = [this] { return DeleteItemAtEnd(); };
    auto removeStart = [this] { return DeleteItemAtStart(); };
    auto updateStart = [&] {
        return UpdateBound(content.start - view.start, addStart, removeEnd, removeStart);
    };
    auto updateEnd = [&] { return UpdateBound(view.end - content.end, addEnd, removeStart, removeEnd); };

    // First the end where items go, so that the other one finds them in the pool.
    bool first = content.start > view.start ? updateEnd() : updateStart();
    bool second = content.start > view.start ? updateStart() : updateEnd();
    return first || second;
}

}  // namespace BKPublic::UI
