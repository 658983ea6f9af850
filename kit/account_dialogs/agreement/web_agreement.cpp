/*
 * Shows the privacy terms from the web, or from a local text asset when the page doesn't answer
 * with 200. Open starts the request, and its callback picks ShowWebPage or ShowLocalClauses. The
 * buttons of either form only store a value in uiStatus; OnFrame takes it out, closes the board
 * and answers. isOpening spans the time from Open to Close, and isCheck decides between a single
 * confirmation and the pair of agreeing and refusing.
 */
#include "engine/assets/text_asset.h"
#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/account_settings.h"
#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/misc.h"
#include "kit/foundation/texts/translator_manager.h"
#include "kit/foundation/web/http_client.h"
#include "kit/social/bk_game_board.h"
#include "kit/ui/scroll/vertical_scroll_view.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

std::string Language() { return XB::International::TranslatorManager::Instance()->GetCurLan(); }

std::string PrivacyPage() {
    // A configured address wins over the language. Otherwise a language name that ends with
    // "Chinese" leads to testSite, and any other to the English page.
    if (!QLConfig::PrivacyUrl.empty()) return QLConfig::PrivacyUrl;
    return Language().ends_with("Chinese")
               ? accountSettings->testSite + "/tarn/service-privacy.html"
               : accountSettings->overseaSite + "/tarn/service-privacy-en.html#privacy-policy";
}

}  // namespace

void DialogProtocolPopupOversea::OnCreated() {
    for (auto [button, status] : {std::pair{"ImageBg/ButtonAgree", CallbackStatus::Agree},
                                  {"ImageBg/ButtonRefuse", CallbackStatus::Refuse},
                                  {"Buttondetermine", CallbackStatus::CheckDone}})
        Rewire(Owner().Need<PubButton>(button).onClick, [status] { uiStatus = status; });
}

void DialogProtocolPopupOversea::Open(const Choice& choice, bool check) {
    // The choice of a second call is dropped here; the first one stays in force until Close.
    if (isOpening) return QuillonLogger.Info("clause is opening, plz don't open twice");
    isOpening = true;
    isCheck = check;
    // A press left from an earlier showing must not answer this one.
    uiStatus = CallbackStatus::None;
    for (const char* part : {"ImageBg", "Buttondetermine"}) Owner().Need<SceneObject>(part).SetActive(false);
    AgreementDialog::Open(choice);

    const std::string page = PrivacyPage();
    WebUtil::HttpClient::Get(
        page,
        [self = Ref(this), page](const std::shared_ptr<Engine::WebRequest>& request) {
            QuillonLogger.Info("Try Get Clause Web ResponseCode is {0}", request->Status());
            // The answer may come after the dialog was destroyed or closed, and then nothing may
            // be shown.
            if (!self || !self->isOpening) return;
            if (request->Status() == 200)
                self->ShowWebPage(page);
            else
                self->ShowLocalClauses();
        },
        5);
}

void DialogProtocolPopupOversea::ShowWebPage(const std::string& page) {
    // The dialog's own buttons are hidden, and so not translated yet.
    auto word = [&](const char* button) {
        return XB::International::Misc::GetPubLan(
            Owner().Need<PubText>(std::string(button) + "/Text").LanKey);
    };
    auto record = [](CallbackStatus status) { return [status] { uiStatus = status; }; };
    // For a mere check both buttons carry the same word and status, so either press ends it alike.
    if (isCheck)
        BKGameBoard::OpenPrivacyGameBoad(page, true, word("Buttondetermine"), word("Buttondetermine"),
                                         record(CallbackStatus::CheckDone),
                                         record(CallbackStatus::CheckDone));
    else
        BKGameBoard::OpenPrivacyGameBoad(page, false, word("ImageBg/ButtonRefuse"),
                                         word("ImageBg/ButtonAgree"), record(CallbackStatus::Refuse),
                                         record(CallbackStatus::Agree));
}

void DialogProtocolPopupOversea::ShowLocalClauses() {
    Owner().Need<SceneObject>("ImageBg").SetActive(true);
    for (const char* button : {"ImageBg/ButtonAgree", "ImageBg/ButtonRefuse"})
        Owner().Need<SceneObject>(button).SetActive(!isCheck);
    Owner().Need<SceneObject>("Buttondetermine").SetActive(isCheck);

    std::vector<std::string> clauses;
    if (auto text = PubABManager::Load<Engine::TextAsset>("com.brasko.daded", "clause/Clause_" + Language()))
        clauses = Engine::Split(text->Text(), "@@@");
    // Blank pieces would become empty rows: "A@@@ @@@B" leaves two clauses. Without the asset the
    // list has none.
    std::erase_if(clauses, [](const std::string& clause) { return Engine::Trim(clause).empty(); });
    auto& list = Owner().Need<BKPublic::UI::VerticalScrollView>("ImageBg/PubVerticalScrollView");
    // The callback holds its own copy of the clauses, as the local vector ends with this method.
    list.InitScrollView(Owner().Need<SceneObject>("ImageBg/PubText"), static_cast<int>(clauses.size()),
                        [clauses](int index, const Ref<Engine::LayoutRect>& item) {
                            item->Owner().Need<PubText>("").SetKey(
                                std::string(Engine::Trim(clauses[static_cast<std::size_t>(index)])));
                        });
}

void DialogProtocolPopupOversea::OnFrame(float /*step*/) {
    // Reading and resetting in one step lets each press be answered once.
    CallbackStatus status = uiStatus.exchange(CallbackStatus::None);
    if (status == CallbackStatus::None) return;
    BKGameBoard::CloseGameboard();
    // CheckDone makes the answer below false; without onSelect that isn't passed on as a refusal.
    if (isCheck) onSelect = nullptr;
    Answer(status == CallbackStatus::Agree);
}

void DialogProtocolPopupOversea::Close() {
    AgreementDialog::Close();
    isOpening = false;
}

}  // namespace BKPublic::DaDed::Vessel::UI
