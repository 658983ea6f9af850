#pragma once

#include "engine/ui/layout.h"
#include "engine/ui/pointer_event.h"
#include "engine/ui/scroll_bar.h"

namespace Engine {

enum class MovementType { Unrestricted, Elastic, Clamped };

// How far a content gives way that was pulled so far over its edge: the further, the harder it holds.
float RubberDelta(float over, float view);
// Where a turn of the wheel leads the content. One wheel serves whichever axis moves.
Vector2 WheelSteps(Vector2 wheel, bool horizontal, bool vertical);

// Shows a part of what lies in it, and moves the rest into view.
class Scroller {
public:
    virtual ~Scroller() = default;
    virtual void Reveal(const LayoutRect& item) = 0;
};
// Scrolls all that lies around the object.
void BringIntoView(const SceneObject& object);
// How far a content has to move until the item in it lies in the view. Of one that is larger, the right and
// the lower end count.
Vector2 WayIntoView(const LayoutRect& view, const LayoutRect& item);

// How fast a finger draws a content along, by the times of its events: a whole flick fits into one long
// frame.
class DrawSpeed {
public:
    void Begin(Vector2 place, double time) { place_ = place, time_ = time; }
    void Shift(Vector2 by) { place_ += by; }  // Not by the finger.
    // Blends into the velocity how the content moved since the last time.
    void Measure(Vector2 place, double time, Vector2& velocity);
    // For how much of a frame that ends now a content rolls that was let go in it.
    float RollingTime(double now, float step) const {
        return std::min(step, static_cast<float>(now - time_));
    }

private:
    Vector2 place_;
    double time_ = 0;  // A release ends the measuring.
};

// Shows a part of something larger, which the player drags, flicks and wheels along.
class ScrollRect : public Widget, public DragHandler, public WheelHandler, public Scroller {
public:
    WidgetEvent<Vector2> onValueChanged;  // With the position.

    const Ref<LayoutRect>& Content() const { return content_; }
    void SetContent(Ref<LayoutRect> content) { content_ = std::move(content); }
    LayoutRect& Viewport() const { return viewport_ ? *viewport_ : Frame(); }
    void SetViewport(Ref<LayoutRect> viewport) { viewport_ = std::move(viewport); }

    bool horizontal = true, vertical = true;  // The axes along which it moves.
    MovementType movement = MovementType::Elastic;
    float elasticity = 0.1f;  // Seconds in which it springs back.
    bool inertia = true;
    float decelerationRate = 0.135f;  // What a second leaves of its speed.
    float wheelStep = 40;

    // From (0, 0) at the lower left end to (1, 1) at the upper right one.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    Vector2 Velocity() const { return velocity_; }
    void StopMovement() { velocity_ = {}; }
    void Reveal(const LayoutRect& item) override;

    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnWheel(PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame(float step) override;

    void Fields(auto& io) {
        io("content", content_);
        io("viewport", viewport_);
        io("horizontal", horizontal);
        io("vertical", vertical);
        io("movement", movement);
        io("elasticity", elasticity);
        io("inertia", inertia);
        io("decelerationRate", decelerationRate);
        io("wheelStep", wheelStep);
        io("horizontalBar", horizontalBar_);
        io("verticalBar", verticalBar_);
        io("onValueChanged", onValueChanged.bindings);
    }

private:
    Rect ContentArea() const;                // In the viewport's units.
    Vector2 Overshoot(Vector2 delta) const;  // What a moved content lacks at the edges.
    void Move(Vector2 position);
    void MeasureSpeed(double time);
    void FollowHorizontalBar(float value) { SetPosition({value, Position().y}); }
    void FollowVerticalBar(float value) { SetPosition({Position().x, value}); }
    void ShowBars();

    Ref<LayoutRect> content_, viewport_;
    Ref<ScrollBar> horizontalBar_, verticalBar_;
    bool dragging_ = false;
    DrawSpeed drawSpeed_;
    Vector2 velocity_, pointerStart_, contentStart_;
    Rect lastArea_, lastView_;
};

}  // namespace Engine
