#pragma once

#include "kit/identity/real_name/identity_panel.h"

namespace BKPublic::Verification {

// The notice about another identity. The player may take it as it is, or tell his own again.
class ChangeTipsPanel : public IdentityPanel {
public:
    void InitInfo(const std::string& account, const std::string& time);

    void OnInitComponent() override;
};

}  // namespace BKPublic::Verification
