#pragma once

#include <string>
#include <vector>

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/scene/scene_object.h"

namespace Engine {

// What cameras see of a scene object. Its classes tell the shape.
class Renderer : public Component {
public:
    // The renderer's own: a copy of the shared one from the first time on that it is asked for.
    Ref<Engine::Material> Material();
    // Others may have it, too, and see each change. None shows the texture as it is.
    const Ref<Engine::Material>& SharedMaterial() const { return material_; }
    void SetMaterial(Ref<Engine::Material> material);

    // Those of a later layer lie over those of an earlier one; in a layer the order counts, then the
    // distance.
    std::string sortingLayerName = "Default";
    int sortingOrder = 0;
    static inline std::vector<std::string> sortingLayers{"Default"};
    int SortingLayer() const;  // Its place in the list; an unknown one counts as the first.

    // Triangles that stand in the world.
    struct Shape {
        std::vector<Vertex> vertices;
        std::vector<std::uint32_t> triangles;
        Ref<Texture> texture;

        void Clear() {
            vertices.clear();
            triangles.clear();
            texture = nullptr;
        }
    };
    virtual void Fill(Shape& shape) const = 0;  // An empty one.

protected:
    void Fields(auto& io) {
        io("material", material_);
        io("sortingLayerName", sortingLayerName);
        io("sortingOrder", sortingOrder);
    }

private:
    Ref<Engine::Material> material_;
    bool ownsMaterial_ = false;
};

}  // namespace Engine
