/*
 * Shows the sprite that belongs to a key, directly or by way of its translation. SetKey and
 * OnStart both go through UpdateByKey. The translator's list is given this image's own pointer, so
 * OnDestroyed has to take it out again.
 */
#include "kit/ui/pub_image.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::UI {

using XB::International::TranslatorManager;

void PubImage::SetKey(const std::string& key) {
    LanKey = key;
    UpdateByKey();
}

void PubImage::UpdateByKey() {
    if (LanKey.empty()) return;
    std::string path =
        isCancelTranslated ? TranslatorManager::Instance()->LoadLanguageSprite(LanKey) : LanKey;
    if (path.empty()) return;
    path = Engine::ReplaceAll(path, "\\", "/");
    try {
        auto sprite = PubInterfaceMgr::Instance()->GetPubInterface()->LoadSprite(path);
        // Thrown to share the handler below: a missing sprite is logged like a failed load, and
        // the old picture stays.
        if (!sprite) throw Engine::Error("there is no sprite " + path);
        SetSprite(sprite);
    } catch (const std::exception& error) {
        Engine::Log::Error(error.what());
    }
}

void PubImage::OnStart() {
    TranslatorManager::Instance()->AddComList(this);
    UpdateByKey();
}

void PubImage::OnDestroyed() { TranslatorManager::Instance()->RemoveComList(this); }

}  // namespace BKPublic::UI
