#include "game/report/report_manager.h"

#include "kit/net/net_report.h"
#include "kit/report/players/report_module.h"

using BKPublic::Report::ReportModule;
using BKPublic::XB::NetReport::NetReport;

void ReportManager::Init() {
    NetReport::CreateInstance();
    auto module = ReportModule::Instance();
    module->ApplyOpenReportPanel = &NetReport::C2SApplyOpenReport;
    module->PostReportEvidence = &NetReport::C2SReportEvidence;
}

void ReportManager::SendReportMessage(int playerId, int reason, const std::string& addDesc) {
    auto module = ReportModule::Instance();
    module->iIsPublic = 0;
    module->Post(playerId, reason, nullptr, addDesc);
}
