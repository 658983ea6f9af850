#include "kit/foundation/web/server_pack.h"

namespace BKPublic::XB::International {
namespace {

// Servers count up to 2^64, and our JSON only half as far. Such long numbers become texts.
std::string QuoteLongNumbers(std::string_view json) {
    std::string result;
    bool inText = false;
    for (std::size_t at = 0; at < json.size();) {
        std::size_t end = inText ? at : std::min(json.find_first_not_of("-.0123456789eE+", at), json.size());
        std::string_view number = json.substr(at, end - at);
        if (number.size() > 18 && number.find_first_not_of("0123456789") == number.npos) {
            (result += '"').append(number) += '"';
        } else {
            result += number;
        }
        at = end;
        if (at == json.size()) break;
        if (json[at] == '"') inText = !inText;
        if (json[at] == '\\' && at + 1 < json.size()) result += json[at++];
        result += json[at++];
    }
    return result;
}

}  // namespace

ServerPack ServerPack::Parse(const std::string& text) {
    auto json = Engine::Json::Parse(QuoteLongNumbers(text));
    if (!json || json->Items().empty()) return {text, {}};
    const auto& items = json->Items();
    return {items[0].IsText() ? items[0].ToText() : items[0].Write(),
            items.size() > 1 ? items[1].Members() : Engine::Json::Object()};
}

}  // namespace BKPublic::XB::International
