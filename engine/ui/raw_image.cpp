/*
 * Draws a share of a texture across the graphic's whole rectangle, and marks the vertices when
 * either changes.
 */
#include "engine/ui/raw_image.h"

namespace Engine {

void RawImage::SetTexture(Ref<Engine::Texture> texture) {
    texture_ = std::move(texture);
    MarkVertices();
}

void RawImage::SetPart(Rect part) {
    part_ = part;
    MarkVertices();
}

void RawImage::FillMesh(Mesh& mesh) {
    Vector2 size =
        texture_ ? Vector2{static_cast<float>(texture_->Width()), static_cast<float>(texture_->Height())}
                 : Vector2{};
    // The share becomes texels: 0.5 of 200 is 100. Without a texture all are 0.
    mesh.AddRectangle(Frame().Area(),
                      {part_.x * size.x, part_.y * size.y, part_.width * size.x, part_.height * size.y},
                      Color());
}

}  // namespace Engine
