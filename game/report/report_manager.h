#pragma once

#include "frame/base/mono_singleton.h"

// Reports of players for the game's scripts.
class ReportManager : public DAvevorizi::MonoSingleton<ReportManager> {
public:
    static void Init();  // Joins the report panel with the game connection.
    // Without the panel, and so without evidence: only a reason that needs none is sent.
    static void SendReportMessage(int playerId, int reason, const std::string& addDesc);
};
