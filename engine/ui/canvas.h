#pragma once

#include "engine/draw/camera.h"
#include "engine/ui/widget.h"

namespace Engine {

// The top of a widget tree, spread over the whole screen or picture. Canvases with higher numbers lie above
// others.
//
// Sizes below it are units of a screen of the reference size; other screens show them larger or smaller, so
// that all of the reference area stays in sight. Without a reference a unit is a pixel.
//
// Inside another canvas it only changes the order: its widgets leave their place in the tree for one above or
// below everything else.
class Canvas : public Widget {
public:
    int SortingOrder() const { return sortingOrder_; }
    void SetSortingOrder(int order) { sortingOrder_ = order; }
    Vector2 Reference() const { return reference_; }
    void SetReference(Vector2 size);
    float ScaleFactor() const;  // Pixels for each unit.

    // Its widgets become a part of what that camera shows, and its steps change them, too. Without one they
    // lie over everything.
    const Ref<Engine::Camera>& Camera() const { return camera_; }
    void SetCamera(Ref<Engine::Camera> camera);

    static Ref<Canvas> Of(const SceneObject& object);      // The nearest around it.
    static Ref<Canvas> RootOf(const SceneObject& object);  // The one that spreads over the screen.
    bool IsRoot() const;

    void Fields(auto& io) {
        io("sortingOrder", sortingOrder_);
        io("reference", reference_);
        io("camera", camera_);
    }
    void OnCreated() override { Fit(); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Layout;
    void Fit();
    Vector2 Picture() const;  // That it is spread over.

    int sortingOrder_ = 0;
    Vector2 reference_{1334, 750};
    Ref<Engine::Camera> camera_;
};

}  // namespace Engine
