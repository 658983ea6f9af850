#pragma once

#include "kit/identity/certificates/panel_verify.h"
#include "kit/ui/pub_dropdown.h"

namespace BKPublic::Cert {

// The code comes by a short message. Where that doesn't arrive, a voice calls.
class PanelVerifyPhone : public PanelVerify {
public:
    static constexpr auto prefab = "prefab/PanelVerifyPhone";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(const PanelArgument& argument);  // Leaves one alone that is open.

    void SendPhone(const C2GS::GetVerifyCodeByTel& request);
    void GetCodeByTELResult(const GS2C::GetCodeByTelResult& answer) { TakeKey(answer.iRet, answer.sKey); }

protected:
    void SendCode() override { SendPhone(m_C2SGetCodeData); }
    void GoBack() override;
    void Tell(const Error::Code& code) const override { Error::SendPhoneCodeError(code); }
    bool IsCodeValid(const std::string& code) const override;

private:
    void SetView();
    void ChoosePhone(int index);
    void OnNoInform();

    struct PhoneParts {
        Engine::SceneObject& panel;
        Engine::Ref<Engine::SceneObject> application = panel.Need("TextApplication");
        Engine::Ref<UI::PubButton> other = panel.Need("ButtonOtherAccount");
        Engine::Ref<UI::PubButton> noInform = panel.Need("ButtonNoInform");
        Engine::Ref<Engine::InputField> phone = panel.Need("ModulePhoneNum/InputField");
        Engine::Ref<UI::PubDropdown> choice = panel.Need("ModulePhoneNum/InputDropdown");
    };
    Engine::View<PhoneParts> phoneView{*this};
    C2GS::GetVerifyCodeByTel m_C2SGetCodeData;
    bool m_IsClickGetCodeBtn = false;
};

// Asks whether a voice shall tell the code.
class PanelVoiceCode : public UI::DialogBase {
public:
    static constexpr auto prefab = "prefab/PanelVoiceCode";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(C2GS::GetVerifyCodeByTel request);

private:
    C2GS::GetVerifyCodeByTel m_C2SGetCodeData;
};

}  // namespace BKPublic::Cert
