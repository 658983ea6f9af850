/*
 * Lets the base class do its layout for an axis, then sets the same wished size, plus an offset,
 * on the rectangles in m_Contents.
 */
#include "presentation/scene/layout/multi_contents_size_fitter.h"

using Engine::Axis;
using Engine::Fit;

void MultiContentsSizeFitter::ApplyLayout(Axis axis) {
    SizeFitter::ApplyLayout(axis);
    HandleFittingAlongAxis(axis);
}

void MultiContentsSizeFitter::HandleFittingAlongAxis(Axis axis) {
    const bool across = axis == Axis::Horizontal;
    const Fit fit = across ? Horizontal() : Vertical();
    if (fit == Fit::Unchanged || m_Contents.empty()) return;
    const auto wish = Engine::Layout::WishOf(Frame(), axis);
    // With a preferred width of 200, an offset of 20 makes a listed rectangle 220 wide.
    const float size = fit == Fit::Least ? wish.least : wish.preferred;
    for (const auto& [rect, offset] : m_Contents) {
        if (!rect) continue;
        if (across)
            rect->SetWidth(size + offset);
        else
            rect->SetHeight(size + offset);
    }
}
