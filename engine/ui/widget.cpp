#include "engine/ui/widget.h"

#include "engine/scene/scene_object.h"

namespace Engine {

// Finds or adds the rectangle at the first call and keeps it for later ones.
LayoutRect& Widget::Frame() const {
    if (!frame_) frame_ = Owner().GetOrAdd<LayoutRect>();
    return *frame_;
}

}  // namespace Engine
