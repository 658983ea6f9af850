#pragma once

#include <optional>

#include "engine/draw/text_layout.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

namespace Engine {

// Shows a text.
class Label : public Graphic, public LayoutInput {
public:
    virtual std::string Text() const { return text_; }
    virtual void SetText(const std::string& text);
    // What is drawn and measured; a derived class may show something else than what was set.
    virtual std::string ShownText() const { return Text(); }

    Ref<Engine::Font> Font() const;  // The default one unless another was set.
    void SetFont(Ref<Engine::Font> font) { Set(settings_.font, std::move(font)); }
    int FontSize() const { return settings_.size; }
    void SetFontSize(int size) { Set(settings_.size, size); }
    Engine::FontStyle FontStyle() const { return settings_.style; }
    void SetFontStyle(Engine::FontStyle style) { Set(settings_.style, style); }
    Engine::Alignment Alignment() const { return settings_.alignment; }
    void SetAlignment(Engine::Alignment alignment) { Set(settings_.alignment, alignment); }
    float LineSpacing() const { return settings_.lineSpacing; }
    void SetLineSpacing(float spacing) { Set(settings_.lineSpacing, spacing); }
    bool ReadsTags() const { return settings_.tags; }
    void SetReadsTags(bool reads) { Set(settings_.tags, reads); }
    bool Wraps() const { return settings_.wrap; }
    void SetWraps(bool wraps) { Set(settings_.wrap, wraps); }

    float PreferredWidth() const;   // In one line for each paragraph.
    float PreferredHeight() const;  // In the width that it has.
    float PreferredHeightFor(float width) const;

    // Where the characters stand, as of the last time its mesh was filled. In pixels: a unit has
    // PixelsPerUnit of them.
    const TextLayout& Characters() const { return layout_; }

    void FillMesh(Mesh& mesh) override;
    Ref<Texture> Picture() const override { return Font()->Picture(); }
    LayoutWish Wish(Axis axis) const override;

    void Fields(auto& io) {
        Graphic::Fields(io);
        io("text", text_);
        io("font", settings_.font);
        io("fontSize", settings_.size);
        io("fontStyle", settings_.style);
        io("alignment", settings_.alignment);
        io("lineSpacing", settings_.lineSpacing);
        io("tags", settings_.tags);
        io("wrap", settings_.wrap);
        io("cut", settings_.cut);
        io("bestFit", settings_.bestFit);
        io("smallestSize", settings_.smallestSize);
        io("largestSize", settings_.largestSize);
    }

private:
    template <class T>
    void Set(T& field, T value) {
        if (field == value) return;
        field = std::move(value);
        MarkAll();
    }
    TextSettings SettingsFor(Vector2 area, bool wrap) const;
    Vector2 Measure(float width, bool wrap) const;

    // What it last measured in one line and in its width, because its neighbours' changes ask for it again.
    struct Measured {
        std::string text;
        TextSettings settings;
        Vector2 size;
    };
    mutable std::optional<Measured> inOneLine_, inWidth_;

    std::string text_;
    TextSettings settings_;
    TextLayout layout_;
};

}  // namespace Engine
