#pragma once

#include <map>
#include <string>
#include <string_view>

namespace BKPublic::Cryptography::Web {

// Signs requests to the account centre, which shares the salt in the setting "accountCentre.salt".
class Sign {
public:
    // Adds "signmode" and "sign" to the parameters; throws when either is there already.
    static void UrlSignature(std::string_view query, std::map<std::string, std::string>& scope);
};

}  // namespace BKPublic::Cryptography::Web
