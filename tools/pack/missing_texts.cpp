/*
 * Collects the keys of all languages first and then looks up each of them in each language, so no
 * language serves as the model for the others.
 */
#include "tools/pack/missing_texts.h"

#include "engine/base/json.h"

using Engine::Json;

std::vector<std::string> MissingTexts(const std::map<std::string, Engine::Path>& files) {
    std::map<std::string, Json> languages;
    // emplace keeps the first entry, so it's the first file by name that has the key.
    std::map<std::string, std::string> known;  // By key, a file that has it.
    for (const auto& [name, file] : files) {
        if (!name.starts_with("MultiLanguage/")) continue;
        const Json& texts = languages[name] = Json::Parse(Engine::ReadFile(file).value()).value_or(Json());
        for (const auto& [key, text] : texts.Members()) known.emplace(key, name);
    }

    std::vector<std::string> missing;
    for (const auto& [name, texts] : languages)
        for (const auto& [key, other] : known)
            if (!texts.Find(key)) missing.push_back(name + " lacks the text \"" + key + "\" of " + other);
    return missing;
}
