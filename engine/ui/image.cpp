/*
 * Builds the mesh for a sprite or a plain colour: one rectangle, up to nine parts, or a cut or pie
 * of the whole. FillMesh first fits the rectangle to the sprite's proportions if asked to, then
 * chooses by type. Wish tells the layout the sprite's size in the same units. The setters mark the
 * mesh, and a new sprite marks the layout, too.
 */
#include "engine/ui/image.h"

#include <numbers>

namespace Engine {

void Image::SetSprite(Ref<Engine::Sprite> sprite) {
    sprite_ = std::move(sprite);
    MarkAll();
}
void Image::SetType(ImageType type) {
    type_ = type;
    MarkVertices();
}
void Image::SetKeepsAspect(bool keeps) {
    keepAspect_ = keeps;
    MarkVertices();
}
void Image::SetFillAmount(float amount) {
    // Clamped before comparing, so going from 1 to 1.5 changes nothing and costs no filling.
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (std::exchange(fillAmount_, amount) != amount) MarkVertices();
}
void Image::SetFillDirection(Engine::FillDirection direction) {
    fillDirection_ = direction;
    MarkVertices();
}

Vector2 Image::NativeSize() const {
    if (!sprite_) return {};
    // At 100 pixels per unit, one pixel is one unit of the rectangle. A sprite 200 pixels wide
    // with 50 per unit gets 200 * (100 / 50) = 400.
    return Vector2{sprite_->area.width, sprite_->area.height} * (100 / sprite_->pixelsPerUnit);
}

void Image::SetNativeSize() {
    if (!sprite_) return;
    Vector2 size = NativeSize();
    Frame().SetWidth(size.x);
    Frame().SetHeight(size.y);
}

LayoutWish Image::Wish(Axis axis) const {
    if (!sprite_) return {};
    // What stretches in its middle only needs room for its border.
    if (type_ == ImageType::NinePart) {
        const Border& border = sprite_->border;
        float edges = axis == Axis::Horizontal ? border.left + border.right : border.bottom + border.top;
        return {.preferred = edges * 100 / sprite_->pixelsPerUnit};
    }
    return {.preferred = axis == Axis::Horizontal ? NativeSize().x : NativeSize().y};
}

void Image::FillMesh(Mesh& mesh) {
    Rect area = Frame().Area();
    Vector2 size = NativeSize();
    if (keepAspect_ && size.x > 0 && size.y > 0) {
        // The smaller ratio lets the whole sprite fit: 50 by 50 in 200 by 100 gives min(4, 2) = 2,
        // so 100 by 100 in the middle.
        float scale = std::min(area.width / size.x, area.height / size.y);
        Vector2 center = area.Center();
        size = size * scale;
        area = {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }
    // Without a sprite or a border, nine parts fall through to the plain rectangle.
    bool hasBorder = sprite_ && sprite_->border != Border{};
    if (type_ == ImageType::NinePart && hasBorder)
        FillNineParts(mesh, area);
    else if (type_ == ImageType::Filled)
        FillPart(mesh, area);
    else
        mesh.AddRectangle(area, sprite_ ? sprite_->area : Rect{}, Color());
}

void Image::FillNineParts(Mesh& mesh, const Rect& area) const {
    const Rect& source = sprite_->area;
    Border border = sprite_->border;
    float unit = 100 / sprite_->pixelsPerUnit;
    // In a rectangle that is smaller than its border, the whole border shrinks.
    auto shrunk = [](float edges, float room) { return edges > room && edges > 0 ? room / edges : 1; };
    // The tighter direction sets the scale for both, so the corners keep their proportions:
    // borders of 40 units in a width of 20 give 0.5, even if the height has room.
    float edge = unit * std::min(shrunk((border.left + border.right) * unit, area.width),
                                 shrunk((border.bottom + border.top) * unit, area.height));
    float x[] = {area.x, area.x + border.left * edge, area.Right() - border.right * edge, area.Right()};
    float y[] = {area.y, area.y + border.bottom * edge, area.Top() - border.top * edge, area.Top()};
    float u[] = {source.x, source.x + border.left, source.Right() - border.right, source.Right()};
    float v[] = {source.y, source.y + border.bottom, source.Top() - border.top, source.Top()};
    // A column or row without width is left out, such as the middle when the border takes all the
    // room.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            if (x[column + 1] > x[column] && y[row + 1] > y[row])
                mesh.AddRectangle({x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]},
                                  {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]},
                                  Color());
    for (Vertex& vertex : mesh.vertices) vertex.pixelSize = edge;  // All parts are to be equally sharp.
}

void Image::FillPart(Mesh& mesh, const Rect& area) const {
    if (fillAmount_ <= 0) return;
    // Takes the same share of the rectangle and of the sprite, so the picture is uncovered, not
    // squeezed. Left at 0.25 of a width of 200 shows the 50 at the right edge.
    auto cut = [&](Rect rect) {
        float width = rect.width * fillAmount_, height = rect.height * fillAmount_;
        switch (fillDirection_) {
            case FillDirection::Right:
                return Rect{rect.x, rect.y, width, rect.height};
            case FillDirection::Left:
                return Rect{rect.Right() - width, rect.y, width, rect.height};
            case FillDirection::Up:
                return Rect{rect.x, rect.y, rect.width, height};
            case FillDirection::Down:
                return Rect{rect.x, rect.Top() - height, rect.width, height};
            default:
                return rect;
        }
    };
    // Relies on the two round directions standing last in the enum. A full circle goes on to the
    // plain rectangle, as cut returns it whole.
    if (fillDirection_ >= FillDirection::Clockwise && fillAmount_ < 1) return FillRound(mesh, area);
    mesh.AddRectangle(cut(area), sprite_ ? cut(sprite_->area) : Rect{}, Color());
}

// A pie that begins at the top, made of one slice up to each corner of the rectangle.
void Image::FillRound(Mesh& mesh, const Rect& area) const {
    const Rect source = sprite_ ? sprite_->area : Rect{};
    float side = fillDirection_ == FillDirection::Clockwise ? 1.0f : -1.0f;
    auto at = [&](float turn) {  // Where the ray after that part of a turn leaves the square from -1 to 1.
        float angle = turn * 2 * std::numbers::pi_v<float>;
        Vector2 ray{std::sin(angle) * side, std::cos(angle)};
        // An eighth of a turn gives about (0.71, 0.71); dividing by the larger part moves it out
        // to the corner (1, 1).
        ray = ray / std::max(std::abs(ray.x), std::abs(ray.y));
        auto in = [&](const Rect& rect) {
            return rect.Center() + Vector2{ray.x * rect.width / 2, ray.y * rect.height / 2};
        };
        return Vertex{in(area), Color(), in(source)};
    };
    // The four corners, with the middle of the top at both ends. An amount of 0.5 makes three
    // slices, which end at 0.125, 0.375 and 0.5.
    constexpr float stops[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
    Vertex center{area.Center(), Color(), source.Center()};
    for (int i = 0; i < 5 && stops[i] < fillAmount_; ++i) {
        Vertex end = at(std::min(stops[i + 1], fillAmount_));
        // The end stands twice, which makes the quad a triangle.
        mesh.AddQuad({center, at(stops[i]), end, end});
    }
}

}  // namespace Engine
