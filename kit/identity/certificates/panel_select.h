#pragma once

#include "kit/identity/certificates/certificate_messages.h"
#include "kit/ui/dialogs/dialog_base.h"

namespace BKPublic::Cert {

// Why the player must type a code, and how he came to it. The panels hand this on.
struct PanelArgument {
    UseScene iUseScene = CertifyPhone;
    WaysToProve ways;
    bool bSetup = false;     // The server wants the code. Or else the player began on PanelStart.
    bool bQLMethod = false;  // He chose the way on PanelSelect.
};

// Opens the panel for it: the choice, or the phone where there is none. Whoever types such a code already
// goes on.
void AskForCode(UseScene iUseScene, const WaysToProve& ways);

// The player chooses how he gets his code.
class PanelSelect : public UI::DialogBase {
public:
    static constexpr auto prefab = "prefab/PanelSelect";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(const PanelArgument& argument);

private:
    PanelArgument m_dArg;
};

}  // namespace BKPublic::Cert
