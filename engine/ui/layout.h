#pragma once

#include <vector>

#include "engine/draw/camera.h"
#include "engine/ui/widget.h"

namespace Engine {

enum class Axis { Horizontal, Vertical };

// What a widget wants to measure along one axis. A negative number says nothing.
struct LayoutWish {
    float least = -1, preferred = -1, flexible = -1;
};

// A component that says how large its rectangle wants to be. Of several on one object the highest priority
// counts, number by number.
class LayoutInput {
public:
    virtual ~LayoutInput() = default;
    // Works it out again; the children have done so before.
    virtual void MeasureLayout(Axis) {}
    virtual LayoutWish Wish(Axis) const { return {}; }
    virtual int LayoutPriority() const { return 0; }
};

// A component that sizes rectangles. It is asked first for the widths, then for the heights.
class LayoutControl {
public:
    virtual ~LayoutControl() = default;
    virtual void ApplyLayout(Axis axis) = 0;
    virtual bool SizesChildren() const { return true; }  // Or only its own rectangle.
};

// For those who work right before or after the widgets are laid out.
class LayoutStages {
public:
    virtual ~LayoutStages() = default;
    virtual void BeforeLayout() {}
    virtual void AfterLayout() {}
};

// What one canvas after the other shows, from back to front.
struct ShownGraphic {
    Ref<Graphic> graphic;
    Placement place;
    Rect clip;  // Of the screen.
    float alpha = 1;
    float pixelsPerUnit = 1;
    bool takesPointer = true;
    Ref<Camera> camera;  // None above everything.
};

// Brings the widgets of all canvases into place, once in every frame before it is drawn.
class Layout {
public:
    static void Mark(LayoutRect& rect);       // Lays it out in this frame, with the groups around it.
    static void LayOutNow(LayoutRect& rect);  // At once, with all below it.
    static void UpdateCanvases();             // All that is marked, at once.

    // For the next time only.
    static void Register(Ref<LayoutStages> stages);
    static void Unregister(const Ref<LayoutStages>& stages);
    static bool Running();
    // When everything stands and its mesh is filled.
    static Event<>& BeforeDrawing();

    // What a rectangle wants after all of its components; 0 where they say nothing.
    static LayoutWish WishOf(const LayoutRect& rect, Axis axis);
    static float PreferredSize(const LayoutRect& rect, Axis axis) { return WishOf(rect, axis).preferred; }

    static std::vector<ShownGraphic> Shown();
    static void Draw(DrawList& list);  // What belongs to no camera.
    static void DrawFor(const Camera& camera, DrawList& list);

private:
    friend class Canvas;
    friend class LayoutRect;
    static void Resized(LayoutRect& rect);
    static void Add(Canvas& canvas);
    static void Remove(Canvas& canvas);
};

}  // namespace Engine
