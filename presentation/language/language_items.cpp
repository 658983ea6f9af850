/*
 * Replaces what depends on the language: a child object made from a template, or the launch
 * picture.
 */
#include "presentation/language/language_items.h"

#include "engine/base/text.h"
#include "frame/packs/resource_loader.h"

namespace DAvevorizi {

void LanguageGameObjectItem::OnLanguageChange() {
    if (child) {
        // Hidden first, as Destroy may only mark it and it would show beside its successor.
        child->SetActive(false);
        if (!ResourceMgr::Instance()->FreeObj(child, false)) child->Destroy();  // One of the app's own.
    }
    child = LanguageMgr::GetObject<Engine::SceneObject>(Key());
    if (!child) return;
    child->SetParent(&Owner());
    child->transform.localPosition = {};
    child->transform.localRotation = {};
    child->transform.localScale = {1, 1, 1};
}

void LanguageLaunchImageItem::OnLanguageChange() {
    if (!uiImage) uiImage = Owner().Get<Engine::Image>();
    const std::string value = LanguageMgr::GetValue(Key());
    const auto parts = Engine::Split(value, LanguageMgr::FILE_SYMBOL);
    // The value must hold exactly two parts, bundle and asset; otherwise the old picture stays.
    if (parts.size() != 2) return Log::Error("language load sprite failed ! because value = {0}", value);
    uiImage->SetSprite(firstLaunch ? ResourceLoader::Load<Engine::Sprite>(parts[0], parts[1])
                                   : ResourceMgr::Instance()->LoadSprite(parts[0], parts[1]));
    // The flag is static, so one successful pass ends the special way for all such items.
    firstLaunch = false;
}

}  // namespace DAvevorizi
