#pragma once

#include <memory>
#include <string>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic::Report {

// One report of a player by another.
struct ReportInfo {
    int iPlayerId = 0, iReason = 0;
    std::string sArgs, sAudioUrl, sContent;
    int iIsPublic = 0, iSource = 0;
};

}  // namespace BKPublic::Report

namespace BKPublic::XB::NetReport {

// Carries reports to the server, which may ask for one, too.
class NetReport : public Singleton<NetReport> {
public:
    void Init() override;

    static void GS2CReport(std::shared_ptr<NetInterface> netObj);
    static void C2SApplyOpenReport(int iPlayerId, const std::string& sPlayerName);
    static void C2SReportEvidence(const Report::ReportInfo& reinfo);

    // Filled by the report module: opens its dialog, or gives false when the game shows its own,
    static inline Engine::Delegate<bool(int player, std::string name)> openReportDlg;
    // which the game opens here.
    static inline Engine::Delegate<void(int player, std::string name)> OnMSG_OpenReportDlgCallback;
};

}  // namespace BKPublic::XB::NetReport
