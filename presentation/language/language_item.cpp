/*
 * Ties a label's font to the language manager from creation to destruction.
 */
#include "presentation/language/language_item.h"

#include "presentation/language/language_mgr.h"

using DAvevorizi::LanguageMgr;

void LanguageFontSwitch::SetFont(const Engine::Ref<Engine::Font>& font) {
    if (text) text->SetFont(font);
}

void LanguageFontSwitch::OnCreated() {
    // Found first, because registering calls SetFont at once.
    text = Owner().Get<Engine::Label>();
    LanguageMgr::RegisterFontSwitch(this);
}

void LanguageFontSwitch::OnDestroyed() { LanguageMgr::UnregisterFontSwitch(this); }
