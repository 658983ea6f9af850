#pragma once

#include "kit/identity/certificates/panel_verify.h"

namespace BKPublic::Cert {

// The code comes into the platform's own app, as soon as this opens.
class PanelVerifyQL : public PanelVerify {
public:
    static constexpr auto prefab = "prefab/PanelVerifyQL";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(const PanelArgument& argument);

    void GetCodeByIMResult(const GS2C::GetCodeByIMResult& answer) { TakeKey(answer.iRet, answer.sKey); }

protected:
    void SendCode() override;
    void GoBack() override;
    void Tell(const Error::Code& code) const override { Error::SendQLCodeError(code); }
};

}  // namespace BKPublic::Cert
