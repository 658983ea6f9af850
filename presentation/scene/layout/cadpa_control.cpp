/*
 * Makes the widget a ninth of the canvas's shorter side wide, rounded up: 120 by 90 becomes 112 by
 * 84 where that side is 1000.
 */
#include "presentation/scene/layout/cadpa_control.h"

#include <cmath>

void CADPAControl::OnStart() {
    auto canvas = Engine::Canvas::Of(Owner());
    const float oldWidth = Frame().Width(), oldHeight = Frame().Height();
    if (!canvas || oldWidth <= 0) return;
    const float width = std::ceil(std::min(canvas->Frame().Width(), canvas->Frame().Height()) / 9);
    Frame().SetWidth(width);
    Frame().SetHeight(std::trunc(width * (oldHeight / oldWidth)));
}
