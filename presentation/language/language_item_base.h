#pragma once

#include "presentation/language/language_item.h"
#include "presentation/language/language_mgr.h"

namespace DAvevorizi {

// What follows the language on a scene object. It shows itself again whenever the language changes.
class LanguageItemBase : public Engine::Component, public ILanguageItem {
public:
    const std::string& Key() const { return key; }
    void SetKey(const std::string& newKey) {
        key = newKey;
        OnLanguageChange();
    }
    void Refresh() override { OnLanguageChange(); }

    void OnCreated() override { LanguageMgr::Register(Engine::Ref<ILanguageItem>(this)); }
    void OnDestroyed() override { LanguageMgr::Unregister(Engine::Ref<ILanguageItem>(this)); }

    void Fields(auto& io) { io("key", key); }

protected:
    virtual void OnLanguageChange() = 0;

private:
    std::string key;
};

// Fills the label beside it.
class LanguageTextItem : public LanguageItemBase {
protected:
    void OnLanguageChange() override {
        if (!uiText) uiText = Owner().Get<Engine::Label>();
        uiText->SetText(LanguageMgr::GetValue(Key()));
    }

private:
    Engine::Ref<Engine::Label> uiText;
};

}  // namespace DAvevorizi
