/*
 * Shows the translation of a key with its values filled in. Both are kept, so UpdateByKey can
 * build the text anew at any time.
 */
#include "kit/ui/pub_text.h"

#include "engine/base/log.h"

namespace BKPublic::UI {

using XB::International::TranslatorManager;

void PubText::SetKey(const std::string& key, const TextMap& values) {
    LanKey = key;
    values_ = values;
    UpdateByKey();
}

void PubText::UpdateByKey() {
    if (isCancelTranslated) return SetText(LanKey);
    if (LanKey.empty()) return;
    std::string text = TranslatorManager::Instance()->GetTranslateTextByParam(LanKey, values_);
    // A key without a translation is shown itself.
    SetText(text.empty() ? LanKey : text);
}

void PubText::DebugWarn() const {
    std::string path;
    // The nearest parent comes first: a text below A/B gives "B/A/".
    for (auto* above = Owner().Parent(); above; above = above->Parent()) path += above->Name() + "/";
    Engine::Log::Warning("预制体这个路径的text的key找不到报错:" + path);
}

void PubText::OnCreated() {
    TranslatorManager::Instance()->AddComList(this);
    UpdateByKey();
}

void PubText::OnDestroyed() { TranslatorManager::Instance()->RemoveComList(this); }

}  // namespace BKPublic::UI
