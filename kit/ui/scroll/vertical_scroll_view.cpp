#include "kit/ui/scroll/vertical_scroll_view.h"

#include "engine/base/log.h"

namespace BKPublic::UI {

void VerticalScrollView::OnCreated() {
    ScrollView::OnCreated();
    if (Grid() && Grid()->Constraint() != Engine::GridConstraint::Columns)
        Engine::Log::Error("[VerticalScrollView] unsupported GridLayout constraint: it needs fixed columns");
}

}  // namespace BKPublic::UI
