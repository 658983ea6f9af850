/*
 * Collects texts under unique keys and writes them as one JSON object.
 */
#include "kit/foundation/texts/dic_js.h"

#include "engine/base/error.h"
#include "engine/base/json.h"

namespace BKPublic {

void DicJs::Add(const std::string& strKey, const std::string& strVal) {
    if (!mDicJs.Add(strKey, strVal)) throw Engine::ArgumentError("the key is known already: " + strKey);
}

void DicJs::Update(const TextMap& mDicExt) {
    // Works on a copy, so that a throw from Add leaves this object as it was.
    DicJs merged = *this;
    for (const auto& [key, text] : mDicExt) {
        const std::string* known = merged.mDicJs.Find(key);
        // The same pair again is skipped; a known key with another text reaches Add, which throws.
        if (!known || *known != text) merged.Add(key, text);
    }
    *this = std::move(merged);
}

std::string DicJs::GetJson() const {
    Engine::Json::Object members;
    for (const auto& [key, text] : mDicJs) members.emplace_back(key, text);
    return Engine::Json(std::move(members)).Write();
}

}  // namespace BKPublic
