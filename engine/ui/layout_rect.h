#pragma once

#include <array>

#include "engine/draw/draw_list.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Engine {

class Canvas;
class FadeGroup;
class Graphic;
class Mask;

// The rectangle of a widget. Its anchors are two points of the parent's rectangle, from (0, 0) at the lower
// left to (1, 1) at the upper right; where they differ it stretches with the parent. The pivot is the point
// of the rectangle itself at which the object stands.
//
// What code does to the object's own local position counts as a move of the rectangle.
class LayoutRect final : public Component {
public:
    Vector2 AnchorMin() const { return anchorMin_; }
    Vector2 AnchorMax() const { return anchorMax_; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetAnchorMin(Vector2 min) { SetAnchors(min, anchorMax_); }
    void SetAnchorMax(Vector2 max) { SetAnchors(anchorMin_, max); }
    Vector2 Pivot() const { return pivot_; }
    void SetPivot(Vector2 pivot);

    // How much larger it is than what its anchors span: its size itself when they are one point.
    Vector2 Size() const { return size_; }
    void SetSize(Vector2 size);
    // From the anchors to the pivot.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    // From each anchor to the corner that belongs to it.
    Vector2 OffsetMin() const;
    Vector2 OffsetMax() const;
    void SetOffsets(Vector2 min, Vector2 max);
    void FillParent();

    // What it really measures. Setting it changes the size, not the anchors.
    float Width() const { return Area().width; }
    float Height() const { return Area().height; }
    void SetWidth(float width);
    void SetHeight(float height);

    Rect Area() const;  // Around the pivot, in its own units.
    std::array<Vector3, 4> Corners()
        const;  // In the world: lower left, upper left, upper right, lower right.
    Vector2 FromScreen(Vector2 point) const;  // Into its own units.
    bool Contains(Vector2 screenPoint) const;
    // Where in it that point lies: (0, 0) is its lower left, (1, 1) its upper right corner.
    Vector2 ShareAt(Vector2 screenPoint) const;

    // Told when the rectangle came to measure something else.
    Event<> sizeChanged;

    Ref<LayoutRect> Above() const;  // The parent's.

    // What shows itself in this rectangle, set by those components while they are enabled.
    struct Parts {
        Canvas* canvas = nullptr;
        FadeGroup* fade = nullptr;
        Mask* mask = nullptr;
        Graphic* graphic = nullptr;
    } parts;

    void Fields(auto& io) {
        io("anchorMin", anchorMin_);
        io("anchorMax", anchorMax_);
        io("pivot", pivot_);
        io("size", size_);
        io("position", position_);
        io.Copied(placed_);  // A copy stands where the original stood.
    }
    void OnCreated() override { Spread(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAnimated() override { Spread(); }
    void OnChildrenChanged() override;

private:
    Vector2 AnchorPoint(const Rect& parent) const;
    Rect ParentArea() const;
    void Place() const;  // Brings position and object in line.
    void Spread();       // Places it and all whose place hangs on it.

    Vector2 anchorMin_{0.5f, 0.5f}, anchorMax_{0.5f, 0.5f}, pivot_{0.5f, 0.5f}, size_{100, 100};
    mutable Vector2 position_, placed_;
    Rect known_;  // What its children were placed by.
};

}  // namespace Engine
