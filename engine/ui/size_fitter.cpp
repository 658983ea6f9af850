/*
 * Sets its rectangle's width or height to the least or preferred size that Layout finds for it;
 * the setters only mark the rectangle, and ApplyLayout does the sizing, one axis at a time.
 */
#include "engine/ui/size_fitter.h"

namespace Engine {

void SizeFitter::SetHorizontal(Fit fit) {
    horizontal_ = fit;
    Layout::Mark(Frame());
}

void SizeFitter::SetVertical(Fit fit) {
    vertical_ = fit;
    Layout::Mark(Frame());
}

void SizeFitter::ApplyLayout(Axis axis) {
    Fit fit = axis == Axis::Horizontal ? horizontal_ : vertical_;
    if (fit == Fit::Unchanged) return;
    LayoutWish wish = Layout::WishOf(Frame(), axis);
    float size = fit == Fit::Least ? wish.least : wish.preferred;
    axis == Axis::Horizontal ? Frame().SetWidth(size) : Frame().SetHeight(size);
}

}  // namespace Engine
