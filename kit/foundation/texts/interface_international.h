#pragma once

#include <map>
#include <string>

#include "kit/foundation/web/server_pack.h"

namespace BKPublic::XB::International {

// A text of the game's server, to be shown in the player's language.
class International {
public:
    explicit International(ServerPack data) : Data(std::move(data)) {}
    std::string Pack() const;

private:
    ServerPack Data;
};

// Leads the texts of the game's server, which are Chinese, to those of the player's language.
class InterfaceInternational {
public:
    using Map = std::map<std::string, std::string>;

    static inline std::string NowLanguage = "ch";  // With it nothing is translated.
    static inline Map ClientMap, ServerMap;

    static void InitData(Map dClientMap, Map dServerMap, std::string sLan);
    static International Unpack(const std::string& jsonData);

    static std::string GetRealString(const std::string& str);  // "@@" in front keeps a text as it is.
    static std::string GetLanServer(const std::string& str) { return Translate(ServerMap, str); }
    static std::string GetLanClient(const std::string& str) { return Translate(ClientMap, str); }

private:
    static std::string Translate(const Map& map, const std::string& str);
};

}  // namespace BKPublic::XB::International
