#pragma once

#include "kit/ui/scroll/scroll_view.h"

namespace BKPublic::UI {

// A list from left to right. A grid in it has a fixed number of rows, or as many as fit into the view when
// SelfAdaptionGridContent says so.
class HorizontalScrollView : public ScrollView {
public:
    HorizontalScrollView() : ScrollView(Engine::Axis::Horizontal) {}
    void OnStart() override;
};

}  // namespace BKPublic::UI
