#include "kit/ui/scroll/scroll_view.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"

namespace BKPublic::UI {

using Engine::Axis;
using Engine::Layout;
using Engine::LayoutRect;
using Engine::Log;
using Engine::Ref;
using Engine::Vector2;

void ScrollView::InitScrollView(const Templates& templates, int count, SetItemData setData,
                                ChooseTemplate chooser, float delay, Filled afterDelay, ItemLeft poolOut) {
    Clean();
    callbackAfterDelayInit_ = std::move(afterDelay);
    delayCreateItemTime_ = delay;
    layoutBuilt_ = false;
    pool_.Open(Owner(), templates);
    defaultItemName_ = templates.front()->Name();
    TotalCount = count;
    SetDataFunc = std::move(setData);
    DelPoolInItem = std::move(poolOut);
    chooser_ = std::move(chooser);
    Fill();
}

// Items have no size before they are shown, so a list that is off waits until it is on.
void ScrollView::Fill() {
    fillsWhenShown_ = !Running();
    if (fillsWhenShown_) return;
    FillsAtOnce() ? RefreshAll() : DelayRefreshAll();
}

void ScrollView::RefreshAll() {
    if (IsPlain()) return;
    ContentConstraintCount();
    ClearContent();
    JumpToIndex(0);
    normalContentChildCount_ = GetContentCount();
    Layout::UpdateCanvases();
}

void ScrollView::DelayRefreshAll() {
    if (IsPlain()) return;
    ContentConstraintCount();
    ClearContent();
    PutToStart();
    StartRoutine(DelayCreateItem(Along(Viewport().Area()).Length()));
}

Engine::Routine ScrollView::DelayCreateItem(float size) {
    for (float filled = 0; filled < size;) {
        co_await Engine::RealSeconds(delayCreateItemTime_);
        float extent = NewRow();
        if (extent <= 0) break;
        filled += extent;
    }
    StopMovement();
    PutToStart();
    normalContentChildCount_ = GetContentCount();
    Layout::UpdateCanvases();
    delayCreateItemTime_ = atOnce;
    if (auto filled = std::exchange(callbackAfterDelayInit_, {})) filled();
}

void ScrollView::RefreshCurrent() {
    if (!Running() || !content_ || IsPlain()) return;
    itemTypeEnd_ = itemTypeStart_;
    prevContentBounds_ = {};
    for (int i = 0; i < GetContentCount();) {
        auto item = Item(i);
        if (IsCycled || itemTypeEnd_ < TotalCount) {
            CallDataFun(FilterItemIdx(itemTypeEnd_++), *item);
            ++i;
        } else {
            ReturnToPool(item->Owner());
        }
    }
    if (IsCycled || itemTypeEnd_ < TotalCount) return;
    // The list may have become so short that it ends above the end of the view, or that nothing is left of
    // it.
    Layout::LayOutNow(*content_);
    Span view = Along(Viewport().Area()), content = Along(GetBounds(*content_));
    bool hasMore = itemTypeStart_ > 0 || content.start < view.start;
    if (hasMore && content.end < view.end) JumpToBottom();
}

void ScrollView::Clean() {
    ClearContent();
    TotalCount = 0;
}

void ScrollView::ClearContent() {
    StopAllRoutines();
    glide_ = {};
    StopMovement();
    itemTypeStart_ = itemTypeEnd_ = 0;
    prevContentBounds_ = {};  // Other items may fill the same room, but the bars have to know.
    for (int i = GetContentCount() - 1; i >= 0; --i) ReturnToPool(Item(i)->Owner());
}

int ScrollView::FilterItemIdx(int index) const {
    if (!IsCycled || TotalCount <= 0) return index;
    return (index % TotalCount + TotalCount) % TotalCount;
}

void ScrollView::CallDataFun(int index, LayoutRect& item) {
    if (SetDataFunc) SetDataFunc(index, item);
}

float ScrollView::ContentSpacing() {
    if (spacing_ < 0) {
        spacing_ = line_ ? line_->Spacing() : 0;
        if (grid_) spacing_ = along_ == Axis::Horizontal ? grid_->Spacing().x : grid_->Spacing().y;
    }
    return spacing_;
}

void ScrollView::SetSpacing(float spacing) {
    spacing_ = spacing;
    if (line_) line_->SetSpacing(spacing);
    if (grid_) grid_->SetSpacing(along_ == Axis::Horizontal ? Vector2{spacing, 0} : Vector2{0, spacing});
}

int ScrollView::ContentConstraintCount() {
    if (constraintCount_ <= 0)
        constraintCount_ =
            grid_ && grid_->Constraint() != Engine::GridConstraint::None ? grid_->ConstraintCount() : 1;
    return constraintCount_;
}

void ScrollView::SetLayoutGroupCount(int count, bool updateSize) {
    if (!grid_) return;
    constraintCount_ = std::max(1, count);
    grid_->SetConstraintCount(constraintCount_);
    if (updateSize)
        SetContentSize(static_cast<float>(count) * grid_->CellSize().x, content_->Height(), false);
    else
        RefreshAll();
}

void ScrollView::SetContentSize(float width, float height, bool updateCount) {
    for (LayoutRect* rect : {&Frame(), content_.Get()}) {
        if (!rect) continue;
        rect->SetWidth(width);
        rect->SetHeight(height);
    }
    if (grid_ && updateCount)
        SetLayoutGroupCount(static_cast<int>(width / std::max(1.0f, grid_->CellSize().x)), false);
    else
        RefreshAll();
}

void ScrollView::SetViewport(Ref<LayoutRect> viewport) {
    viewport_ = std::move(viewport);
    if (Running()) Layout::Register(*this);
}

void ScrollView::OnCreated() {
    if (content_) {
        content_->SetPivot({0, 1});
        grid_ = content_->Owner().Get<Engine::GridLayout>();
        line_ = content_->Owner().Get<Engine::LineLayout>();
    }
    if (!IsCycled) return;
    if (bars_[0].bar || bars_[1].bar)
        Log::Error("cur scrollview is cycle scrollview, unsupported scrollbar!");
    if (grid_) Log::Error("cur scrollview is cycle scrollview, unsupported grid content!");
}

void ScrollView::OnEnabled() {
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) Listen(axis, true);
    Layout::Register(*this);
}

void ScrollView::OnDisabled() {
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) Listen(axis, false);
    Layout::Unregister(*this);
    layoutBuilt_ = dragging_ = false;
    StopMovement();
    fillsWhenShown_ = fillsWhenShown_ || (!FillsAtOnce() && TotalCount > 0);
    Layout::Mark(Frame());
}

}  // namespace BKPublic::UI
