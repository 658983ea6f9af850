/*
 * Keeps, for each name, a stack of waiting effects and a list of those lent out. Loading takes
 * from the stack before it turns to the template; freeing takes back only what is on the lent list
 * of that name.
 */
#include "presentation/effects/pool/effect_manager.h"

#include "engine/base/lasting.h"
#include "frame/packs/resource_mgr.h"

namespace DAvevorizi {

using Engine::SceneObject;

EffectManager::Effect EffectManager::EffectData::Get(const std::string& name) {
    Effect effect;
    while ((!effect || effect->Doomed()) && !pool.empty()) {
        effect = pool.back();  // It may have been destroyed meanwhile.
        pool.pop_back();
    }
    if (!effect || effect->Doomed()) effect = ResourceMgr::Instance()->LoadPrefab(EFFECT_AB_NAME, name);
    // Lent effects that died without being given back are swept out with each loan.
    std::erase_if(actives, [](const Effect& active) { return !active; });
    if (effect) actives.push_back(effect);
    return effect;
}

bool EffectManager::EffectData::Free(const Effect& go) {
    if (std::erase(actives, go) == 0) return false;
    pool.push_back(go);
    return true;
}

EffectManager::Effect EffectManager::LoadEffect(const std::string& name) {
    if (name.empty()) return nullptr;
    if (effectPool.empty()) Engine::Lasting::Add(&Forget);
    if (!effectRoot) {
        effectRoot = SceneObject::Create("EffectRoot");
        effectRoot->SetActive(false);
        effectRoot->KeepAcrossScenes();
    }
    return effectPool[name].Get(name);
}

void EffectManager::FreeEffect(const std::string& name, const Effect& go) {
    if (!go) return;
    auto known = effectPool.find(name);
    // A second return of the same effect, or one under a wrong name, ends here.
    if (known == effectPool.end() || !known->second.Free(go)) {
        ResourceMgr::Instance()->FreeObj(go, false);
        return;
    }
    // The root is inactive, so the effect is hidden while its own active flag stays as it was.
    go->SetParent(effectRoot.Get());
    go->transform.localPosition = {};
}

}  // namespace DAvevorizi
