// The scroll bars of the list, and the room that they take from its viewport.

#include "kit/ui/scroll/scroll_view.h"

namespace BKPublic::UI {

using Engine::Axis;
using Engine::Layout;
using Engine::LayoutRect;
using Engine::Ref;
using Engine::ScrollBar;
using Engine::Vector2;

void ScrollView::SetBar(Axis axis, Ref<ScrollBar> bar) {
    if (Running()) Listen(axis, false);
    BarOf(axis).bar = std::move(bar);
    if (!Running()) return;
    Listen(axis, true);
    Layout::Register(*this);
}

void ScrollView::Listen(Axis axis, bool on) {
    auto& bar = BarOf(axis).bar;
    if (!bar) return;
    Engine::Event<float>::Handler follow(
        this, axis == Axis::Horizontal ? &ScrollView::FollowHorizontalBar : &ScrollView::FollowVerticalBar);
    on ? bar->onValueChanged.Add(follow) : bar->onValueChanged.Remove(follow);
}

void ScrollView::UpdateScrollbars(Vector2 offset) {
    Vector2 position = NormalizedPosition();
    auto show = [&](Axis axis, float over, float value) {
        const auto& bar = BarOf(axis).bar;
        if (!bar) return;
        float whole = HasPosition() ? LengthOfList(axis) : 0;
        bar->SetSize(whole > 0 ? (Along(axis, viewBounds_).Length() - std::abs(over)) / whole : 1);
        bar->SetValueSilently(value);
    };
    show(Axis::Horizontal, offset.x, position.x);
    show(Axis::Vertical, offset.y, 1 - position.y);  // The list starts at the top, the bar at the bottom.
}

bool ScrollView::ScrollingNeeded(Axis axis) const {
    if (axis == along_ && GetContentCount() < TotalCount) return true;
    return Along(axis, contentBounds_).Length() > Along(axis, viewBounds_).Length() + 0.01f;
}

void ScrollView::UpdateScrollbarVisibility() {
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        const Bar& bar = BarOf(axis);
        if (!bar.bar) continue;
        bool moves = axis == Axis::Horizontal ? horizontal : vertical;
        bool shown = bar.visibility == ScrollbarVisibility::Permanent ? moves : ScrollingNeeded(axis);
        if (bar.bar->Owner().ActiveSelf() != shown) bar.bar->Owner().SetActive(shown);
    }
}

bool ScrollView::ExpandsViewport(Axis axis) const {
    const Bar& bar = BarOf(axis);
    auto mine = [this](const auto& part) { return !part || part->Owner().Parent() == &Owner(); };
    return bar.bar && bar.visibility == ScrollbarVisibility::AutoHideAndExpandViewport && viewport_ &&
           mine(viewport_) && mine(bars_[0].bar) && mine(bars_[1].bar);
}

float ScrollView::RoomFor(Axis axis) const {
    if (!ExpandsViewport(axis) || !ScrollingNeeded(axis)) return 0;
    const LayoutRect& bar = BarOf(axis).bar->Frame();
    return (axis == Axis::Horizontal ? bar.Height() : bar.Width()) + BarOf(axis).spacing;
}

void ScrollView::LayOutViewport(float right, float bottom) {
    viewport_->SetAnchors({0, 0}, {1, 1});
    viewport_->SetOffsets({0, bottom}, {-right, 0});
    if (content_) Layout::LayOutNow(*content_);
    viewBounds_ = viewport_->Area();
    if (content_) contentBounds_ = GetBounds(*content_);
}

// First the viewport gives room to the bars that its content needs; then each bar leaves the other its
// corner.
void ScrollView::ApplyLayout(Axis axis) {
    if (axis == Axis::Horizontal) {
        if (!ExpandsViewport(Axis::Horizontal) && !ExpandsViewport(Axis::Vertical)) return;
        LayOutViewport(0, 0);
        float right = RoomFor(Axis::Vertical);
        if (right > 0) LayOutViewport(right, 0);
        float bottom = RoomFor(Axis::Horizontal);
        if (bottom > 0) LayOutViewport(right, bottom);
        // What the lower bar takes may be what makes the other one needed.
        if (right == 0 && bottom > 0) LayOutViewport(RoomFor(Axis::Vertical), bottom);
        return;
    }
    auto stretch = [](LayoutRect& bar, Axis along, float room) {
        Vector2 min = bar.AnchorMin(), max = bar.AnchorMax(), low = bar.OffsetMin(), high = bar.OffsetMax();
        if (along == Axis::Horizontal)
            min.x = 0, max.x = 1, low.x = 0, high.x = -room;
        else
            min.y = 0, max.y = 1, low.y = room, high.y = 0;
        bar.SetAnchors(min, max);
        bar.SetOffsets(low, high);
    };
    if (ExpandsViewport(Axis::Vertical) && bars_[0].bar)
        stretch(bars_[0].bar->Frame(), Axis::Horizontal, RoomFor(Axis::Vertical));
    if (ExpandsViewport(Axis::Horizontal) && bars_[1].bar)
        stretch(bars_[1].bar->Frame(), Axis::Vertical, RoomFor(Axis::Horizontal));
}

void ScrollView::AfterLayout() {
    UpdateBounds(Recycle::No);
    UpdateScrollbars({});
    UpdatePrevData();
    layoutBuilt_ = true;
}

}  // namespace BKPublic::UI
