#pragma once

#include <atomic>

#include "kit/account_dialogs/base/dialog_base.h"
#include "kit/ui/rich_text/rich_text.h"

namespace BKPublic::DaDed::Vessel::UI {

using Pemba::UI::RichText;

// Asks the player to agree to the terms of service and the privacy policy. What the answer means is up to
// whoever asked; it comes once, before the dialog closes.
class AgreementDialog : public DialogBase {
public:
    using Choice = Engine::Delegate<void(bool agreed)>;
    using DialogBase::Open;
    void Open(const Choice& choice);

    static inline bool isOpened = false;  // The player was asked since the game started.

protected:
    void Wire(PubButton& agree, PubButton& refuse);
    void Answer(bool agreed);

    Choice onSelect;
};

// For the mainland, with a button for each of the two pages.
class DialogProtocolPopup : public AgreementDialog {
public:
    static constexpr auto prefab = "prefab/protocolpopup";
    void OnCreated() override;
};

// For the mainland, with the pages as links in the text.
class DialogTerms : public AgreementDialog {
public:
    static constexpr auto prefab = "prefab/newterms";
    void OnCreated() override;
};

// For all others.
class DialogProtocolPopupOversea2 : public AgreementDialog {
public:
    static constexpr auto prefab = "prefab/Overseasprotocolpopup";
    void OnCreated() override;
};

// Only the terms of service. The game may ask for them at any time.
class DialogService : public AgreementDialog {
public:
    static constexpr auto prefab = "prefab/service";
    void OnCreated() override;
};

// Asks on the privacy page itself, and shows the clauses that the app brought when that can't be reached.
class DialogProtocolPopupOversea : public AgreementDialog {
public:
    static constexpr auto prefab = "prefab/mobilesdkprotocolpopup";
    void OnCreated() override;
    // To be read only, it has one button and asks nothing.
    void Open(const Choice& choice, bool isCheck);
    void Close() override;
    void OnFrame(float step) override;

private:
    enum class CallbackStatus { None, Agree, Refuse, CheckDone };
    void ShowWebPage(const std::string& page);
    void ShowLocalClauses();

    bool isCheck = false, isOpening = false;
    // The web page's buttons answer on the phone's thread, perhaps when this dialog is gone.
    static inline std::atomic<CallbackStatus> uiStatus = CallbackStatus::None;
};

}  // namespace BKPublic::DaDed::Vessel::UI
