#pragma once

#include "engine/ui/layout_rect.h"

// Stacks the entries of the hunting shop, all that are called "SingleTopPanel", from the top down.
class HuntingShopPanel : public Engine::Component {
public:
    void ReFlashUI();
    void ReFlashUIAnimation();  // They slide there.

    void Fields(auto& io) { io("fEffect", fEffect); }

private:
    void Stack(float seconds);

    float fEffect = 3;  // Between two entries.
};
