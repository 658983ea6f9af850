// How the list comes to an entry: at a jump, or gliding.

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/ui/scroll/scroll_view.h"

namespace BKPublic::UI {

using Engine::Axis;
using Engine::Vector2;

namespace {

constexpr float nearlyNothing = 0.01f;  // Of a unit; rounding leaves such gaps.

bool IsEntry(const ScrollView& list, int index) {
    if (index >= 0 && index < list.TotalCount) return true;
    Engine::Log::Warning("invalid index " + std::to_string(index));
    return false;
}

}  // namespace

void ScrollView::FillFrom(int index, float size) {
    itemTypeStart_ = itemTypeEnd_ = index;
    delayCreateItemTime_ = atOnce;
    for (float filled = 0; filled < size;) {
        float extent = NewRow();
        if (extent <= 0) break;
        filled += extent;
    }
}

void ScrollView::PutToStart() {
    if (!content_) return;
    Vector2 position = content_->Position();
    Shift(along_ == Axis::Horizontal ? Vector2{-position.x, 0} : Vector2{0, -position.y});
}

void ScrollView::JumpToIndex(int index) {
    if (!IsEntry(*this, index) || !content_ || IsPlain()) return;
    if (index == TotalCount - 1) return JumpToBottom();
    ClearContent();
    if (grid_) index -= index % grid_->ConstraintCount();
    if (index % ContentConstraintCount() != 0)
        Engine::Log::Warning("Grid will become strange since we can't fill items in the first line");
    FillFrom(index, Along(Viewport().Area()).Length());
    PutToStart();
}

void ScrollView::JumpToBottom() {
    if (IsPlain()) return SetNormalizedPosition(1, along_);
    ClearContent();
    if (TotalCount <= 0 || !content_) return;
    int last = TotalCount - 1;
    float size = Along(Viewport().Area()).Length();
    FillFrom(grid_ ? last - last % grid_->ConstraintCount() : last, size + ContentSpacing());
    Engine::Layout::UpdateCanvases();
    PutToStart();
    float hidden = Along(GetBounds(*content_)).Length() - size;
    if (hidden > 0) Shift(GetVector(hidden));
}

void ScrollView::HandleMove(int index) {
    if (index == TotalCount - 1) JumpToBottom();
    Range seen = VisibleRange();
    if (seen.Holds(index)) return;
    int perRow = ContentConstraintCount(), rowStart = index - index % perRow;
    JumpToIndex(seen.start >= index ? index : rowStart + perRow - (seen.end - seen.start - 1));
}

bool ScrollView::ItemInView(int index) const { return index != -1 && VisibleRange().Holds(index); }

// The content's padding counts as a part of its first and its last row.
ScrollView::Range ScrollView::VisibleRange() const {
    int count = GetContentCount(), perRow = std::max(1, constraintCount_);
    if (count == 0) return {itemTypeStart_ - 1, itemTypeEnd_};
    Engine::Layout::LayOutNow(*content_);
    Span view = Along(Viewport().Area()), content = Along(GetBounds(*content_));
    int start = -1, end = count, lastRow = (count - 1) / perRow * perRow;
    for (int row = 0; row < count; row += perRow) {
        float edge = row == 0 ? content.start : Along(GetBounds(*Item(row))).start;
        if (edge > view.start - nearlyNothing) break;
        start = std::min(row + perRow, count) - 1;
    }
    for (int row = lastRow; row > start; row -= perRow) {
        float edge = row == lastRow ? content.end : Along(GetBounds(*Item(row))).end;
        if (edge < view.end + nearlyNothing) break;
        end = row;
    }
    return {start + itemTypeStart_, end + itemTypeStart_};
}

void ScrollView::KeepItemInView(int index, float speed) {
    Range seen = VisibleRange();
    if (seen.Holds(index)) return;
    int perRow = ContentConstraintCount();
    int target = seen.start >= index ? std::max(0, index - perRow + 1)
                                     : std::min(seen.start + perRow + 1, TotalCount - 1);
    GlideTo(target, speed, Engine::Pace::Real);  // The player walks through a paused game's lists, too.
}

void ScrollView::Reveal(const Engine::LayoutRect& item) {
    if (!content_) return;
    StopMovement();
    SetContentAnchoredPosition(content_->Position() + Engine::WayIntoView(Viewport(), item));
}

void ScrollView::ScrollToIndex(int index, float speed) { GlideTo(index, speed, Engine::Pace::Game); }

void ScrollView::GlideTo(int index, float speed, Engine::Pace pace) {
    if (!IsEntry(*this, index)) return;
    if (speed <= 0) return Engine::Log::Warning(Engine::Format("invalid speed {0}", speed));
    StopAllRoutines();
    glide_ = StartRoutine(Glide(index, speed, pace));
}

Engine::Routine ScrollView::Glide(int index, float speed, Engine::Pace pace) {
    for (bool there = false; !there;) {
        co_await Engine::NextFrame();
        if (dragging_) continue;
        index = std::min(index, TotalCount - 1);  // The list may have become shorter.
        if (index < 0) co_return;
        const float step = Engine::StepOf(pace) * speed;
        float move = index < itemTypeStart_ ? -step : step;
        if (index >= itemTypeStart_ && index < itemTypeEnd_) {
            Span view = Along(Viewport().Area());
            float missing = Along(GetBounds4Item(index)).start - view.start;
            bool endSeen = itemTypeEnd_ == TotalCount &&
                           Along(GetBounds4Item(TotalCount - 1)).end < view.end + nearlyNothing;
            bool startSeen =
                itemTypeStart_ == 0 && Along(GetBounds4Item(0)).start > view.start - nearlyNothing;
            if ((missing > 0 && endSeen) || (missing < 0 && startSeen)) break;
            there = std::abs(missing) < step;
            move = there ? missing : std::copysign(step, missing);
        }
        if (move == 0) continue;
        Shift(GetVector(move));
        UpdateBounds(Recycle::Yes);
    }
    StopMovement();
    UpdateBounds(Recycle::No);
    Shift(CalculateOffset());  // The last step may have led a little beyond the edge.
}

}  // namespace BKPublic::UI
