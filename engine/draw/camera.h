#pragma once

#include <cstdint>

#include "engine/draw/command_list.h"
#include "engine/scene/scene_object.h"

namespace Engine {

class CameraStep;

struct Ray {
    Vector3 origin, direction;
};

// When a camera does what a command list tells.
enum class CameraPoint { AfterOpaque, AfterAll };

// Looks at the scene along its own forward direction and shows the renderers in it. Screen points are pixels
// from the lower left; their z is the distance from the camera.
class Camera : public Component {
public:
    bool orthographic = true;
    float orthographicSize = 5;  // Half the height of what it shows.
    float fieldOfView = 60;      // From top to bottom, in degrees; for a view with depth.
    float nearest = 0.3f, farthest = 1000;
    float depth = 0;               // Cameras with higher numbers draw over others.
    std::uint32_t layers = ~0u;    // A bit for each layer of objects that it sees.
    Color background{0, 0, 0, 0};  // Of cameras that draw over each other, the lowest one's shows.
    Ref<RenderTexture> target;     // Instead of the screen.

    static Ref<Camera> Main();  // The first active one with the tag "MainCamera".

    Vector2 PictureSize() const;
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    Ray ScreenRay(Vector2 point) const;
    // Where the world's points lie in its picture, which reaches from (-1, -1) to (1, 1).
    Matrix View() const;

    void AddCommandList(CameraPoint point, std::shared_ptr<CommandList> commands);
    void RemoveCommandLists() { commandLists_.clear(); }

    // Adds the widgets that belong into its picture, above the renderers. Whoever has widgets fills this in.
    static inline Delegate<void(const Camera&, DrawList&)> drawWidgets;

    void Render();  // Once, into its target.
    // What all cameras without a target show, the lowest first. Those with one render into it.
    static void DrawAll(DrawList& list);

    void Fields(auto& io) {
        io("orthographic", orthographic);
        io("orthographicSize", orthographicSize);
        io("fieldOfView", fieldOfView);
        io("nearest", nearest);
        io("farthest", farthest);
        io("depth", depth);
        io("layers", layers);
        io("background", background);
        io("target", target);
    }

private:
    float UnitsHigh(float distance) const;  // How much of the world fits there from bottom to top.
    void Draw(DrawList& list) const;
    void RunCommandLists(CameraPoint point, DrawList& list, const Matrix& view) const;
    std::vector<CameraStep*> Steps() const;
    static void DrawInto(const Ref<RenderTexture>& target, const std::vector<Ref<Camera>>& cameras,
                         DrawList& list);

    std::vector<std::pair<CameraPoint, std::shared_ptr<CommandList>>> commandLists_;
};

}  // namespace Engine
