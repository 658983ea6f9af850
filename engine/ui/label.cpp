#include "engine/ui/label.h"

namespace Engine {

void Label::SetText(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    MarkAll();
}

Ref<Engine::Font> Label::Font() const { return settings_.font ? settings_.font : Engine::Font::Default(); }

TextSettings Label::SettingsFor(Vector2 area, bool wrap) const {
    TextSettings settings = settings_;
    settings.area = area;
    settings.pivot = Frame().Pivot();
    settings.wrap = wrap;
    settings.scale = PixelsPerUnit();
    return settings;
}

Vector2 Label::Measure(float width, bool wrap) const {
    TextSettings settings = SettingsFor({width, 0}, wrap);
    settings.bestFit = false;
    std::string text = ShownText();
    auto& known = wrap ? inWidth_ : inOneLine_;
    if (!known || known->text != text || known->settings != settings)
        known = {text, settings, TextLayout(text, settings).Size()};
    return known->size / settings.scale;
}

// Rounded up to the next unit, for in less the text would break.
float Label::PreferredWidth() const { return std::ceil(Measure(0, false).x); }
float Label::PreferredHeight() const { return PreferredHeightFor(Frame().Width()); }
float Label::PreferredHeightFor(float width) const {
    return std::ceil(Measure(settings_.wrap ? width : 0, settings_.wrap).y);
}

LayoutWish Label::Wish(Axis axis) const {
    return {.least = 0, .preferred = axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight()};
}

void Label::FillMesh(Mesh& mesh) {
    Rect area = Frame().Area();
    TextSettings settings = SettingsFor({area.width, area.height}, settings_.wrap);
    settings.color = Color();
    layout_ = {ShownText(), settings};
    layout_.Fill(mesh);
}

}  // namespace Engine
