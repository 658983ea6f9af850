#pragma once

#include "engine/ui/canvas.h"

// The age notice that some countries want: a ninth of the canvas wide, in its own proportions.
class CADPAControl : public Engine::Widget {
public:
    void OnStart() override;
};
