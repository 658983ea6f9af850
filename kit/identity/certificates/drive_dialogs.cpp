#include "kit/identity/certificates/drive_dialogs.h"

#include "engine/ui/input_field.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/misc.h"
#include "kit/identity/certificates/cert_error.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/datastorage.h"
#include "kit/identity/certificates/panel_drive.h"
#include "kit/identity/certificates/phone_facts.h"
#include "kit/identity/certificates/xb_game_server.h"
#include "kit/wordscheck/shield.h"

namespace BKPublic::Cert {

// The template's sentence has a place for the phone's name.
static void NamePhone(const Engine::SceneObject& dialog, const CertifiedDevice& device) {
    auto& text = dialog.Need<UI::PubText>("TextContent");
    text.SetText(Engine::ReplaceAll(XB::International::Misc::GetPubLan(text.LanKey), "ZZZ", device.desc));
}

void PanelChangeName::OnCreated() {
    UI::Rewire(Owner().Need<UI::PubButton>("ModuleTitle/ButtonClose").onClick,
               {this, &PanelChangeName::Close});
    UI::Rewire(Owner().Need<UI::PubButton>("ButtonConfirm").onClick, {this, &PanelChangeName::Confirm});
}

void PanelChangeName::Open(const CertifiedDevice& device) {
    Open();
    m_sID = device.id.substr(0, device.id.find(','));  // The newest certificate, whose name the list shows.
    NamePhone(Owner(), device);
    Owner().Need<Engine::InputField>("InputField").SetText("");
}

void PanelChangeName::Confirm() {
    const std::string name = Owner().Need<Engine::InputField>("InputField").Text();
    if (CheckName(name)) XBGameServer::Send(C2GS::UpdateCerDesc{m_sID, name});
}

bool PanelChangeName::CheckName(const std::string& name) {
    constexpr std::size_t longestName = 32;
    auto refuse = [](const char* why) { return Error::SendChangeNameError(why), false; };
    if (name.empty()) return refuse("None");
    if (name.size() > longestName) return refuse("TooLong");
    auto nameCheck = WordsCheck::Shield::Instance()->nameCheck;
    if (!nameCheck) {
        PubLog("cert").Warning("Shield has not been initialized! ");
        CertUIManager::PopMsg("此功能维护中，暂时无法使用");
        return false;
    }
    return nameCheck->IsNameValid(name) || refuse("InValidName");
}

void PanelChangeName::UpdateCerDescResult(const GS2C::UpdateCerDescResult& answer) {
    Error::SendChangeNameError(answer.iRet);
    if (answer.iRet != 0) return;
    Close();
    CertUIManager::GetDialog<PanelDrive>().Open(Approve::Yes);
}

void PanelDelete::OnCreated() {
    UI::Rewire(Owner().Need<UI::PubButton>("ButtonConcel").onClick, {this, &PanelDelete::Close});
    UI::Rewire(Owner().Need<UI::PubButton>("ButtonConfirm").onClick,
               [this] { XBGameServer::Send(C2GS::DelCer{m_sCrtIDS}); });
}

void PanelDelete::Open(const CertifiedDevice& device) {
    Open();
    m_sCrtIDS = device.id;
    m_sDeviceId = device.deviceId;
    NamePhone(Owner(), device);
}

// Duplicates are deleted unasked, and their answers are nobody's. Refusals may lack the ids.
void PanelDelete::DelCerResult(const GS2C::DelCerResult& answer) {
    const bool isNameless = answer.iRet != 0 && answer.sCerIDs.empty();
    if (answer.sCerIDs != m_sCrtIDS && !isNameless) return;
    if (answer.iRet != 0) return Error::SendDeleteCerError(answer.iRet);
    Close();
    if (IsThisPhone(m_sDeviceId)) Datastorage::Instance()->SaveCert("");
    CertUIManager::GetDialog<PanelDrive>().Open(Approve::Yes);
}

}  // namespace BKPublic::Cert
