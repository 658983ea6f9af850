/*
 * Passes the scripts' calls on to the certificate kit's singletons and keeps no state of its own.
 */
#include "game/identity/cert_manager.h"

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/certificates/datastorage.h"
#include "kit/identity/certificates/xb_game_server.h"

using namespace BKPublic::Cert;

void CertManager::SetCertInform(const Action& certResultCallBack, const Action& needInstallCallBack) {
    auto system = CertSystem::Instance();
    XBGameServer::Instance()->InitProtocol();
    // After a login the callbacks given here are ignored, and the call does no more than
    // InitProtocol. That is why the scripts have to come before it.
    if (!BKPublic::PubInterfaceMgr::Instance()->GetPubInterface()->IsLoginSuccess())
        system->SetInformProjectAction(certResultCallBack, needInstallCallBack);
}

void CertManager::SetWayBack(const Action& goBack) { CertSystem::Instance()->wayBack = goBack; }

std::string CertManager::GetExtraCertData() {
    using Engine::Json;
    auto keys = Datastorage::Instance()->GetLoginCertKeys();
    // Both values come from one GetLoginCertKeys call, so they belong to the same read.
    return Json(Json::Object{{"sign", keys.sCertKey}, {"valcode", keys.sRan}}).Write();
}

void CertManager::OpenCertForm() { CertSystem::Instance()->OpenStart(); }

void CertManager::CloseCertForm() {
    try {
        CertSystem::CloseAllDialog();
    } catch (const std::exception& error) {
        // The error goes no further than the log, so a script that closes the dialogs carries on.
        Engine::Log::Error(std::string("关闭数字证书异常 ： ") + error.what());
    }
}

bool CertManager::IsCerted() { return Datastorage::Instance()->IsCert(); }
