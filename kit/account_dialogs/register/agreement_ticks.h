#pragma once

#include "kit/account_dialogs/agreement/terms_of_service.h"

namespace BKPublic::DaDed::Vessel::UI {

// The agreement that the edition wants ticked before an account is registered.
class AgreementTicks : public Engine::Component {
public:
    // The editions for the mainland and for Taiwan ask at the end of each way, others only in the form for
    // mails.
    enum class Way { Steps, MailForm };
    void Open(Way way);  // Without a tick.
    bool Agreed();       // Tells the player when the tick is missing.

private:
    struct Parts {
        SceneObject& object;
        Ref<TermsOfServiceCN> mainland = object.Need("TermsOfServiceCN");
        Ref<TermsOfServiceTW> oversea = object.Need("TermsOfServiceTW");
    };
    Engine::View<Parts> view{*this};
};

// Explains over the game what the mainland's second check of a login is.
class DoubleCheckView : public Engine::Component {
public:
    void OnCreated() override;
};

}  // namespace BKPublic::DaDed::Vessel::UI
