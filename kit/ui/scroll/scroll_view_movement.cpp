// How the content moves: by the finger, by the wheel, and by itself.

#include "engine/scene/world.h"
#include "kit/ui/scroll/scroll_view.h"

namespace BKPublic::UI {

using Engine::Axis;
using Engine::LayoutRect;
using Engine::MovementType;
using Engine::PointerButton;
using Engine::PointerEvent;
using Engine::Rect;
using Engine::Vector2;

ScrollView::Span ScrollView::Along(Axis axis, const Rect& area) {
    return axis == Axis::Horizontal ? Span{area.x, area.Right()} : Span{-area.Top(), -area.y};
}

Rect ScrollView::GetBounds(const LayoutRect& rect) const {
    auto corners = rect.Corners();
    Vector2 low = Viewport().FromScreen({corners[0].x, corners[0].y});
    Vector2 high = Viewport().FromScreen({corners[2].x, corners[2].y});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect ScrollView::GetBounds4Item(int index) const {
    int child = index - itemTypeStart_;
    return child >= 0 && child < GetContentCount() ? GetBounds(*Item(child)) : Rect{};
}

void ScrollView::UpdateBounds(Recycle recycle) {
    viewBounds_ = Viewport().Area();
    contentBounds_ = content_ ? GetBounds(*content_) : Rect{};
    if (!content_ || (contentBounds_ == prevContentBounds_ && viewBounds_ == prevViewBounds_)) return;
    if (recycle == Recycle::Yes && UpdateItems()) {
        Engine::Layout::UpdateCanvases();
        contentBounds_ = GetBounds(*content_);
        return;
    }
    // What is smaller than the view counts as large as it is, so that it stays at the start.
    Rect& area = contentBounds_;
    if (float missing = viewBounds_.width - area.width; missing > 0) {
        area.x -= missing * content_->Pivot().x;
        area.width = viewBounds_.width;
    }
    if (float missing = viewBounds_.height - area.height; missing > 0) {
        area.y -= missing * content_->Pivot().y;
        area.height = viewBounds_.height;
    }
}

void ScrollView::UpdatePrevData() {
    if (content_) prevPosition_ = content_->Position();
    prevContentBounds_ = contentBounds_;
    prevViewBounds_ = viewBounds_;
    percentPosition_ = NormalizedPosition();
}

void ScrollView::SetContentAnchoredPosition(Vector2 position) {
    Vector2 now = content_->Position();
    content_->SetPosition({horizontal ? position.x : now.x, vertical ? position.y : now.y});
    UpdateBounds(Recycle::Yes);
}

void ScrollView::Shift(Vector2 by) {
    content_->SetPosition(content_->Position() + by);
    prevPosition_ += by;
    drawSpeed_.Shift(by);
    contentStart_ += by;
}

// What the content lacks at the edges. Where the list goes on there is no edge.
Vector2 ScrollView::CalculateOffset() const {
    if (movementType == MovementType::Unrestricted) return {};
    auto missing = [this](Axis axis) {
        Span content = Along(axis, contentBounds_), view = Along(axis, viewBounds_);
        bool atStart = axis != along_ || (!IsCycled && itemTypeStart_ < std::max(1, constraintCount_));
        bool atEnd = axis != along_ || (!IsCycled && itemTypeEnd_ >= TotalCount);
        float gap = 0;
        if (content.start > view.start)
            gap = atStart ? content.start - view.start : 0;
        else if (content.end < view.end)
            gap = atEnd ? content.end - view.end : 0;
        return std::abs(gap) < 0.01f ? Vector2{} : Vector(axis, gap);  // What rounding leaves is no gap.
    };
    return (horizontal ? missing(Axis::Horizontal) : Vector2{}) +
           (vertical ? missing(Axis::Vertical) : Vector2{});
}

void ScrollView::EnsureLayout() {
    if (!layoutBuilt_ && !Engine::Layout::Running()) Engine::Layout::UpdateCanvases();
}

void ScrollView::OnPotentialDrag(PointerEvent& event) {
    if (event.button == PointerButton::Left) StopMovement();
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    if (event.button != PointerButton::Left || !Running() || !content_) return;
    StopMovement();
    StopAllRoutines();
    delayCreateItemTime_ = atOnce;
    UpdateBounds(Recycle::No);
    pointerStart_ = Viewport().FromScreen(event.position);
    contentStart_ = content_->Position();
    drawSpeed_.Begin(contentStart_, event.time);
    dragging_ = true;
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (!dragging_ || !content_) return;
    SetContentAnchoredPosition(contentStart_ + Viewport().FromScreen(event.position) - pointerStart_);
    Vector2 offset = CalculateOffset();
    if (movementType == MovementType::Elastic)
        offset -= Vector2{Engine::RubberDelta(offset.x, viewBounds_.width),
                          Engine::RubberDelta(offset.y, viewBounds_.height)} *
                  RubberScale;
    if (offset != Vector2{}) SetContentAnchoredPosition(content_->Position() + offset);
    MeasureSpeed(event.time);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    if (event.button != PointerButton::Left || !dragging_) return;
    MeasureSpeed(event.time);
    dragging_ = false;
}

void ScrollView::MeasureSpeed(double time) {
    if (inertia && content_) drawSpeed_.Measure(content_->Position(), time, velocity);
}

void ScrollView::OnWheel(PointerEvent& event) {
    if (!Running() || !content_) return;
    EnsureLayout();
    UpdateBounds(Recycle::No);
    Vector2 steps = Engine::WheelSteps(event.wheel, horizontal, vertical);
    SetContentAnchoredPosition(content_->Position() + steps * scrollSensitivity);
    StayInside();
}

void ScrollView::StayInside() {
    if (movementType != MovementType::Clamped) return;
    if (Vector2 offset = CalculateOffset(); offset != Vector2{})
        SetContentAnchoredPosition(content_->Position() + offset);
}

// One axis of a content that nobody holds.
float ScrollView::SpringOrRoll(float place, float missing, float& speed, float step) const {
    auto rest = [&] {
        if (std::abs(speed) < 1) speed = 0;
    };
    if (movementType == MovementType::Elastic && missing != 0) {
        place = Engine::SmoothDamp(place, place + missing, speed, elasticity, step);
        rest();
        return place;
    }
    speed = inertia ? speed * std::pow(decelerationRate, step) : 0;
    rest();
    return place + speed * step;
}

// Goes on while the game's own time stands still.
void ScrollView::OnLateFrame(float) {
    if (fillsWhenShown_) Fill();
    const Engine::FrameTime& time = Engine::World::Current().time;
    if (!content_ || time.unscaledStep <= 0) return;
    // A larger view needs more items even where nothing moves.
    UpdateBounds(Viewport().Area() == prevViewBounds_ ? Recycle::No : Recycle::Yes);
    if (dragging_) MeasureSpeed(time.unscaledSinceStart);
    const float step = drawSpeed_.RollingTime(time.unscaledSinceStart, time.unscaledStep);
    Vector2 offset = CalculateOffset(), now = content_->Position();
    if (!dragging_ && step > 0 && (offset != Vector2{} || velocity != Vector2{})) {
        Vector2 position{SpringOrRoll(now.x, offset.x, velocity.x, step),
                         SpringOrRoll(now.y, offset.y, velocity.y, step)};
        if (velocity != Vector2{}) {
            SetContentAnchoredPosition(position);
            StayInside();
        }
    }
    if (viewBounds_ != prevViewBounds_ || contentBounds_ != prevContentBounds_ ||
        content_->Position() != prevPosition_) {
        UpdateScrollbars(offset);
        onValueChanged(NormalizedPosition());
        UpdatePrevData();
    }
    UpdateScrollbarVisibility();
}

bool ScrollView::HasPosition() const {
    return IsPlain() ? GetContentCount() > 0 : TotalCount > 0 && itemTypeStart_ < itemTypeEnd_;
}

float ScrollView::LengthOfList(Axis axis) const {
    float content = Along(axis, contentBounds_).Length();
    if (IsPlain()) return content;
    return content / static_cast<float>(itemTypeEnd_ - itemTypeStart_) * static_cast<float>(TotalCount);
}

float ScrollView::StartOfList(Axis axis) const {
    float before = IsPlain() ? 0 : static_cast<float>(itemTypeStart_) / static_cast<float>(TotalCount);
    return Along(axis, contentBounds_).start - LengthOfList(axis) * before;
}

Vector2 ScrollView::NormalizedPosition() const {
    if (!HasPosition()) return {0.5f, 0.5f};
    auto along = [this](Axis axis) {
        Span view = Along(axis, viewBounds_);
        float hidden = view.start - StartOfList(axis), rest = LengthOfList(axis) - view.Length();
        return rest > 0 ? hidden / rest : hidden > 0 ? 1.0f : 0.0f;
    };
    return {along(Axis::Horizontal), along(Axis::Vertical)};
}

void ScrollView::SetNormalizedPosition(float value, Axis axis) {
    if (!HasPosition() || !content_) return;
    EnsureLayout();
    UpdateBounds(Recycle::No);
    auto missing = [&] {  // A list that fits into the view stays at its start.
        Span view = Along(axis, viewBounds_);
        return std::max(0.0f, LengthOfList(axis) - view.Length()) * value - view.start + StartOfList(axis);
    };
    // To a far place it jumps, rather than run through all entries up to there.
    if (!IsPlain() && axis == along_ && std::abs(missing()) > 2 * Along(viewBounds_).Length()) {
        float share = (missing() + Along(viewBounds_).start - StartOfList(axis)) / LengthOfList(axis);
        int index = static_cast<int>(share * static_cast<float>(TotalCount));
        int perRow = ContentConstraintCount();
        JumpToIndex(std::clamp(index - index % perRow, 0, TotalCount - 1));
        Engine::Layout::UpdateCanvases();
        UpdateBounds(Recycle::No);
    }
    if (std::abs(missing()) <= 0.01f) return;
    Shift(Vector(axis, missing()));
    (axis == Axis::Horizontal ? velocity.x : velocity.y) = 0;
    UpdateBounds(Recycle::Yes);
}

float ScrollView::GetPercent() const {
    return horizontal ? percentPosition_.x : vertical ? percentPosition_.y : 0;
}

void ScrollView::JumpToPercent(float fraction) {
    StopAllRoutines();
    StopMovement();
    fraction = std::clamp(fraction, 0.0f, 1.0f);
    if (fraction > 0.9999f) return JumpToBottom();
    if (!horizontal && !vertical) return;
    Axis axis = horizontal ? Axis::Horizontal : Axis::Vertical;
    // Each time it learns better how large the entries are.
    for (int i = 0; i < 4; ++i) {
        SetNormalizedPosition(fraction, axis);
        Vector2 position = NormalizedPosition();
        if (std::abs((horizontal ? position.x : position.y) - fraction) < 0.0001f) break;
    }
}

}  // namespace BKPublic::UI
