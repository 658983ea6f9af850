#pragma once

#include "engine/ui/input_field.h"
#include "kit/identity/certificates/cert_error.h"
#include "kit/identity/certificates/panel_select.h"
#include "kit/ui/dialogs/countdown_button.h"

namespace BKPublic::Cert {

// Base of the panels on which the player types the code that he got. With it he certifies this phone, or
// shows that he may change the list of his phones.
class PanelVerify : public UI::DialogBase {
public:
    void OnCreated() override;

    UseScene WhatFor() const { return m_dArg.iUseScene; }
    static void TakeCheck(int iRet);  // The server's word on a code for the list.

protected:
    void Begin(const PanelArgument& argument);
    void TakeKey(int iRet, const std::string& sKey);  // A code is on its way, or isn't.

    virtual void SendCode() = 0;
    virtual void GoBack() = 0;
    virtual void Tell(const Error::Code& code) const = 0;
    virtual bool IsCodeValid(const std::string& code) const;  // Tells the player what is wrong.

    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<UI::PubButton> confirm = panel.Need("ButtonConfirm");
        Engine::Ref<UI::PubButton> back = panel.Need("ModuleTitle/ButtonBack");
        Engine::Ref<UI::CountdownButton> send =
            panel.GetInside<UI::CountdownButton>(Engine::Inactive::Include);
        Engine::Ref<Engine::InputField> code = panel.Need("ModuleVerifyNum/InputField");
        Engine::Ref<Engine::SceneObject> install = panel.Need("TextInstall"), drive = panel.Need("TextDrive");
    };
    Engine::View<Parts> view{*this};
    PanelArgument m_dArg;

private:
    void Confirm();

    std::string sVerifyKey;
};

}  // namespace BKPublic::Cert
