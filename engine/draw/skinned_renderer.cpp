/*
 * Shows the sprite at the first bone, or at its own place without one.
 */
#include "engine/draw/skinned_renderer.h"

namespace Engine {

void SkinnedRenderer::Fill(Shape& shape) const {
    FillAt(shape, !bones.empty() && bones.front() ? bones.front()->transform : Place());
}

}  // namespace Engine
