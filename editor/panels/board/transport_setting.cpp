/*
 * Shows, hides and tints a cell's four arrows: Reset turns all of them off, and each SetTransport
 * call lights one more, so several can show at once.
 */
#include "editor/panels/board/transport_setting.h"

namespace LevelEditor {

void TransportSetting::Reset() {
    for (const auto& arrow : {view->top, view->bottom, view->left, view->right})
        arrow->Owner().SetActive(false);
}

void TransportSetting::SetTransport(Side side, Engine::Color color) {
    const Engine::Ref<Engine::Image> arrow = side == Side::Top      ? view->top
                                             : side == Side::Bottom ? view->bottom
                                             : side == Side::Right  ? view->right
                                             : side == Side::Left   ? view->left
                                                                    : nullptr;
    // A side that is none of the four leaves the arrows as they are.
    if (!arrow) return;
    arrow->Owner().SetActive(true);
    arrow->SetColor(color);
}

}  // namespace LevelEditor
