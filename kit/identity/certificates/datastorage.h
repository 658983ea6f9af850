#pragma once

#include <map>
#include <string>

#include "kit/foundation/singleton.h"

namespace BKPublic::Cert {

// What this phone remembers of certificates: that of each account, in the key store, and the tokens of
// accounts that were registered here. What can't be written lasts for this run.
class Datastorage : public Singleton<Datastorage> {
public:
    using Text = const std::string&;

    // The certificate of the account that plays. An empty one forgets it. False for the one that is known.
    bool SaveCert(Text sCert);
    bool IsCert() const { return !LoadCert().empty(); }

    // What proves to the server that the phone has its certificate: a random code, and the same enciphered.
    // Both are empty without one.
    struct LoginCertKeys {
        std::string sRan, sCertKey;
    };
    LoginCertKeys GetLoginCertKeys() const;

    // A token is good for one certificate, and is given out once.
    void AccountToken(Text sAccount, Text sToken);
    std::string GetToken();  // Of the platform account that logs in.
    std::string GetTokenByAcc(Text sAcc);

private:
    std::string Stored() const;
    // Its first 8 characters are a cipher's key. One that can't be counts as none.
    std::string LoadCert() const;

    // What changed in this run. It counts before what is written.
    std::map<std::string, std::string> s_AccountCert, s_AccountToken;
};

}  // namespace BKPublic::Cert
