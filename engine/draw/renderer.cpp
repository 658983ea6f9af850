/*
 * Gives a renderer a material of its own when one is asked for, and turns its layer's name into a
 * number to sort by.
 */
#include "engine/draw/renderer.h"

#include <algorithm>

namespace Engine {

Ref<Material> Renderer::Material() {
    // A shared material is copied once; after that the same copy comes back, so changes to it
    // don't reach other renderers.
    if (!material_)
        material_ = Engine::Material::Of(nullptr);
    else if (!ownsMaterial_)
        material_ = material_->Copy();
    ownsMaterial_ = true;
    return material_;
}

void Renderer::SetMaterial(Ref<Engine::Material> material) {
    material_ = std::move(material);
    ownsMaterial_ = false;
}

int Renderer::SortingLayer() const {
    auto found = std::ranges::find(sortingLayers, sortingLayerName);
    // With the layers Default and Front, Front gives 1.
    return found == sortingLayers.end() ? 0 : static_cast<int>(found - sortingLayers.begin());
}

}  // namespace Engine
