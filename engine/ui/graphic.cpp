/*
 * Keeps a widget's mesh and fills it again when it no longer fits what is shown. The colour
 * setters just set a flag; Refresh compares the rectangle, the picture's area, the scale and the
 * font edition with those of the last filling, and calls UpdateMesh if one differs or the flag is
 * set. Layout is marked separately, as a new colour moves nothing.
 */
#include "engine/ui/graphic.h"

#include "engine/base/log.h"
#include "engine/draw/font.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"

namespace Engine {

void Graphic::SetColor(Engine::Color color) {
    if (std::exchange(color_, color) != color) MarkVertices();
}

void Graphic::SetTint(Engine::Color tint) {
    if (std::exchange(tint_, tint) != tint) MarkVertices();
}

void Graphic::MarkLayout() {
    if (Running()) Layout::Mark(Frame());
}

void Graphic::MarkAll() {
    MarkVertices();
    MarkLayout();
}

float Graphic::PixelsPerUnit() const {
    auto canvas = Canvas::Of(Owner());
    return canvas ? canvas->ScaleFactor() : 1;
}

void Graphic::OnEnabled() {
    Frame().parts.graphic = this;
    MarkAll();
}

void Graphic::OnDisabled() {
    Frame().parts.graphic = nullptr;
    Layout::Mark(Frame());
}

void Graphic::Refresh(float pixelsPerUnit) {
    const Rect area = Frame().Area(), picture = PictureArea();
    if (!dirty_ && area == filledArea_ && picture == filledPicture_ && pixelsPerUnit == filledScale_ &&
        filledEdition_ == Font::Edition())
        return;
    dirty_ = false;  // First, so that filling may ask for the next time.
    filledArea_ = area;
    filledPicture_ = picture;
    filledScale_ = pixelsPerUnit;
    filledEdition_ = Font::Edition();
    // The values above are stored already, so a filling that throws is logged and not tried again
    // until something changes.
    try {
        UpdateMesh();
    } catch (...) {
        Log::Exception(std::current_exception());
    }
}

void Graphic::UpdateMesh() {
    mesh_.Clear();
    FillMesh(mesh_);
    // A tint equal to Color{} counts as none.
    if (tint_ == Engine::Color{}) return;
    for (Vertex& vertex : mesh_.vertices) {
        Engine::Color& c = vertex.color;
        c = {c.r * tint_.r, c.g * tint_.g, c.b * tint_.b, c.a * tint_.a};
    }
}

void Graphic::FillMesh(Mesh& mesh) { mesh.AddRectangle(Frame().Area(), {}, color_); }

}  // namespace Engine
