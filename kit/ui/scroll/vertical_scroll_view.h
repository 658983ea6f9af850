#pragma once

#include "kit/ui/scroll/scroll_view.h"

namespace BKPublic::UI {

// A list from top to bottom. A grid in it has a fixed number of columns.
class VerticalScrollView : public ScrollView {
public:
    VerticalScrollView() : ScrollView(Engine::Axis::Vertical) {}
    void OnCreated() override;
};

}  // namespace BKPublic::UI
