#pragma once

#include "kit/identity/certificates/certificate_messages.h"
#include "kit/ui/dialogs/dialog_base.h"

namespace BKPublic::Cert {

// Here a player begins to protect his account with certificates.
class PanelStart : public UI::DialogBase {
public:
    static constexpr auto prefab = "prefab/PanelStart";
    void OnCreated() override;

    void AskForPhoneCode(const WaysToProve& ways);
    void NeedBindMobile(const GS2C::NeedBindMobile&);
};

// And here he learns that this phone has one.
class PanelSuccess : public UI::DialogBase {
public:
    static constexpr auto prefab = "prefab/PanelSuccess";
    void OnCreated() override;
};

}  // namespace BKPublic::Cert
