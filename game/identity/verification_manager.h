#pragma once

#include "engine/scene/component.h"
#include "kit/identity/real_name/verification_mgr.h"

// The scripts' way to the real-name check. They call Init before the first login.
class VerificationManager : public Engine::Component {
public:
    static void Init();

    static void OpenVerificationUI();        // As the server knows the player,
    static void OpenVerificationUImyself();  // or empty, without asking it.
    static bool IsBind() { return BKPublic::Verification::VerificationMgr::Instance()->IsBind(); }

    // These tell the scripts.
    static void CloseVeificationForm(bool bSuccess);
    static void OpenVerificationTipForm();
    static void OnCurfewTime(const std::string& sMsg);
    static void OnTimeLimite(int iMinute, const std::string& sMsg);
};
