#include "kit/account_dialogs/register/dialog_register.h"

#include "kit/account/ql_config.h"
#include "kit/account_dialogs/register/mail_form.h"
#include "kit/account_dialogs/register/phone_steps.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

bool RegistersByMailAlone() {
    return QLImplGS::InitTypeIs<InitHelperEN>() || QLImplGS::InitTypeIs<InitHelperCNReview>() ||
           QLImplGS::InitTypeIs<InitHelperCNAppstoreReview>();
}

}  // namespace

void DialogRegister::OnCreated() {
    auto& back = Owner().Need<PubButton>("PanelRegister/ButtonBack");
    Wire(back, Owner().Need<PubButton>("PanelRegister/ButtonClose"));
    back.Owner().SetActive(!QLImplGS::InitTypeIs<InitHelperCNAppstoreReview>());
}

void DialogRegister::Start(const Registration& registration) {
    if (RegistersByMailAlone())
        Show<RegisterPanelMailRegisterTW>("", registration);
    else
        Show<RegisterPanelPhoneRegister>(QLConfig::DefaultAreaCode.value_or(""), "", registration);
}

}  // namespace BKPublic::DaDed::Vessel::UI
