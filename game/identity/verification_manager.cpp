/*
 * Connects the kit's VerificationMgr with the network classes and the Lua scripts. Init sets the
 * delegates: asking for and sending the info goes to NetVerification, while the outcome, the
 * curfew and the time limit end in script hooks.
 */
#include "game/identity/verification_manager.h"

#include "kit/identity/real_name/net_verification.h"
#include "script/lua_client.h"

using BKPublic::Verification::VerificationMgr;

void VerificationManager::Init() {
    using namespace BKPublic::XB::NetVerification;
    auto manager = VerificationMgr::Instance();
    manager->Init();
    manager->SetGuideToBindPathUIPath("prefab/GuideToBind", "com.brasko.verification");
    manager->SetRequestVerificationInfoDelegate(&NetVerification::C2SRequestVerificationInfo);
    manager->SetSendVerificationInfoDelegate(&NetVerification::C2SSendVerificationInfo);
    manager->SetbVerificationSuccessDelegate(&CloseVeificationForm);
    manager->SetOnCurfewTimeDelegate(&OnCurfewTime);
    manager->SetOnTimeLimiteDelegate(&OnTimeLimite);
    // Started after the delegates are set, so whatever the network side brings about finds them in
    // place.
    NetVerification::Instance()->Init();
    NetPubVerification::Instance()->Init();
}

void VerificationManager::OpenVerificationUI() { VerificationMgr::Instance()->RequestVerificationInfo(); }
void VerificationManager::OpenVerificationUImyself() {
    // Goes straight to the panel, where OpenVerificationUI begins with RequestVerificationInfo.
    VerificationMgr::Instance()->ShowVerificatonPanel(BKPublic::Verification::Bind_None, "", "");
}

void VerificationManager::CloseVeificationForm(bool bSuccess) {
    // The flag is passed on unchecked, so the script has to tell success from failure itself.
    LuaClient::CallHook("LuaFunctions.UnlockVerificationForm", bSuccess);
}
void VerificationManager::OpenVerificationTipForm() {
    LuaClient::CallHook("LuaFunctions.ShowVerificationTipForm");
}
void VerificationManager::OnCurfewTime(const std::string& sMsg) {
    LuaClient::CallHook("AntiAddictionManager.OnCurfewTime", sMsg);
}
void VerificationManager::OnTimeLimite(int iMinute, const std::string& sMsg) {
    // Hooks are named by plain strings the compiler can't check, so this spelling must match the
    // scripts'.
    LuaClient::CallHook("AntiAddictionManager.OnTimeLimite", iMinute, sMsg);
}
