#pragma once

#include "kit/account_dialogs/agreement/agreement_dialogs.h"

namespace BKPublic::DaDed::Vessel::UI {

// A tick with a line of links beside it, for the panels where accounts are registered.
class TermsOfServiceBase : public Engine::Component {
public:
    void OnCreated() override;
    virtual void OnLink(const std::string& link);

    bool Active() const { return Owner().Need<PubToggle>("Toggle").Running(); }
    bool Agreed() const { return Owner().Need<PubToggle>("Toggle").IsOn(); }
    void SetAgreed(bool agreed) { Owner().Need<PubToggle>("Toggle").SetIsOn(agreed); }
};

class TermsOfServiceTW : public TermsOfServiceBase {};

// One of its links explains that logins are checked twice.
class TermsOfServiceCN : public TermsOfServiceBase {
public:
    static constexpr auto DoubleCheck_Click_Text = "OnClickDoubleCheck";
    void OnLink(const std::string& link) override;
};

}  // namespace BKPublic::DaDed::Vessel::UI
