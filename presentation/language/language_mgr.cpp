/*
 * Keeps the player's language and its table of texts, and tells the registered items and font
 * switches when the language changes. Texts come from a bundle and from the app itself, and the
 * table is filled when a text is first asked for. SetCurrentLanguage is the path of a change:
 * translator, fonts, texts, items, the saved choice, then the Lua hook. All state is static, and
 * Forget empties it.
 */
#include "presentation/language/language_mgr.h"

#include <algorithm>

#include "engine/device/device_facts.h"
#include "engine/device/preferences.h"
#include "frame/base/game_constant.h"
#include "frame/base/utility.h"
#include "kit/foundation/texts/interface_international.h"
#include "kit/foundation/texts/translator_manager.h"
#include "script/lua_client.h"

namespace DAvevorizi {

using BKPublic::XB::International::InterfaceInternational;
using BKPublic::XB::International::TranslatorManager;
using Engine::Preferences;

namespace {

// An unknown code gives an empty text, which callers can test for.
std::string Find(const LanguageMgr::Map& map, const std::string& code) {
    auto found = map.find(code);
    return found == map.end() ? "" : found->second;
}

// The code for what the device speaks. Japanese is always the player's own choice.
std::string DeviceLanguage() {
    std::string language = Engine::DeviceFacts::Read().language;
    // "Chinese" without a script counts as simplified; a language not named here, such as
    // "French", gives "english".
    if (language == "Chinese" || language == "ChineseSimplified") return "zh-CN";
    return language == "ChineseTraditional" ? "zh-TW" : "english";
}

bool IsKnown(const std::string& code) { return std::ranges::count(LanguageMgr::AllLocalizeCodes, code) > 0; }

// A missing table or broken JSON gives an empty map, so merging it changes nothing.
LanguageMgr::Map ReadTable(const Engine::Ref<Engine::TextAsset>& table) {
    LanguageMgr::Map texts;
    if (!table) return texts;
    auto json = Engine::Json::Parse(table->Text());
    if (!json) {
        Log::Error(table->name + ": " + json.error());
        return texts;
    }
    // Texts and nulls are taken as plain text; other values, such as numbers or lists, are kept as
    // written JSON.
    for (const auto& [key, value] : json->Members())
        texts.insert_or_assign(key, value.IsText() || value.IsNull() ? value.ToText() : value.Write());
    return texts;
}

}  // namespace

// The order matters: CurrentCodeIndex hands out places in this list, "ja" being 3, so a new code
// belongs at the end.
const std::vector<std::string> LanguageMgr::AllLocalizeCodes{"zh-CN", "zh-TW", "english", "ja"};
const LanguageMgr::Map LanguageMgr::LanPubDic{
    {"zh-CN", "zh_CN"}, {"zh-TW", "zh_TW"}, {"english", "en"}, {"ja", "ja"}};
const LanguageMgr::Map LanguageMgr::ChangeToPubDic{{"zh-CN", "SimplifiedChinese"},
                                                   {"zh-TW", "TraditionalChinese"},
                                                   {"english", "English"},
                                                   {"ja", "Japanese"}};

LanguageMgr::Code LanguageMgr::CurrentLanguage() {
    InitLanguage();
    return currentLanguage;
}

void LanguageMgr::InitLanguage() {
    if (!currentLanguage.empty()) return;
    // On this channel the saved choice isn't read. Elsewhere a code that is missing or unknown
    // gives way to the device's language, which is not saved here.
    currentLanguage = GameConstant::PayChannel() == EPayChannel::IAPAli
                          ? "zh-CN"
                          : Preferences::GetText(LANGUAGE_SAVE_CODE);
    if (!IsKnown(currentLanguage)) currentLanguage = DeviceLanguage();
    TellTranslator();
}

void LanguageMgr::SetCurrentLanguage(Code code) {
    if (code == currentLanguage) return;
    if (!IsKnown(code)) return Log::Error("there is no language {0}", code);
    // Set before all that follows, since the fonts, the texts and the items read it while they
    // renew themselves.
    currentLanguage = code;
    TellTranslator();
    ResetFont();
    ForceReset();
    Preferences::SetText(LANGUAGE_SAVE_CODE, code);
    // Comes last, so that scripts already find the new language and its texts.
    LuaClient::CallHook("LanguageMonitor.Trigger");
}

void LanguageMgr::TellTranslator() {
    std::string name = Find(ChangeToPubDic, currentLanguage);
    if (!name.empty()) TranslatorManager::Instance()->InitData(name);
}

int LanguageMgr::CurrentCodeIndex() {
    auto found = std::ranges::find(AllLocalizeCodes, CurrentLanguage());
    return found == AllLocalizeCodes.end() ? -1 : static_cast<int>(found - AllLocalizeCodes.begin());
}

std::string LanguageMgr::GetPubLanguage(Code code) { return Find(LanPubDic, code); }

void LanguageMgr::ResetLanguageValues(bool force) {
    bool installed = ResourceMgr::Instance()->ManifestLoaded();
    // Without force, the table is filled on first use and once more when the manifest has been
    // loaded since. Say a text is asked for before the manifest is there: only the app's own texts
    // are read. The first request after it brings in the bundle and sets abOpen, and later ones
    // return here.
    if (!force && languages && (abOpen || !installed)) return;
    InitLanguage();
    if (installed)
        LoadABLanguage();
    else
        languages.emplace();
    // Merged last, so the app's own text wins where the bundle has the same key.
    MergeOwnTexts();
}

void LanguageMgr::MergeOwnTexts() {
    Merge(Engine::Resources::Load<Engine::TextAsset>("MultiLanguage/" + CurrentLanguage()));
}

void LanguageMgr::LoadABLanguage() {
    if (!languages) MergeOwnTexts();
    // Set before loading, so a bundle that fails isn't tried again with each text.
    abOpen = true;
    Engine::Ref<Engine::TextAsset> table;
    try {
        table = ResourceMgr::Instance()->LoadTextAsset("MultiLanguage", CurrentLanguage());
    } catch (const Engine::Error& error) {  // The app's own texts are enough to mend the bundle.
        Log::Error(error.what());
    }
    Merge(table);
    // The texts have been copied into the map, so the asset is no longer needed.
    if (table) ResourceMgr::Instance()->FreeObj(table, true);
}

void LanguageMgr::Merge(const Engine::Ref<Engine::TextAsset>& table) {
    if (!languages) languages.emplace();
    // A later table wins for keys that both have; keys that it lacks stay as they were.
    for (auto& [key, text] : ReadTable(table)) languages->insert_or_assign(key, std::move(text));
}

void LanguageMgr::ForceReset() {
    // The texts come first, because the items read them as they refresh.
    ResetLanguageValues(true);
    ResetItems();
}

std::string LanguageMgr::GetValue(Key key) {
    ResetLanguageValues(false);
    if (key.empty()) return "";
    auto found = languages->find(key);
    if (found != languages->end()) return ReverseProcess(found->second);
    Log::Error("language key = {0} not find value !", key);
    // The key itself is shown in place of the missing text, which makes the gap visible on screen.
    return key;
}

std::string LanguageMgr::ReverseProcess(std::string text) {
    // Doubled backslashes are halved first, so an n behind one backslash or behind two ends up as
    // a line break.
    text = Engine::ReplaceAll(std::move(text), "\\\\", "\\");
    text = Engine::ReplaceAll(std::move(text), "\\n", "\n");
    return Engine::ReplaceAll(std::move(text), "\\t", "\t");
}

std::optional<LanguageMgr::AssetName> LanguageMgr::ReadAssetName(const std::string& value) {
    auto parts = Engine::Split(value, FILE_SYMBOL);
    if (parts.size() != 2) return std::nullopt;
    return AssetName{parts[0], parts[1]};
}

Engine::Ref<Engine::Object> LanguageMgr::GetObject(Key key, Engine::WantedClass type) {
    // For an unknown key this is the key itself, which then usually fails as an asset name and is
    // logged a second time.
    std::string value = GetValue(key);
    if (value.empty()) return nullptr;
    auto name = ReadAssetName(value);
    if (!name) {
        Log::Error("language load object failed ! because value = {0}", value);
        return nullptr;
    }
    try {
        return ResourceMgr::Instance()->GetAssetOfClass(name->bundle, name->asset, type);
    } catch (const Engine::Error& error) {
        Utility::LogError(error.what() + ("\n" + error.Stack()));
        return nullptr;
    }
}

void LanguageMgr::Register(const Item& item) {
    items.push_back(item);
    // Shows the item at once, so it needn't wait for the next change of language.
    item->Refresh();
}

void LanguageMgr::Unregister(const Item& item) {
    if (auto found = std::ranges::find(items, item); found != items.end()) items.erase(found);
}

void LanguageMgr::ResetItems() {
    // Goes through a copy, because a refresh can create or destroy objects that carry items
    // themselves, and those change the list. Items that died during the round are empty in the
    // copy and are skipped.
    for (const Item& item : std::vector(items))
        if (item) item->Refresh();
}

Engine::Ref<Engine::Font> LanguageMgr::LoadFont(Code code) {
    if (code.empty()) return nullptr;
    return Engine::Resources::Load<Engine::Font>(code == "english" ? "Fonts/PoetsenOne-Regular"
                                                                   : "Fonts/FZLanTingYuan-DB-GBK");
}

void LanguageMgr::ResetFont() {
    m_curFont = LoadFont(currentLanguage);
    // A copy here too, so that switches may come and go during the round.
    for (const FontSwitch& fontSwitch : std::vector(m_fontSwitchs))
        if (fontSwitch) fontSwitch->SetFont(m_curFont);
}

void LanguageMgr::RegisterFontSwitch(const FontSwitch& fontSwitch) {
    m_fontSwitchs.push_back(fontSwitch);
    // While there is no font, each new switch tries to load it again.
    if (!m_curFont) m_curFont = LoadFont(currentLanguage);
    fontSwitch->SetFont(m_curFont);
}

void LanguageMgr::UnregisterFontSwitch(const FontSwitch& fontSwitch) {
    if (auto found = std::ranges::find(m_fontSwitchs, fontSwitch); found != m_fontSwitchs.end())
        m_fontSwitchs.erase(found);
}

std::string LanguageMgr::GetServerValue(const std::string& jsonData) {
    if (jsonData.empty()) return "";
    // The server's texts have tables of their own, renewed when the translator's language differs
    // from the player's. "zh-CN" needs none; "ja" reads "s_ja_script1". If that is missing, the
    // translator still gets the language, with an empty table, and the error is logged.
    if (Code code = CurrentLanguage(); InterfaceInternational::NowLanguage != code) {
        if (code == "zh-CN") {
            InterfaceInternational::InitData({}, {}, "cn");
        } else {
            auto table =
                ResourceMgr::Instance()->LoadTextAsset("MultiLanguage_Server", "s_" + code + "_script1");
            InterfaceInternational::InitData({}, ReadTable(table), code);
            if (!table) Log::Error("服务端多语言文本为空！" + code);
        }
    }
    return InterfaceInternational::Unpack(jsonData).Pack();
}

void LanguageMgr::Forget() {
    // An empty code makes the next use choose the language afresh, and without a table the texts
    // are read again too.
    currentLanguage.clear();
    languages.reset();
    abOpen = false;
    items.clear();
    m_fontSwitchs.clear();
    m_curFont = nullptr;
}

}  // namespace DAvevorizi
