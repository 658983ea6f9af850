#include "engine/ui/label.h"

namespace Engine {

void Label::SetText(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    MarkAll();
}

Ref<Engine::Font> Label::Font() const { return settings_.font ? settings_.font : Engine::Font::Default(); }

TextLayout Label::LayOut(Vector2 area, bool wrap, bool bestFit) const {
    TextSettings settings = settings_;
    settings.color = Color();
    settings.area = area;
    settings.pivot = Frame().Pivot();
    settings.wrap = wrap;
    settings.bestFit = bestFit;
    settings.scale = PixelsPerUnit();
    return {ShownText(), settings};
}

// Rounded up to the next unit, for in less the text would break.
float Label::PreferredWidth() const { return std::ceil(LayOut({}, false, false).Size().x / PixelsPerUnit()); }
float Label::PreferredHeight() const { return PreferredHeightFor(Frame().Width()); }
float Label::PreferredHeightFor(float width) const {
    return std::ceil(LayOut({width, 0}, settings_.wrap, false).Size().y / PixelsPerUnit());
}

LayoutWish Label::Wish(Axis axis) const {
    return {.least = 0, .preferred = axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight()};
}

void Label::FillMesh(Mesh& mesh) {
    Rect area = Frame().Area();
    layout_ = LayOut({area.width, area.height}, settings_.wrap, settings_.bestFit);
    layout_.Fill(mesh);
}

}  // namespace Engine
