#include "kit/foundation/ciphers/sign.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/foundation/web/account_centre.h"

namespace BKPublic::Cryptography::Web {

void Sign::UrlSignature(std::string_view query, std::map<std::string, std::string>& scope) {
    if (scope.contains("sign") || !scope.emplace("signmode", "1").second)
        throw Engine::ArgumentError("the request is signed already");
    std::string text(query);
    for (const auto& [name, value] : scope) text += name + value;
    text += accountCentre->salt;
    scope["sign"] = Engine::Md5::HexOf(Engine::ToLower(text));
}

}  // namespace BKPublic::Cryptography::Web
