#pragma once

#include <string>

#include "engine/base/delegate.h"

// The scripts' way to the device certificates. They call SetCertInform before the first login.
class CertManager {
public:
    using Action = Engine::Delegate<void()>;

    // The first one runs when a certificate came before the login was through: the game logs in again. The
    // second one runs when the server wants one first, and the player is asked.
    static void SetCertInform(const Action& certResultCallBack, const Action& needInstallCallBack);

    // What leads a player who has no code back to whoever played before. Without it, there is only the way to
    // other accounts.
    static void SetWayBack(const Action& goBack);

    // Goes to the game server with each login, as {"sign": …, "valcode": …}. Both are empty without a
    // certificate.
    static std::string GetExtraCertData();

    static void OpenCertForm();
    static void CloseCertForm();
    static bool IsCerted();  // This phone has one for the account.
};
