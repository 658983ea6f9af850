/*
 * Fills a badge and places it behind a label, or hides it. The place is the label's preferred
 * width at that moment, so FlashTip has to run again when the text changes.
 */
#include "presentation/scene/layout/flash_information.h"

#include "engine/ui/label.h"

void FlashInformation::FlashTip(const Engine::Ref<Engine::Sprite>& sprite,
                                const std::optional<std::string>& text) {
    Engine::SceneObject& badge = oImageTrans->Owner();
    badge.SetActive(sprite && text);
    if (!badge.ActiveSelf()) return;
    badge.Need<Engine::Label>("Text").SetText(*text);
    badge.Need<Engine::Image>("").SetSprite(sprite);
    badge.transform.localPosition = {thisRectTrans->Owner().Need<Engine::Label>("").PreferredWidth(), 0, 0};
}
