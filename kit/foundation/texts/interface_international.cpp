/*
 * Translates server texts through static maps that InitData replaces together with the language.
 * Unpack parses a text; Pack then looks up its word and each parameter and fills them in.
 */
#include "kit/foundation/texts/interface_international.h"

#include "engine/base/log.h"

namespace BKPublic::XB::International {

std::string International::Pack() const {
    return Data.Fill(InterfaceInternational::GetRealString(Data.word), [](const Engine::Json& value) {
        // A value that is no text, such as a number, is looked up by its JSON spelling.
        return InterfaceInternational::GetRealString(value.IsText() ? value.ToText() : value.Write());
    });
}

void InterfaceInternational::InitData(Map dClientMap, Map dServerMap, std::string sLan) {
    ClientMap = std::move(dClientMap);
    ServerMap = std::move(dServerMap);
    NowLanguage = std::move(sLan);
}

International InterfaceInternational::Unpack(const std::string& jsonData) {
    return International(ServerPack::Parse(jsonData));
}

std::string InterfaceInternational::GetRealString(const std::string& str) {
    if (!str.starts_with("@@")) return GetLanServer(str);
    Engine::Log::Info("不翻译不转码");
    return str.substr(2);
}

std::string InterfaceInternational::Translate(const Map& map, const std::string& str) {
    auto text = map.find(str);
    // Only a whole text matches; an unknown one comes back unchanged.
    return NowLanguage == "ch" || text == map.end() ? str : text->second;
}

}  // namespace BKPublic::XB::International
