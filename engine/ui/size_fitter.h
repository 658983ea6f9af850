/*
 * Declares a layout control that fits its own rectangle to its content, with a separate choice for
 * each axis.
 */
#pragma once

#include "engine/ui/layout.h"

namespace Engine {

enum class Fit { Unchanged, Least, Preferred };

// Gives its rectangle the size that its content wants.
class SizeFitter : public Widget, public LayoutControl {
public:
    Fit Horizontal() const { return horizontal_; }
    Fit Vertical() const { return vertical_; }
    void SetHorizontal(Fit fit);
    void SetVertical(Fit fit);

    void ApplyLayout(Axis axis) override;
    // Only its own rectangle changes size, not those of its children.
    bool SizesChildren() const override { return false; }

    void Fields(auto& io) {
        io("horizontal", horizontal_);
        io("vertical", vertical_);
    }
    void OnEnabled() override { Layout::Mark(Frame()); }

private:
    // A new fitter changes nothing until an axis is given another fit.
    Fit horizontal_ = Fit::Unchanged, vertical_ = Fit::Unchanged;
};

}  // namespace Engine
