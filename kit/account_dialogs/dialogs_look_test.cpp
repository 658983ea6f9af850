#include "engine/device/system_prompt.h"
#include "kit/account/init_helper.h"
#include "kit/account/ql_config.h"
#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/login/dialog_login.h"
#include "kit/account_dialogs/login/dialog_login_choice.h"
#include "tests/support/fake_game.h"
#include "tests/support/panel_looks.h"

namespace SetUp {
void kit_account_dialogs();
}

using namespace BKPublic::DaDed;
using namespace Vessel::UI;

namespace {

template <class Edition>
void Enter() {
    Vessel::QLImplGS::SetInitType(std::make_shared<Edition>());
    Edition().Init();
    AgreementDialog::isOpened = true;
}

template <class Dialog>
auto Opening() {
    return [](TestScreen& screen) {
        SetUp::kit_account_dialogs();
        Enter<std::conditional_t<std::same_as<Dialog, DialogLoginChoiceCN>, Vessel::InitHelperCN,
                                 Vessel::InitHelperTW>>();
        QLConfig::EnableFacebookLogin = QLConfig::EnableGoogleLogin = QLConfig::EnableGuestLogin = true;
        QLUIManager::OpenDialog<Dialog>();
        screen.Step();
        screen.Step();
    };
}

}  // namespace

TEST(AccountDialogs, LookGoodOnAnyScreen) {
    FakeGame game;
    PanelLooks::CheckEverywhere("welcome-cn", Opening<DialogLoginChoiceCN>());
    PanelLooks::CheckEverywhere("welcome-oversea", Opening<DialogLoginChoiceOversea>());
    PanelLooks::CheckEverywhere("login", Opening<DialogLogin>());
    PanelLooks::CheckEverywhere("protocol", Opening<DialogProtocolPopup>());
    PanelLooks::CheckEverywhere("terms", Opening<DialogTerms>());
    PanelLooks::CheckEverywhere("oversea", Opening<DialogProtocolPopupOversea2>());
    PanelLooks::CheckEverywhere("service", Opening<DialogService>());
}
