#include "engine/ui/cover_fitter.h"

#include <algorithm>

namespace Engine {

void CoverFitter::ApplyLayout(Axis axis) {
    auto parent = Frame().Above();
    float width = Layout::WishOf(Frame(), Axis::Horizontal).preferred;
    float height = Layout::WishOf(Frame(), Axis::Vertical).preferred;
    if (!parent || width <= 0 || height <= 0) return;
    float scale = std::max(parent->Width() / width, parent->Height() / height);
    axis == Axis::Horizontal ? Frame().SetWidth(width * scale) : Frame().SetHeight(height * scale);
}

}  // namespace Engine
