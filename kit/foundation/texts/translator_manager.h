#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/object.h"
#include "kit/foundation/singleton.h"
#include "kit/foundation/text_map.h"

namespace BKPublic::UI {

// A control that shows the translation of a key.
class ITranslatorUIControl {
public:
    virtual ~ITranslatorUIControl() = default;
    virtual void SetKey(const std::string& key) = 0;
    virtual void UpdateByKey() = 0;  // The language changed.
};

}  // namespace BKPublic::UI

namespace BKPublic::XB::International {

// The kit's texts in the player's language. A text's key is its Chinese form, which also stands in for a
// missing translation.
class TranslatorManager : public Singleton<TranslatorManager> {
public:
    using Control = Engine::Ref<UI::ITranslatorUIControl>;

    // Reads the table of a language, "English" for example, and tells the controls. Keys that only `dict` has
    // are added.
    void InitData(const std::string& languageStr, const std::map<std::string, std::string>& dict = {});
    const std::string& GetCurLan() const { return language; }

    std::string GetTranslation(const std::string& key) const;
    std::string GetPubLan(
        const std::string& key) const;  // Of a key with line breaks, which the tables spell "\\n".
    // Parameters like "{0}" or "$name" are replaced by the translation of their value, "$$name" by the value
    // itself.
    std::string GetTranslateTextByParam(const std::string& key, const TextMap& valueDir = {}) const;
    std::string LoadLanguageSprite(const std::string& key) const { return GetTranslateTextByParam(key); }

    // A server's text, [word, parameters], in the player's language. A parameter may itself be such a text.
    std::string UnpackPS(const std::string& jsonData) const;

    void AddComList(const Control& component);
    void RemoveComList(const Control& component);  // Its first entry.
    void UpdateLanguage() const;

private:
    std::string Translate(const std::string& key) const;

    std::string language = "SimplifiedChinese";
    std::map<std::string, std::string> m_TextDir;
    std::vector<Control> m_PubList;
};

}  // namespace BKPublic::XB::International
