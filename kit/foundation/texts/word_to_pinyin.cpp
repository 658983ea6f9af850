/*
 * Replaces each character that the table knows by its reading. The table comes from a bundle at
 * the first use; without it, words come back unchanged.
 */
#include "kit/foundation/texts/word_to_pinyin.h"

#include "engine/assets/text_asset.h"
#include "engine/base/fields.h"
#include "engine/base/text.h"
#include "kit/foundation/files/pub_ab_manager.h"

namespace BKPublic {

void WordToPinYin::Init() {
    auto asset = PubABManager::Load<Engine::TextAsset>("com.brasko.baselogic", "word2pinyin");
    if (asset) PinYinData = Engine::ReadJson<std::map<std::string, std::string>>(asset->Text());
}

std::string WordToPinYin::WordsToPinyin(const std::string& words, bool head) const {
    std::string pinyin;
    // Goes by code points, because a key is one whole character of several bytes.
    for (char32_t c : Engine::ToUtf32(words)) {
        std::string word = Engine::ToUtf8(std::u32string(1, c));
        auto readings = PinYinData.find(word);
        if (readings == PinYinData.end())
            pinyin += word;
        else
            pinyin += head ? Engine::Utf16Substr(readings->second, 0, 1)
                           : readings->second.substr(0, readings->second.find(' '));
    }
    return pinyin;
}

}  // namespace BKPublic
