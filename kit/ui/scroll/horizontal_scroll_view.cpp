#include "kit/ui/scroll/horizontal_scroll_view.h"

#include "engine/base/log.h"

namespace BKPublic::UI {

void HorizontalScrollView::OnStart() {
    if (!Grid()) return;
    if (SelfAdaptionGridContent) {
        float gap = Grid()->Spacing().y;
        int rows = static_cast<int>((Frame().Height() + gap) / std::max(1.0f, Grid()->CellSize().y + gap));
        Grid()->SetConstraint(Engine::GridConstraint::Rows);
        Grid()->SetConstraintCount(rows);
        SetContentConstraintCount(Grid()->ConstraintCount());
    } else if (Grid()->Constraint() != Engine::GridConstraint::Rows) {
        Engine::Log::Error(
            "[HorizontalScrollView] please check the GridLayout constraint: it needs fixed rows");
    }
}

}  // namespace BKPublic::UI
