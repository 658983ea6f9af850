#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/resources.h"
#include "engine/draw/texture.h"
#include "frame/base/log.h"
#include "frame/packs/resource_mgr.h"
#include "presentation/language/language_item.h"

namespace DAvevorizi {

// The player's language, and every text, picture and font that depends on it. A text is found by its key, in
// the tables that the app carries and, once the content is installed, in those of the content.
//
// Where a table gives "Bundle@asset", the value stands for an asset.
class LanguageMgr {
public:
    using Code = const std::string&;
    using Key = const std::string&;
    using Map = std::map<std::string, std::string>;

    static constexpr const char* LANGUAGE_SAVE_CODE = "LANGUAGE_SAVE_CODE";  // The preference.
    static constexpr const char* FILE_SYMBOL = "@";
    static const std::vector<std::string> AllLocalizeCodes;
    static const Map LanPubDic;       // What kit modules call each language,
    static const Map ChangeToPubDic;  // and what the kit's translator does.

    // Chosen at the first question: the player's own choice, or else what the device speaks.
    static Code CurrentLanguage();
    static void SetCurrentLanguage(Code code);  // Shows everything anew and remembers the choice.
    static int CurrentCodeIndex();              // In AllLocalizeCodes; -1 for a language that isn't there.
    static std::string GetPubCurrentLanguage() { return GetPubLanguage(CurrentLanguage()); }
    static std::string GetPubLanguage(Code code);  // Empty for an unknown one.

    // A missing key is logged and stands for itself.
    static std::string GetValue(Key key);
    static std::string ReverseProcess(std::string text);  // "\n" and "\t" as the tables write them.

    // Nothing when there is no such asset. For a SceneObject: a new one of the template of that name.
    template <class T>
    static Engine::Ref<T> GetObject(Key key);
    static Engine::Ref<Engine::Object> GetObject(Key key, Engine::WantedClass type);
    static Engine::Ref<Engine::Sprite> GetSprite(Key key) { return GetObject<Engine::Sprite>(key); }
    static Engine::Ref<Engine::Texture> GetTexture(Key key) { return GetObject<Engine::Texture>(key); }

    static void LoadABLanguage();  // Lays the content's table over the present one.
    static void ForceReset();      // Reads all tables again.

    using Item = Engine::Ref<ILanguageItem>;
    using FontSwitch = Engine::Ref<LanguageFontSwitch>;
    static void Register(const Item& item);  // Refreshes it, now and with each change.
    static void Unregister(const Item& item);
    static void RegisterFontSwitch(const FontSwitch& fontSwitch);
    static void UnregisterFontSwitch(const FontSwitch& fontSwitch);
    static Engine::Ref<Engine::Font> LoadFont(Code code);

    // What the game's server sent, in the player's language.
    static std::string GetServerValue(const std::string& jsonData);

    static void Forget();  // As before the first question, for the next run of the game.

private:
    struct AssetName {
        std::string bundle, asset;
    };
    static std::optional<AssetName> ReadAssetName(const std::string& value);

    static void InitLanguage();
    static void TellTranslator();
    static void ResetLanguageValues(bool force);
    static void Merge(const Engine::Ref<Engine::TextAsset>& table);
    static void MergeOwnTexts();  // Of the app.
    static void ResetItems();
    static void ResetFont();

    static inline std::string currentLanguage;
    static inline std::optional<Map> languages;
    static inline bool abOpen = false;  // The content's table was read.
    static inline std::vector<Item> items;
    static inline std::vector<FontSwitch> m_fontSwitchs;
    static inline Engine::Ref<Engine::Font> m_curFont;
};

template <class T>
Engine::Ref<T> LanguageMgr::GetObject(Key key) {
    std::string value = GetValue(key);
    if (value.empty()) return nullptr;
    if (auto name = ReadAssetName(value))
        return ResourceMgr::Instance()->GetAsset<T>(name->bundle, name->asset);
    Engine::Ref<T> found;
    if constexpr (std::same_as<T, Engine::SceneObject>) {
        if (auto made = Engine::Resources::Load<Engine::Template>(value)) found = made->Root().Clone();
    } else {
        found = Engine::Resources::Load<T>(value);
    }
    if (!found) Log::Error("language load sprite failed ! because value = {0}", value);
    return found;
}

}  // namespace DAvevorizi
