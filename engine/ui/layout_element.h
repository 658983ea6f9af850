#pragma once

#include "engine/ui/layout.h"

namespace Engine {

// Tells the groups around it what its rectangle wants, over what its other widgets say.
class LayoutElement : public Widget, public LayoutInput {
public:
    float PreferredWidth() const { return width_.preferred; }
    float PreferredHeight() const { return height_.preferred; }
    void SetPreferredWidth(float width) { Set(width_.preferred, width); }
    void SetPreferredHeight(float height) { Set(height_.preferred, height); }
    bool IgnoresLayout() const { return ignoresLayout_; }  // Groups leave it where it is.
    void SetIgnoresLayout(bool ignores) {
        ignoresLayout_ = ignores;
        Layout::Mark(Frame());
    }

    LayoutWish Wish(Axis axis) const override { return axis == Axis::Horizontal ? width_ : height_; }
    int LayoutPriority() const override { return 1; }

    void Fields(auto& io) {
        io("leastWidth", width_.least);
        io("leastHeight", height_.least);
        io("preferredWidth", width_.preferred);
        io("preferredHeight", height_.preferred);
        io("flexibleWidth", width_.flexible);
        io("flexibleHeight", height_.flexible);
        io("ignoresLayout", ignoresLayout_);
    }
    void OnEnabled() override { Layout::Mark(Frame()); }
    void OnDisabled() override { Layout::Mark(Frame()); }
    void OnAnimated() override { Layout::Mark(Frame()); }

private:
    void Set(float& field, float value) {
        field = value;
        Layout::Mark(Frame());
    }

    LayoutWish width_, height_;
    bool ignoresLayout_ = false;
};

}  // namespace Engine
