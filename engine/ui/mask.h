#pragma once

#include "engine/ui/widget.h"

namespace Engine {

// Hides what its children show beyond its rectangle.
class Mask : public Widget {
public:
    void OnEnabled() override { Frame().parts.mask = this; }
    void OnDisabled() override { Frame().parts.mask = nullptr; }
};

}  // namespace Engine
