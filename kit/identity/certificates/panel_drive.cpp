#include "kit/identity/certificates/panel_drive.h"

#include "kit/foundation/pub_interface.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/drive_dialogs.h"
#include "kit/identity/certificates/panel_select.h"
#include "kit/identity/certificates/panel_start.h"
#include "kit/identity/certificates/phone_facts.h"
#include "kit/identity/certificates/xb_game_server.h"

namespace BKPublic::Cert {

void PanelDrive::OnCreated() {
    UI::Rewire(view->close->onClick, {this, &PanelDrive::Close});
    UI::Rewire(view->setting->onClick, [] { XBGameServer::Send(C2GS::AskMgrCer{}); });
}

void PanelDrive::Open(Approve approve) {
    Open();
    m_bApprove = approve;
    ShowTitle(false);
    XBGameServer::Send(C2GS::GetInstalledCerList{});
}

void PanelDrive::Close() {
    DialogBase::Close();
    view->list->Clean();
}

void PanelDrive::ShowTitle(bool show) {
    view->title->SetActive(show);
    view->setting->Owner().SetActive(show && m_bApprove == Approve::No);
}

void PanelDrive::CheckIsCert(const GS2C::SendAccountInstalledCer& answer) {
    if (answer.iEnable == 1) return ShowDevices(answer.sMCerInfo);
    Close();
    CertUIManager::OpenDialog<PanelStart>();
}

void PanelDrive::ShowDevices(const std::string& sMCerInfo) {
    ShowTitle(true);
    auto device = PubInterfaceMgr::Instance()->GetPubInterface()->GetDeviceUniqueID();
    auto [devices, duplicates] = Arrange(ReadDevices(sMCerInfo), device);
    const int count = static_cast<int>(devices.size());
    view->list->InitScrollView(*view->row, count,
                               [devices = std::move(devices), approve = m_bApprove](
                                   int index, const Engine::Ref<Engine::LayoutRect>& row) {
                                   row->Owner().Need<DriveMessage>("").Show(
                                       devices.at(static_cast<std::size_t>(index)), approve);
                               });
    for (const std::string& ids : JoinIds(duplicates)) XB::SendPublic(C2GS::DelCer{ids});
}

void PanelDrive::AskMgrCer(const GS2C::AskMgrCer& ways) {
    Close();
    AskForCode(ManagePhones, ways);
}

void DriveMessage::Show(const CertifiedDevice& device, Approve approve) {
    constexpr std::int64_t NEW_INSTALL_CER = 604'800'000;  // Seven days.
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    view->phone->SetKey(device.marketName);
    view->time->SetKey(device.createTime);
    view->name->SetKey(device.desc);
    view->thisPhone->SetActive(IsThisPhone(device.deviceId));
    view->isNew->SetActive(game->GetServerTime() * std::int64_t(1000) - device.createTimeTS <
                           NEW_INSTALL_CER);

    view->remove->Owner().SetActive(approve == Approve::Yes);
    view->edit->Owner().SetActive(approve == Approve::Yes);
    UI::Rewire(view->remove->onClick, [device] { CertUIManager::GetDialog<PanelDelete>().Open(device); });
    UI::Rewire(view->edit->onClick, [device] { CertUIManager::GetDialog<PanelChangeName>().Open(device); });
}

}  // namespace BKPublic::Cert
