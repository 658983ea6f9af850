#pragma once

#include "kit/identity/certificates/certificate_messages.h"
#include "kit/identity/certificates/certified_devices.h"
#include "kit/ui/dialogs/dialog_base.h"

namespace BKPublic::Cert {

// Gives a phone of the list another name,
class PanelChangeName : public UI::DialogBase {
public:
    static constexpr auto prefab = "prefab/PanelChangeName";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(const CertifiedDevice& device);

    void UpdateCerDescResult(const GS2C::UpdateCerDescResult& answer);

private:
    void Confirm();
    static bool CheckName(const std::string& name);  // Tells the player what is wrong.

    std::string m_sID;
};

// or takes its certificate away.
class PanelDelete : public UI::DialogBase {
public:
    static constexpr auto prefab = "prefab/PanelDelete";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(const CertifiedDevice& device);

    void DelCerResult(const GS2C::DelCerResult& answer);

private:
    std::string m_sCrtIDS, m_sDeviceId;
};

}  // namespace BKPublic::Cert
