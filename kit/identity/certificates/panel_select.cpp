#include "kit/identity/certificates/panel_select.h"

#include "kit/account/account_ui.h"
#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/panel_verify_phone.h"
#include "kit/identity/certificates/panel_verify_ql.h"

namespace BKPublic::Cert {

// A panel for another code would take this one in vain, so it closes.
template <class Panel>
static bool IsTyping(UseScene iUseScene) {
    auto panel = CertUIManager::Showing<Panel>();
    if (panel && panel->WhatFor() != iUseScene) panel->Close();
    return panel && panel->Opening();
}

void AskForCode(UseScene iUseScene, const WaysToProve& ways) {
    if (IsTyping<PanelVerifyPhone>(iUseScene) || IsTyping<PanelVerifyQL>(iUseScene)) return;
    PanelArgument argument{.iUseScene = iUseScene, .ways = ways, .bSetup = true};
    argument.bQLMethod = ways.iMethod == QL_PHONE_METHON;
    if (argument.bQLMethod)
        CertUIManager::GetDialog<PanelSelect>().Open(argument);
    else
        CertUIManager::GetDialog<PanelVerifyPhone>().Open(argument);
}

void PanelSelect::OnCreated() {
    auto wire = [this](const char* button, const Engine::Delegate<void()>& action) {
        UI::Rewire(Owner().Need<UI::PubButton>(button).onClick, action);
    };
    wire("ButtonQL", [this] {
        Close();
        CertUIManager::GetDialog<PanelVerifyQL>().Open(m_dArg);
    });
    wire("ButtonPhone", [this] {
        Close();
        CertUIManager::GetDialog<PanelVerifyPhone>().Open(m_dArg);
    });
    wire("ButtonOther", [] { DaDed::accountUI.OpenSwitchDialog(); });
    wire("ModuleTitle/ButtonClose", [this] {
        Close();
        auto system = CertSystem::Instance();
        if (m_dArg.iUseScene == CertifyPhone && system->wayBack) system->GoBack();
    });
}

void PanelSelect::Open(const PanelArgument& argument) {
    Open();
    m_dArg = argument;
    const bool certifies = argument.iUseScene == CertifyPhone;
    for (const char* part : {"ButtonOther", "TextInstall"}) Owner().Child(part)->SetActive(certifies);
    Owner().Child("TextDrive")->SetActive(!certifies);
}

}  // namespace BKPublic::Cert
