#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/draw/draw_list.h"
#include "engine/draw/renderer.h"

namespace Engine {

// Work for a camera, told once and done in every picture until it is told anew. It happens when the camera
// draws, so that materials count as they are then.
class CommandList {
public:
    void Clear() { commands_.clear(); }
    bool Empty() const { return commands_.empty(); }

    // A texture for the length of one picture, under a name of the list's own.
    void GetTemporary(const std::string& name, int width, int height,
                      RenderTexture::Format format = RenderTexture::Format::Color);
    void ReleaseTemporary(const std::string& name);

    void SetTarget(const std::string& temporary);
    void SetTarget(const Ref<RenderTexture>& texture);
    void SetCameraTarget();  // Where the camera draws; so it begins.
    void ClearTarget(Color color);

    // Seen by the shaders of all that is drawn from there on.
    void SetGlobalTexture(const std::string& name, const std::string& temporary);
    // Its corners reach the shader in the world's units.
    void DrawRenderer(const Ref<Renderer>& renderer, const Ref<Material>& material, int pass = 0);
    // The matrix leads to the target, which reaches from (-1, -1) to (1, 1). Points of textures go from 0
    // to 1.
    void DrawMesh(const Mesh& mesh, const Matrix& matrix, const Ref<Material>& material, int pass = 0);

    // The matrix leads from the world into the camera's picture. The list's target is the camera's.
    void Run(DrawList& list, const Matrix& view) const;

private:
    struct Course;
    std::vector<std::function<void(Course&)>> commands_;
};

}  // namespace Engine
