/*
 * Publishes LanguageMgr and LanguageItemBase to Lua under DAvevorizi. Most calls go straight to
 * the manager's own functions; lambdas come in where a script's argument has to change first, a
 * plain item pointer into a LanguageMgr::Item, or a Lua type into the WantedClass that GetObject
 * searches with. CurrentLanguage is the manager's one assignable entry, and a write to it runs
 * SetCurrentLanguage.
 */
#include "bindings/modules.h"
#include "presentation/language/language_item_base.h"

namespace Bindings::Classes {

using namespace DAvevorizi;
using namespace Engine;
using Text = const std::string&;

namespace {

// What bundles hold of a class that scripts name; scene objects are made of templates.
WantedClass AssetsOf(const Lua::Type& type) {
    // Types are told apart by address, so this matches the registered SceneObject type itself and
    // not another type of the same name.
    if (&type == &Lua::typeOf<SceneObject>) return WantedClass::Of<Template>();
    // Keeps what follows the last colon: in "Engine::Sprite" that colon is at 7, so the name
    // starts at 8, "Sprite". Without a colon rfind gives npos, and npos + 1 wraps to 0, which
    // keeps the whole name.
    return {type.name.substr(type.name.rfind(':') + 1)};
}

}  // namespace

void davevorizi_language(const Lua::Module& global) {
    const Lua::Module module(global, "DAvevorizi");
    module.Library("LanguageMgr")
        .Method<[](LanguageItemBase* item) { LanguageMgr::Register(LanguageMgr::Item(item)); }>("Register")
        .Method<[](LanguageItemBase* item) { LanguageMgr::Unregister(LanguageMgr::Item(item)); }>("Unregister")
        .Method<&LanguageMgr::GetPubCurrentLanguage>("GetPubCurrentLanguage")
        .Method<&LanguageMgr::GetPubLanguage>("GetPubLanguage")
        .Method<&LanguageMgr::GetValue>("GetValue")
        .Method<[](Text key, Lua::Type* type) { return LanguageMgr::GetObject(key, AssetsOf(*type)); }>("GetObject")
        .Method<&LanguageMgr::GetSprite>("GetSprite")
        .Method<&LanguageMgr::GetTexture>("GetTexture")
        .Method<&LanguageMgr::ForceReset>("ForceReset")
        .Method<&LanguageMgr::LoadABLanguage>("LoadABLanguage")
        .Method<&LanguageMgr::RegisterFontSwitch>("RegisterFontSwitch")
        .Method<&LanguageMgr::UnregisterFontSwitch>("UnregisterFontSwitch")
        .Method<&LanguageMgr::GetServerValue>("GetServerValue")
        .ReadOnly<&LanguageMgr::LANGUAGE_SAVE_CODE>("LANGUAGE_SAVE_CODE")
        .ReadOnly<&LanguageMgr::AllLocalizeCodes>("AllLocalizeCodes")
        .ReadOnly<&LanguageMgr::LanPubDic>("LanPubDic")
        .ReadOnly<&LanguageMgr::ChangeToPubDic>("ChangeToPubDic")
        .ReadOnly<&LanguageMgr::FILE_SYMBOL>("FILE_SYMBOL")
        .Variable<&LanguageMgr::CurrentLanguage, &LanguageMgr::SetCurrentLanguage>("CurrentLanguage")
        .ReadOnly<&LanguageMgr::CurrentCodeIndex>("CurrentCodeIndex");

    // Key can be read but not assigned from a script; a new key goes through SetKey.
    module.Class<LanguageItemBase, Engine::Component>("LanguageItemBase")
        .Method<&LanguageItemBase::SetKey>("SetKey")
        .Method<&LanguageItemBase::Refresh>("Refresh")
        .ReadOnly<&LanguageItemBase::Key>("Key");
}

}  // namespace Bindings::Classes
