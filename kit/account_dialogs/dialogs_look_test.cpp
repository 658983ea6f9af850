#include <thread>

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

// The privacy page can't be reached, so the dialog shows the clauses that the app brought.
void OpenWebAgreement(TestScreen& screen) {
    Engine::Settings::Set("device.network", "none");
    SetUp::kit_account_dialogs();
    Enter<Vessel::InitHelperTW>();
    QLUIManager::GetDialog<DialogProtocolPopupOversea>().Open(nullptr, false);
    for (int frame = 0;
         frame < 5000 && !SceneObject::Find("QuillonAccount/Dialogs/DialogProtocolPopupOversea/ImageBg");
         ++frame) {
        screen.Step(0.01f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    screen.Step();
}

// A phone number brings its area code.
void TypePhone(TestScreen& screen) {
    SetUp::kit_account_dialogs();
    Enter<Vessel::InitHelperTW>();
    QLConfig::EnableAreaCodeDropdown = true;
    auto& dialog = QLUIManager::OpenDialog<DialogLogin>();
    dialog.Owner().Need<InputField>("PanelLogin/ImageInputBg/InputFieldAccount").SetText("912345678");
    screen.Step();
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
    PanelLooks::CheckEverywhere("welcome-oversea", Opening<DialogLoginChoiceOversea>());
    PanelLooks::CheckEverywhere("protocol", Opening<DialogProtocolPopup>());
    PanelLooks::CheckEverywhere("terms", Opening<DialogTerms>());
    PanelLooks::CheckEverywhere("oversea", Opening<DialogProtocolPopupOversea2>());
    PanelLooks::CheckEverywhere("web", OpenWebAgreement);
    PanelLooks::CheckEverywhere("phone", TypePhone);
}
