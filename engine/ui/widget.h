#pragma once

#include "engine/ui/layout_rect.h"

namespace Engine {

// A component that lives in a rectangle. One that lacks it gets it.
class Widget : public Component {
public:
    LayoutRect& Frame() const;

private:
    mutable Ref<LayoutRect> frame_;
};

}  // namespace Engine
