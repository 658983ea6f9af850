#include "kit/report/players/report_module.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "kit/report/players/report_panel.h"
#include "kit/ui/panel_manger.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::Report {
namespace {

constexpr auto between = "#<", beforeDescription = "#>";

}  // namespace

void ReportModule::Init() {
    UI::PanelManger::Instance()->AddPanelPrefab<ReportPanel>("prefab/report", "");
    XB::NetReport::NetReport::openReportDlg = [](int player, std::string name) {
        auto module = Instance();
        if (!module->isSetReportDlg) module->OpenReportDlg(player, name);
        return !module->isSetReportDlg;
    };
}

void ReportModule::OpenReportDlg(int player, const std::string& name) {
    if (!player || name.empty())
        return UI::TipsManager::Instance()->EasyShowPrompt("获取角色数据失败，请重试");
    auto panels = UI::PanelManger::Instance();
    if (auto open = panels->GetPanel<ReportPanel>(); open && open->IsOpened) return;
    auto panel = panels->OpenPanel<ReportPanel>();
    if (!panel) return;
    iPlayerId = player;
    sPlayerName = name;
    panel->SetPlayerInfo(player, name);
    panel->InitEvidence();
}

EvidenceTexts ReportModule::GetEvidence() const {
    std::vector<std::string> texts, voices;
    for (const auto& [said, tick] : lReportItem) {
        if (!tick || !tick->IsOn()) continue;
        std::string line =
            "[" + timestampToString(said.iTime) + "]【" + said.sChannelName + "】[" + sPlayerName + "]";
        if (said.iType == Evidence::Text)
            texts.push_back(line + said.sText);
        else if (said.iType == Evidence::Voice)
            voices.push_back(line + said.sVoiceUrl);
        else
            voices.push_back(line + said.sVoiceUrl + "#voicetext" + said.sText + "voicetext#");
    }
    return {Engine::Join(texts, between), Engine::Join(voices, between)};
}

bool ReportModule::Post(int player, int reason, const EvidenceTexts* ticked, const std::string& description) {
    if ((!ticked || ticked->Empty()) && reason != withoutEvidence) return false;
    bool isPublic = reason != withoutEvidence && std::ranges::count(lPublicChannel, sChannelName);
    ReportInfo report{.iPlayerId = player, .iReason = reason, .sArgs = sArgs, .sContent = between};
    if (ticked) report.sContent += ticked->text + between + ticked->voice;
    if (!description.empty()) report.sContent += beforeDescription + description;
    if (isVWService) {
        report.iIsPublic = iIsPublic;
        report.iSource = iSource;
    } else {
        report.sArgs = (isPublic ? "ispublic=1" : "ispublic=0") + sArgs;
    }
    if (PostReportEvidence) PostReportEvidence(report);
    return true;
}

void ReportModule::ClearData() {
    lReportItem.clear();
    lPublicChannel.clear();
    lEvidence.clear();
    iIsPublic = 1;
    iSource = 0;
    sSelectReason.clear();
}

void ReportModule::SetEvidence(std::vector<Evidence> evidence) {
    lEvidence = std::move(evidence);
    std::ranges::stable_sort(lEvidence, std::greater(), &Evidence::iTime);
}

std::string ReportModule::timestampToString(int timeStamp) { return Engine::Clock::Text(timeStamp); }

}  // namespace BKPublic::Report
