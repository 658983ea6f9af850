/*
 * Moves a content rectangle behind a viewport by drag, wheel, scroll bar or code, and lets it roll
 * on or spring back. Geometry is compared in the viewport's units: ContentArea gives the content's
 * place, Overshoot what it lacks at the edges, and Move writes the new position. Dragging feeds
 * DrawSpeed, whose velocity OnLateFrame uses up after the release. OnLateFrame also compares the
 * areas with those of the last frame, and only there are the bars updated and onValueChanged told,
 * whatever moved the content.
 */
#include "engine/ui/scroll_rect.h"

#include "engine/scene/world.h"

namespace Engine {
namespace {

// Along one axis: how far the content has to move back to cover the view again. What is smaller than the view
// stays at `home`.
float Missing(float contentStart, float contentLength, float viewStart, float viewLength, bool homeIsEnd) {
    // With a view from 0 to 100 and a content 300 long: at 20 it leaves a gap at the start and the
    // result is -20; at -250 it ends at 50 and the result is 50; at -50 it covers the view and the
    // result is 0.
    float start = viewStart - contentStart;
    float end = viewStart + viewLength - contentStart - contentLength;
    float missing = contentLength <= viewLength ? (homeIsEnd ? end : start)
                    : start < 0                 ? start
                                                : std::max(0.0f, end);
    return std::abs(missing) < 0.01f ? 0 : missing;  // What rounding leaves is no gap.
}

}  // namespace

float RubberDelta(float over, float view) {
    // Comes ever nearer to the view's length without reaching it: 100 over a view of 100 gives (1
    // - 1 / 1.55) * 100, about 35.
    return (1 - 1 / (std::abs(over) * 0.55f / std::max(1.0f, view) + 1)) * view * (over < 0 ? -1.0f : 1.0f);
}

Vector2 WheelSteps(Vector2 wheel, bool horizontal, bool vertical) {
    Vector2 steps{wheel.x, -wheel.y};
    // With a single axis the stronger of the two turns counts: a wheel of (3, -1) becomes the
    // steps (3, 1), and then (0, 3) if only the vertical axis moves.
    if (vertical && !horizontal) steps = {0, std::abs(steps.x) > std::abs(steps.y) ? steps.x : steps.y};
    if (horizontal && !vertical) steps = {std::abs(steps.y) > std::abs(steps.x) ? steps.y : steps.x, 0};
    return steps;
}

void DrawSpeed::Measure(Vector2 place, double time, Vector2& velocity) {
    const float step = static_cast<float>(time - time_);
    // Two events at the same time would divide by zero. The old place stays, so the way between
    // them counts in the next measuring.
    if (step <= 0) return;
    const Vector2 speed = (place - place_) / step;
    // The longer the step, the more the new speed weighs: after 0.02 seconds it makes up 0.2 of
    // the result.
    velocity = {Lerp(velocity.x, speed.x, step * 10), Lerp(velocity.y, speed.y, step * 10)};
    Begin(place, time);
}

void BringIntoView(const SceneObject& object) {
    auto item = object.Get<LayoutRect>();
    // Goes from the inside outwards, so an outer scroller works out its way after the inner ones
    // have moved the item.
    for (SceneObject* above = object.Parent(); item && above; above = above->Parent())
        if (auto scroller = above->Get<Scroller>()) scroller->Reveal(*item);
}

Vector2 WayIntoView(const LayoutRect& view, const LayoutRect& item) {
    auto corners = item.Corners();
    Vector2 low = view.FromScreen({corners[0].x, corners[0].y});
    Vector2 high = view.FromScreen({corners[2].x, corners[2].y});
    Rect area = view.Area();
    Vector2 way;
    if (low.x < area.x) way.x = area.x - low.x;
    // Overwrites the test before it, so the order decides for an item that sticks out on both
    // sides: from -20 to 130 in a view from 0 to 100, the 20 gives way to -30.
    if (high.x > area.Right()) way.x = area.Right() - high.x;
    if (high.y > area.Top()) way.y = area.Top() - high.y;
    if (low.y < area.y) way.y = area.y - low.y;
    return way;
}

Rect ScrollRect::ContentArea() const {
    if (!content_) return {};
    auto corners = content_->Corners();
    // The way over the screen brings the content into the viewport's units, so that both areas can
    // be compared directly.
    Vector2 low = Viewport().FromScreen({corners[0].x, corners[0].y});
    Vector2 high = Viewport().FromScreen({corners[2].x, corners[2].y});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vector2 ScrollRect::Overshoot(Vector2 delta) const {
    if (movement == MovementType::Unrestricted || !content_) return {};
    Rect content = ContentArea(), view = Viewport().Area();
    return {horizontal ? Missing(content.x + delta.x, content.width, view.x, view.width, false) : 0,
            vertical ? Missing(content.y + delta.y, content.height, view.y, view.height, true) : 0};
}

void ScrollRect::Move(Vector2 position) {
    if (!content_) return;
    Vector2 now = content_->Position();
    // An axis that is switched off keeps its place, whatever the caller worked out for it.
    if (!horizontal) position.x = now.x;
    if (!vertical) position.y = now.y;
    if (position != now) content_->SetPosition(position);
}

Vector2 ScrollRect::Position() const {
    Rect content = ContentArea(), view = Viewport().Area();
    auto share = [](float hidden, float room, float whenAllShows) {
        // A content 300 wide that starts at -50 in a view of 100 hides 50 of 200, which is 0.25.
        // Without room the share would divide by zero, so it counts as left and top, where Missing
        // keeps a small content.
        return room > 0.01f ? std::clamp(hidden / room, 0.0f, 1.0f) : whenAllShows;
    };
    return {share(view.x - content.x, content.width - view.width, 0),
            share(view.y - content.y, content.height - view.height, 1)};
}

void ScrollRect::SetPosition(Vector2 position) {
    if (!content_) return;
    Rect content = ContentArea(), view = Viewport().Area();
    // The reverse of Position: 0.25 of a room of 200 puts the start 50 before that of the view.
    Vector2 start{view.x - position.x * std::max(0.0f, content.width - view.width),
                  view.y - position.y * std::max(0.0f, content.height - view.height)};
    // Otherwise an earlier flick would carry the content away from the place just set.
    velocity_ = {};
    Vector2 delta = start - Vector2{content.x, content.y};
    // A content that fits has no position to choose, so it stays where it is.
    if (content.width <= view.width) delta.x = 0;
    if (content.height <= view.height) delta.y = 0;
    Move(content_->Position() + delta);
}

void ScrollRect::Reveal(const LayoutRect& item) {
    if (!content_) return;
    StopMovement();
    Move(content_->Position() + WayIntoView(Viewport(), item));
}

void ScrollRect::OnPotentialDrag(PointerEvent& event) {
    if (event.button == PointerButton::Left) velocity_ = {};
}

void ScrollRect::OnBeginDrag(PointerEvent& event) {
    if (event.button != PointerButton::Left || !content_) return;
    dragging_ = true;
    velocity_ = {};
    pointerStart_ = Viewport().FromScreen(event.position);
    contentStart_ = content_->Position();
    drawSpeed_.Begin(contentStart_, event.time);
}

void ScrollRect::OnDrag(PointerEvent& event) {
    if (!dragging_ || !content_) return;
    // Counts from the start of the drag and not from the last event, so what the edges held back
    // does not add up and the content meets the finger again on its way back.
    Vector2 wanted = contentStart_ + Viewport().FromScreen(event.position) - pointerStart_;
    Vector2 over = Overshoot(wanted - content_->Position());
    // First goes right to the edge, then gives way by a part: pulled 100 too far in a view of 100,
    // over is -100, and the content ends about 35 past the edge.
    wanted += over;
    if (movement == MovementType::Elastic) {
        Rect view = Viewport().Area();
        if (over.x != 0) wanted.x -= RubberDelta(over.x, view.width);
        if (over.y != 0) wanted.y -= RubberDelta(over.y, view.height);
    }
    Move(wanted);
    MeasureSpeed(event.time);
}

void ScrollRect::OnEndDrag(PointerEvent& event) {
    // Does nothing if no drag had begun. The last measuring lets the speed fall if the finger
    // rested before the release.
    if (std::exchange(dragging_, false)) MeasureSpeed(event.time);
}

void ScrollRect::MeasureSpeed(double time) {
    if (inertia && content_) drawSpeed_.Measure(content_->Position(), time, velocity_);
}

void ScrollRect::OnWheel(PointerEvent& event) {
    if (!content_) return;
    Vector2 delta = WheelSteps(event.wheel, horizontal, vertical) * wheelStep;
    // Takes back at once what would go over the edge, so the wheel does not stretch even an
    // elastic content.
    if (movement != MovementType::Unrestricted) delta += Overshoot(delta);
    velocity_ = {};
    Move(content_->Position() + delta);
}

void ScrollRect::OnEnabled() {
    // OnDisabled removes the same bindings, so the bars move the content only while this is
    // enabled.
    if (horizontalBar_) horizontalBar_->onValueChanged.Add({this, &ScrollRect::FollowHorizontalBar});
    if (verticalBar_) verticalBar_->onValueChanged.Add({this, &ScrollRect::FollowVerticalBar});
}

void ScrollRect::OnDisabled() {
    if (horizontalBar_) horizontalBar_->onValueChanged.Remove({this, &ScrollRect::FollowHorizontalBar});
    if (verticalBar_) verticalBar_->onValueChanged.Remove({this, &ScrollRect::FollowVerticalBar});
    dragging_ = false;
    velocity_ = {};
}

// Goes on while the game's own time stands still.
void ScrollRect::OnLateFrame(float) {
    const FrameTime& time = World::Current().time;
    if (!content_ || time.unscaledStep <= 0) return;
    // A finger that rests may send no events; measuring in each frame still brings the speed down.
    if (dragging_) MeasureSpeed(time.unscaledSinceStart);
    // After a release in the middle of a frame, only the rest of that frame counts as rolling.
    const float step = drawSpeed_.RollingTime(time.unscaledSinceStart, time.unscaledStep);
    Vector2 over = Overshoot({}), place = content_->Position();
    if (!dragging_ && step > 0 && (over != Vector2{} || velocity_ != Vector2{})) {
        auto glide = [&](float now, float missing, float& speed) {
            if (movement == MovementType::Elastic && missing != 0)
                now = SmoothDamp(now, now + missing, speed, elasticity, step);
            else if (inertia)
                now += (speed *= std::pow(decelerationRate, step)) * step;
            else
                speed = 0;
            if (std::abs(speed) < 1) speed = 0;
            return now;
        };
        Vector2 next{glide(place.x, over.x, velocity_.x), glide(place.y, over.y, velocity_.y)};
        // SmoothDamp only draws near its goal, so once the speed has been cut to 0 the content is
        // set exactly on the edge.
        if (velocity_.x == 0 && movement == MovementType::Elastic) next.x = place.x + over.x;
        if (velocity_.y == 0 && movement == MovementType::Elastic) next.y = place.y + over.y;
        if (movement == MovementType::Clamped) next += Overshoot(next - place);
        Move(next);
    }
    Rect area = ContentArea(), view = Viewport().Area();
    // Notices a changed size of content or view as well as a movement, and tells of all that
    // happened since the last frame at once.
    if (area != lastArea_ || view != lastView_) {
        lastArea_ = area;
        lastView_ = view;
        ShowBars();
        onValueChanged(Position());
    }
}

void ScrollRect::ShowBars() {
    Rect content = ContentArea(), view = Viewport().Area();
    Vector2 position = Position();
    auto show = [](const Ref<ScrollBar>& bar, float shown, float whole, float value) {
        if (!bar) return;
        bar->SetSize(whole > 0 ? shown / whole : 1);
        // Silently, since a bar that told its value would call SetPosition, which ends the roll.
        bar->SetValueSilently(value);
        // A bar is hidden while everything fits; the margin keeps rounding from switching it on.
        if (bar->Owner().ActiveSelf() != whole > shown + 0.01f) bar->Owner().SetActive(whole > shown + 0.01f);
    };
    show(horizontalBar_, view.width, content.width, position.x);
    show(verticalBar_, view.height, content.height, position.y);
}

}  // namespace Engine
