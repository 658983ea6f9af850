/*
 * Prepares the identity part of the kit at start. It registers the component classes of the
 * certificate panels with the engine, then connects the real-name check and the certificates to
 * account news. The real-name check must listen first, because the certificates build on what it
 * set.
 */
#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/certificates/drive_dialogs.h"
#include "kit/identity/certificates/panel_drive.h"
#include "kit/identity/certificates/panel_start.h"
#include "kit/identity/certificates/panel_verify_phone.h"
#include "kit/identity/certificates/panel_verify_ql.h"
#include "kit/identity/real_name/real_name_news.h"

namespace SetUp {

void kit_identity() {
    using namespace BKPublic;
    Engine::ComponentClass::Register<Cert::PanelStart, Cert::PanelSuccess, Cert::PanelSelect,
                                     Cert::PanelVerifyPhone, Cert::PanelVoiceCode, Cert::PanelVerifyQL,
                                     Cert::PanelDrive, Cert::DriveMessage, Cert::PanelChangeName,
                                     Cert::PanelDelete>();
    Verification::ListenToAccounts();
    Cert::ListenToAccounts();  // Adds to the above.
}

}  // namespace SetUp
