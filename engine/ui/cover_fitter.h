#pragma once

#include "engine/ui/layout.h"

namespace Engine {

// Lets a picture fill all of its parent without distorting it: what is too much of it lies outside.
class CoverFitter : public Widget, public LayoutControl {
public:
    void ApplyLayout(Axis axis) override;
    bool SizesChildren() const override { return false; }

    void OnEnabled() override { Layout::Mark(Frame()); }
};

}  // namespace Engine
