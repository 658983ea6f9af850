/*
 * Gives the agreement dialogs their common course and ties each one to the buttons and links of
 * its prefab. OnCreated hands the two answer buttons to Wire, Open keeps the asker's callback, and
 * a click brings Answer, which passes the choice on and closes the dialog.
 */
#include "kit/account_dialogs/agreement/agreement_dialogs.h"

#include "engine/device/application.h"
#include "kit/account/ql_config.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/account_settings.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/agreement/links.h"
#include "kit/social/bk_game_board.h"

namespace BKPublic::DaDed::Vessel::UI {

// The callback is stored before the dialog opens. Opening again before an answer replaces it, and
// the earlier asker hears nothing.
void AgreementDialog::Open(const Choice& choice) {
    isOpened = true;
    QuillonLogger.Info("Open " + Owner().Name());
    onSelect = choice;
    DialogBase::Open();
}

void AgreementDialog::Wire(PubButton& agree, PubButton& refuse) {
    Rewire(agree.onClick, [this] { Answer(true); });
    Rewire(refuse.onClick, [this] { Answer(false); });
}

void AgreementDialog::Answer(bool agreed) {
    // Emptied before the call, so a second click finds no callback and only closes.
    if (auto choice = std::exchange(onSelect, nullptr)) choice(agreed);
    Close();
}

void DialogProtocolPopup::OnCreated() {
    Wire(Owner().Need<PubButton>("ButtonAgree"), Owner().Need<PubButton>("ButtonRefuse"));
    Rewire(Owner().Need<PubButton>("ButtonService").onClick, &Utilities::OpenServerPermissionCN);
    Rewire(Owner().Need<PubButton>("ButtonPrivacy").onClick, &Utilities::OpenPrivacyCN);
}

void DialogTerms::OnCreated() {
    Wire(Owner().Need<PubButton>("ButtonAgree"), Owner().Need<PubButton>("ButtonRefuse"));
    Rewire(Owner().Need<RichText>("TextContent").onLink, &OpenLink);
}

void DialogProtocolPopupOversea2::OnCreated() {
    Wire(Owner().Need<PubButton>("ButtonAgree"), Owner().Need<PubButton>("ButtonRefuse"));
    Rewire(Owner().Need<PubButton>("Button_TempOnLink").onClick, [] {
        // Worked out at the click and not when the dialog is created, so later settings count. A
        // PrivacyUrl that isn't empty goes before the page on `overseaSite`.
        const std::string usual =
            accountSettings->overseaSite + "/tarn/service-privacy-en.html#privacy-policy";
        BKGameBoard::OpenBKGameBoardByBrowser(QLConfig::PrivacyUrl.empty() ? usual : QLConfig::PrivacyUrl,
                                              false);
    });
    for (const char* text : {"TextContent/Panel/RichTextEULA", "TextContent/Panel/RichTextPrivacy"})
        Rewire(Owner().Need<RichText>(text).onLink, &OpenLink);
}

void DialogService::OnCreated() {
    Wire(Owner().Need<PubButton>("ImageBg/PanelButton/ButtonAgree"),
         Owner().Need<PubButton>("ImageBg/PanelButton/ButtonRefuse"));
    Rewire(Owner().Need<PubButton>("ImageBg/ButtonLink").onClick, &Utilities::OpenServerPermissionCN);
}

}  // namespace BKPublic::DaDed::Vessel::UI
