/*
 * Stacks the entries in one pass, at once or by tweens. Places come from the sizes alone, so
 * entries still sliding don't disturb the result.
 */
#include "presentation/scene/hunting/hunting_shop_panel.h"

#include "engine/scene/tween.h"

void HuntingShopPanel::ReFlashUI() { Stack(0); }
void HuntingShopPanel::ReFlashUIAnimation() { Stack(0.2f); }

void HuntingShopPanel::Stack(float seconds) {
    float y = 0;
    for (const auto& rect : Owner().GetAllInside<Engine::LayoutRect>()) {
        if (rect->Owner().Name() != "SingleTopPanel") continue;
        auto move = [rect](float height) { rect->Owner().transform.localPosition.y = height; };
        if (seconds > 0)
            Engine::Tween::FromTo<float>(rect->Owner().transform.localPosition.y, y, move, seconds)
                ->Play(rect);
        else
            move(y);
        // Down is negative: after an entry 100 high and a gap of 3 the next is at -103.
        y -= rect->Size().y + fEffect;
    }
}
