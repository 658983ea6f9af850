#include "kit/report/players/report_panel.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/foundation/texts/players_text.h"
#include "kit/net/net_client_mgr.h"
#include "kit/report/players/report_module.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::Report {
namespace {

constexpr std::size_t nameBytes = 16;

constexpr std::pair<std::string_view, int> reasonCodes[] = {
    {"ToggleIllegal", 1},
    {"ToggleOffline", 2},
    {"ToggleAd", 3},
    {"ToggleInsult", 4},
    {"ToggleIrregularities", ReportModule::withoutEvidence}};

void Tell(const std::string& text, const TextMap& values = {}) {
    UI::TipsManager::Instance()->EasyShowPrompt(text, values);
}

// What players say and are called is no key, and its tags are only text.
void Show(UI::PubText& label, const std::string& text) {
    label.isCancelTranslated = true;
    label.SetReadsTags(false);
    label.SetKey(PlayersText(text));
}

}  // namespace

void ReportPanel::OnInitComponent() {
    view->submit->onClick.Add({this, &ReportPanel::OnSubmit});
    view->tips->onClick.Add({this, &ReportPanel::OnShowTips});
    view->close->onClick.Add({this, &ReportPanel::Close});
    view->fullName->onClick.Add({this, &ReportPanel::OnClickName});
    view->item->SetActive(false);
    CloseTips();
}

void ReportPanel::OnOpen() {
    Owner().SetActive(true);
    const std::string& reason = ReportModule::Instance()->sSelectReason;
    if (reason.empty()) return;
    if (auto toggle = view->reasons->Owner().Child("Toggle" + reason))
        toggle->Get<Engine::Toggle>()->SetIsOn(true);
}

void ReportPanel::SetPlayerInfo(int iPlayerId, const std::string& sPlayerName) {
    nameWasCut = sPlayerName.size() > nameBytes;
    Show(*view->InputReportName,
         nameWasCut ? std::string(Engine::CutBytes(sPlayerName, nameBytes)) + "..." : sPlayerName);
    Show(*view->InputReportID, std::to_string(iPlayerId));
}

void ReportPanel::InitEvidence() {
    auto module = ReportModule::Instance();
    std::int64_t now = Engine::Clock::UnixSeconds();
    for (int place = 1; const Evidence& said : module->lEvidence)
        if (place++ < module->iMaxEvidence && now - said.iTime < module->iTimeInterval) AddItem(said);
}

void ReportPanel::ClearEvidence() {
    for (const auto& item : std::exchange(ReportModule::Instance()->lReportItem, {}))
        if (item.tick) item.tick->Owner().Parent()->Destroy();
    iToggleTotal = 0;
}

void ReportPanel::AddItem(const Evidence& said) {
    if (said.iType < Evidence::Text || said.iType > Evidence::RecognisedVoice) return;
    auto module = ReportModule::Instance();
    Engine::SceneObject& item = view->item->Clone(&*view->items);
    item.SetActive(true);
    std::string speaker = said.sChannelName + "[" + module->sPlayerName + "]";
    bool isText = said.iType == Evidence::Text;
    item.Need<Engine::SceneObject>("Toggle/TextEvidence").SetActive(isText);
    item.Need<Engine::SceneObject>("Toggle/VoiceEvidence").SetActive(!isText);
    item.Need<Engine::SceneObject>("Toggle/TextTranslate").SetActive(said.iType == Evidence::RecognisedVoice);
    if (isText) {
        Show(item.Need<UI::PubText>("Toggle/TextEvidence"), speaker + said.sText);
    } else {
        Show(item.Need<UI::PubText>("Toggle/VoiceEvidence"), speaker);
        Show(item.Need<UI::PubText>("Toggle/VoiceEvidence/ButtonPlayvoice/VoiceLenText"),
             said.sVoiceLen + "s");
        Show(item.Need<UI::PubText>("Toggle/TextTranslate"), said.sTransText);
    }
    Engine::Ref<Engine::Toggle> tick = item.Need<Engine::Toggle>("Toggle");
    tick->onValueChanged.Add([this, tick](bool isOn) { OnClickToggle(tick, isOn); });
    module->lReportItem.push_back({said, tick});
}

void ReportPanel::OnClickToggle(const Engine::Ref<Engine::Toggle>& tick, bool isOn) {
    iToggleTotal += isOn ? 1 : -1;
    int most = ReportModule::Instance()->iMaxSelect;
    if (iToggleTotal <= most) return;
    tick->SetIsOn(false);  // Which comes back here.
    Tell("最多选择{0}条举报原因", {{"{0}", std::to_string(most)}});
}

int ReportPanel::GetSelectReason() {
    auto chosen = view->reasons->Chosen();
    for (auto [name, code] : reasonCodes)
        if (chosen && chosen->Owner().Name() == name) return code;
    return 0;
}

void ReportPanel::OnSubmit() {
    int reason = GetSelectReason();
    if (!reason) return Tell("请先选择举报原因");
    auto net = XB::NetClientMgr::Instance()->GetNetInstance();
    if (!net || !net->IsGreeted()) return Tell("网络已断开");  // What was ticked and written waits.
    auto module = ReportModule::Instance();
    auto ticked = module->GetEvidence();
    if (!module->Post(module->iPlayerId, reason, &ticked, view->description->Text()))
        return Tell("举报证据不能为空，请勾选被举报人的不良发言证据");
    Close();
}

void ReportPanel::OnShowTips() {
    CloseTips();
    view->ImageTips->SetActive(true);
    closingTips = StartRoutine(CloseTipsLater());
}

void ReportPanel::OnClickName() {
    if (!nameWasCut) return;
    CloseTips();
    Show(*view->nameInTips, ReportModule::Instance()->sPlayerName);
    view->nameTips->SetActive(true);
    closingTips = StartRoutine(CloseTipsLater());
}

void ReportPanel::CloseTips() {
    view->ImageTips->SetActive(false);
    view->nameTips->SetActive(false);
    closingTips.Stop();
}

Engine::Routine ReportPanel::CloseTipsLater() {
    co_await Engine::RealSeconds(5);
    CloseTips();
}

void ReportPanel::OnPointerDown(Engine::PointerEvent& /*event*/) { CloseTips(); }

void ReportPanel::OnClose() {
    ClearEvidence();
    CloseTips();
    view->description->SetText("");
    view->reasons->SwitchAllOff();
    ReportModule::Instance()->ClearData();
    Owner().SetActive(false);
}

}  // namespace BKPublic::Report
