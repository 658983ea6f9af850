/*
 * Translates texts by a table that InitData loads for a language, and tells the registered
 * controls when it changes. The lookups build on each other: GetTranslation finds the entry,
 * GetPubLan converts escapes around it, and Translate falls back to the key. The methods for
 * parameters and server texts fill their values into what Translate returns.
 */
#include "kit/foundation/texts/translator_manager.h"

#include <algorithm>

#include "engine/assets/text_asset.h"
#include "engine/base/fields.h"
#include "kit/foundation/converter.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/web/server_pack.h"

namespace BKPublic::XB::International {
namespace {

using Engine::Json;

const PubLog translatorLog("xbinternational");

using Table = std::map<std::string, std::string>;

Table ReadTable(const std::string& language) {
    auto asset =
        PubABManager::Load<Engine::TextAsset>("com.brasko.xb.international", "data/" + language + ".json");
    // A missing table and an unreadable one end alike: one logged error and an empty table, so
    // that keys are shown.
    try {
        if (asset) return Engine::ReadJson<Table>(asset->Text());
    } catch (const Engine::ArgumentError&) {
    }
    translatorLog.Error("翻译表不存在,请确认Assets/StreamingAssets是否存在翻译表");
    return {};
}

}  // namespace

void TranslatorManager::InitData(const std::string& languageStr, const Table& dict) {
    if (languageStr.empty()) return;
    language = languageStr;
    m_TextDir = ReadTable(language);
    // Has to come before the insert, which never overwrites: an empty text from the file would
    // keep out the one in `dict`.
    std::erase_if(m_TextDir, [](const auto& entry) { return entry.first.empty() || entry.second.empty(); });
    m_TextDir.insert(dict.begin(), dict.end());
    // Comes last, because the controls may look up their keys during this call.
    UpdateLanguage();
}

std::string TranslatorManager::GetTranslation(const std::string& key) const {
    auto text = m_TextDir.find(key);
    // Texts from `dict` are not filtered, so an empty one can still be found here.
    return text == m_TextDir.end() || text->second.empty() ? key : text->second;
}

std::string TranslatorManager::GetPubLan(const std::string& key) const {
    return Converter::ReverseProcess(GetTranslation(Converter::Process(key)));
}

std::string TranslatorManager::Translate(const std::string& key) const {
    std::string text = GetPubLan(key);
    return text.empty() ? key : text;
}

std::string TranslatorManager::GetTranslateTextByParam(const std::string& key,
                                                       const TextMap& valueDir) const {
    std::string text = Translate(key);
    // Parameters apply in the map's order, each to the result of the one before.
    for (const auto& [name, value] : valueDir) {
        auto has = [&](const char* mark) { return name.find(mark) != name.npos; };
        // Asked first, because such a name contains "$" too. With "狗" as value, "$$n" puts in "狗"
        // and "$n" its translation. A name without marks is ignored.
        if (has("$$"))
            text = Engine::ReplaceAll(std::move(text), name, value);
        else if (has("$") || (has("{") && has("}")))
            text = Engine::ReplaceAll(std::move(text), name, Translate(value));
    }
    return text;
}

std::string TranslatorManager::UnpackPS(const std::string& jsonData) const {
    if (jsonData.empty()) return "";
    auto pack = ServerPack::Parse(jsonData);
    return pack.Fill(Translate(pack.word), [this](const Json& value) {
        // A nested text such as ["$x", {"x": "狗"}] is written back to JSON and unpacked by the
        // same method, and so is a number.
        return value.IsText() ? Translate(value.ToText()) : UnpackPS(value.Write());
    });
}

void TranslatorManager::AddComList(const Control& component) {
    if (component) m_PubList.push_back(component);
}

void TranslatorManager::RemoveComList(const Control& component) {
    auto entry = std::ranges::find(m_PubList, component);
    if (component && entry != m_PubList.end()) m_PubList.erase(entry);
}

void TranslatorManager::UpdateLanguage() const {
    // Goes over a copy, since a control may add or remove entries while it updates, which would
    // invalidate the iteration.
    for (const Control& control : std::vector(m_PubList))
        if (control) control->UpdateByKey();
}

}  // namespace BKPublic::XB::International
