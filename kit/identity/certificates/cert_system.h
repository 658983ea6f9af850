#pragma once

#include <optional>

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"
#include "kit/identity/certificates/certificate_messages.h"

namespace BKPublic::Cert {

// The centre of the device certificates: from the server's demand over the player's code to the certificate.
// The scripts start it, and from then on it hears of accounts.
class CertSystem : public Singleton<CertSystem> {
public:
    using Action = Engine::Delegate<void()>;
    using Text = const std::string&;

    void Init() override;

    // These run before a login is through: a certificate came, so the game may log in again; or one is wanted
    // first, and the player is asked.
    void SetInformProjectAction(const Action& InstallCertResult, const Action& NeedInstall);

    // Leads from a login that wants a code back to whoever played before. Empty when nobody did.
    Action wayBack;
    void GoBack();

    void OpenStart();  // What the player may do about certificates now: begin with them, or see his phones.
    static void CloseAllDialog();

    // Asks for a certificate, with what the server wants to know of the phone. The player who didn't ask for
    // it hears nothing of one that comes silently.
    enum class Silently { No, Yes };
    void Install(C2GS::InstallCer proof, Silently silently = Silently::No);

    // What the server says.
    void NeedInstallCer(const WaysToProve& ways);
    void NotifyInstallCer(const GS2C::NotifyInstallCer& order);
    void InstallCerResult(const GS2C::InstallCerResult& answer);
    void GiveUpToken();  // The server refused it or is silent; now the player is asked.

    // What becomes of accounts.
    void OnBeginLogin();
    void OnBindQuillon(Text account);
    void OnSignUpQuillon(Text account, Text token);

private:
    Action InstallCertResultNotLogin, NeedInstallNotLogin;
    bool isInstalling = false, isSilent = false;
    bool isCodeWanted = false;                // The player knows it already.
    std::optional<WaysToProve> tokenInstall;  // A token is tried first. These are for the player.
};

// Hears of accounts for the one above, once it was started.
void ListenToAccounts();

}  // namespace BKPublic::Cert
