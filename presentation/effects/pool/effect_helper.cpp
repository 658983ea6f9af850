/*
 * Turns an animation's hash into places in the list of effects, borrows an effect for each place
 * and hangs it on a node of the model until DestroyEffect gives it back. What hangs is kept by
 * place, so animations that share a place share one effect, and destroying for either takes it
 * away.
 */
#include "presentation/effects/pool/effect_helper.h"

#include "frame/base/utility.h"

namespace DAvevorizi {

// The first entry wins when a hash stands twice. The result points into hashWithIndexs, so it
// holds only until that list changes.
const std::vector<int>* EffectHelper::GetIndexs(int animHash) const {
    auto found = std::ranges::find(hashWithIndexs, animHash, &HashWithIndexs::animHash);
    return found == hashWithIndexs.end() ? nullptr : &found->indexs;
}

void EffectHelper::CreateEffect(int animHash) {
    const auto* indexs = GetIndexs(animHash);
    if (!indexs) return;
    bool attached = false;
    for (int index : *indexs) {
        // A reference whose object was destroyed tests false, so its place is filled again.
        if (auto hung = m_effects.find(index); hung != m_effects.end() && hung->second) continue;
        if (index < 0 || index >= static_cast<int>(datas.size()))
            Utility::LogError(Owner().Name() + " 创建特效失败");
        else
            attached |= Attach(datas[static_cast<std::size_t>(index)], index);
    }
    if (!attached) return;
    if (!m_animator) m_animator = Owner().Get<Engine::Animator>();
    Rebind();
}

bool EffectHelper::Attach(const Data& data, int index) {
    const auto slash = data.name.rfind('/');
    auto node = slash == std::string::npos ? Engine::Ref(Owner()) : Owner().Child(data.name.substr(0, slash));
    if (!node) {
        Utility::LogError(Owner().Name() + " has no node for the effect " + data.name);
        return false;
    }
    auto effect = EffectManager::LoadEffect(data.effectName);
    if (!effect) return false;
    // "Body/Head/Hearts" has its last slash at 9: the node is "Body/Head", the name "Hearts".
    // Without a slash, npos + 1 wraps to 0 and the whole name is taken.
    effect->SetName(data.name.substr(slash + 1));
    effect->SetParent(node.Get());
    effect->transform.localScale = data.localScale;
    effect->transform.SetLocalAngles(data.localEulerAngles);
    effect->transform.localPosition = data.localPosition;
    effect->SetActive(data.activeInCreate);
    m_effects[index] = effect;
    return true;
}

void EffectHelper::DestroyEffect(int animHash) {
    const auto* indexs = GetIndexs(animHash);
    if (!indexs) return;
    // Extracting the entry means that a second call finds nothing to give back.
    for (int index : *indexs)
        if (auto effect = m_effects.extract(index))
            EffectManager::FreeEffect(datas[static_cast<std::size_t>(index)].effectName, effect.mapped());
    Rebind();
}

// The animation finds the nodes that came or went.
void EffectHelper::Rebind() {
    if (m_animator) m_animator->Rebind();
}

}  // namespace DAvevorizi
