#include "kit/foundation/web/server_pack.h"

namespace BKPublic::XB::International {

ServerPack ServerPack::Parse(const std::string& text) {
    auto json = Engine::Json::Parse(text);
    if (!json || json->Items().empty()) return {text, {}};
    const auto& items = json->Items();
    return {items[0].IsText() ? items[0].ToText() : items[0].Write(),
            items.size() > 1 ? items[1].Members() : Engine::Json::Object()};
}

}  // namespace BKPublic::XB::International
