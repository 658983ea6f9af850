#include <gtest/gtest.h>

#include <thread>

#include "engine/base/main_thread.h"
#include "engine/device/system_prompt.h"
#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/codes/button_request_sms_code.h"
#include "kit/account_dialogs/login/dialog_login.h"
#include "kit/account_dialogs/login/dialog_login_choice.h"
#include "kit/account_dialogs/register/mail_form.h"
#include "kit/account_dialogs/register/phone_steps.h"
#include "kit/account_dialogs/remind/dialog_remind.h"
#include "kit/account_dialogs/reset/dialog_reset_password.h"
#include "native/bridge/phone_thread.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/game_content.h"
#include "tests/support/test_screen.h"
#include "tools/http_server/http_server.h"
#include "tools/kit_service/account_centre.h"

namespace SetUp {
void kit_account_dialogs();
}

using namespace BKPublic::DaDed;
using namespace Vessel;
using namespace Vessel::UI;

namespace {

struct Centre : BKPublic::DataCenter::Domain::Domain {
    explicit Centre(std::string url) : url(std::move(url)) {}
    std::string url;
    std::vector<std::string> Urls() const override { return {url}; }
    std::vector<std::string> BackupUrls() const override { return {}; }
};

struct DialogsTest : testing::Test {
    DialogsTest() {
        Java::RegisterDeviceClasses();
        SetUp::kit_ui();
        SetUp::kit_account_dialogs();
        Engine::ComponentClass::Register<Engine::Animator>();
        UseEdition<InitHelperTW>();
        QLConfig::EnableAreaCodeDropdown = true;
    }
    template <class Edition>
    static void UseEdition() {
        QLImplGS::SetInitType(std::make_shared<Edition>());
        Edition().Init();
    }
    static std::string Toast() {
        auto text = SceneObject::Find("QuillonAccount/tips_item/ImageBg/TextTips");
        return text ? text->Need<PubText>("").LanKey : "";
    }
    // The dialogs on the screen from the lowest to the topmost, and the mask between them.
    static std::string Order() {
        std::string order;
        for (const auto& child : SceneObject::Find("QuillonAccount/Dialogs")->Children())
            if (child->Active()) order += child->Name() + ' ';
        return order;
    }

    void StepUntil(const std::function<bool()>& holds) {
        for (int frame = 0; frame < 5000 && !holds(); ++frame) {
            screen.Step(0.001f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(holds());
    }

    FakeGame game;
    GameContent content;
    TestScreen screen;
};

}  // namespace

TEST_F(DialogsTest, DimWhatLiesBelowTheTopmostOne) {
    AgreementDialog::isOpened = true;
    accountUI.OpenWelcomDialog();
    EXPECT_EQ(Order(), "DialogLoginChoiceOversea ");
    QLUIManager::OpenDialog<DialogLogin>();
    EXPECT_EQ(Order(), "DialogLoginChoiceOversea Mask DialogLogin ");
    accountUI.BeginPlayingLoading();
    EXPECT_EQ(Order(), "DialogLoginChoiceOversea DialogLogin Mask DialogLoading ");
    accountUI.StopPlayingLoading();
    EXPECT_EQ(Order(), "DialogLoginChoiceOversea Mask DialogLogin ");
    QLUIManager::CloseDialog<DialogLogin>();
    EXPECT_EQ(Order(), "DialogLoginChoiceOversea ");

    Ref<DialogLogin> before = QLUIManager::GetOpenedDialog<DialogLogin>();
    accountUI.CloseAll();
    EXPECT_NE(&QLUIManager::GetDialog<DialogLogin>(), before.Get());
    screen.Step();
    EXPECT_FALSE(before);
}

TEST_F(DialogsTest, TellEachErrorOnceAndForThreeSeconds) {
    QLUIManager::OpenDialog<DialogLogin>();
    QLUIManager::DestoryPanel();
    QLUIManager::OpenDialog<DialogLogin>();
    QLImplGS::ErrorOccur("w1001");
    EXPECT_EQ(Toast(), "请输入手机号");
    for (float seconds : {0.0f, 2.0f}) screen.Step(seconds);
    QLImplGS::ErrorOccur("w1002");
    for (float seconds : {0.0f, 2.0f}) screen.Step(seconds);
    EXPECT_EQ(Toast(), "请输入正确的手机号");
    screen.Step(1.1f);
    EXPECT_EQ(Toast(), "");

    AccessAuthentication::SetQlUser("13900005678");
    QLConfig::IsChangeAccountLogin = true;
    DialogRemind::Tell<RemindPanelRegisterSuccessfullyMobile>("13900005678", "paws1234", true);
    TestScreen::Click(*SceneObject::Find(
        "QuillonAccount/Dialogs/DialogRemind/PanelRemind/RemindPanelRegisterSuccessfullyMobile/ButtonLogin"));
    EXPECT_EQ(Toast(), "无法切换到当前已经登录帐号") << "who changes the account leaves the former one";
    QLConfig::IsChangeAccountLogin = false;
    AccessAuthentication::CurrentAccessAuthentication = nullptr;
}

TEST_F(DialogsTest, SendAccountsAsTheServersKnowThem) {
    auto& dialog = QLUIManager::OpenDialog<DialogLogin>().Owner();
    AccountControls controls{dialog.Need("PanelLogin/ImageInputBg/InputFieldAccount"),
                             dialog.Need("PanelLogin/ImageInputBg/DropdownAreaCode"),
                             dialog.Need("PanelLogin/ImageInputBg/InputFieldAreaCode")};
    struct Case {
        const char *code, *typed, *account, *mobile;
        bool valid;
    };
    for (bool dropdown : {true, false}) {
        QLConfig::EnableAreaCodeDropdown = dropdown;
        for (auto [code, typed, account, mobile, valid] :
             {Case{"886", "912345678", "0886912345678", "912345678", true},
              {"86", "13900005678", "13900005678", "13900005678", true},
              {"86", "912345678", "912345678", "912345678", false},
              {"886", " mimi@cat.example ", "mimi@cat.example", "", false},
              {"886", "", "", "", false}}) {
            SCOPED_TRACE(typed);
            controls.typedCode->SetText("");
            auto input = MakeInputAccount(controls, "", code, InputAccountMode::AccountMode);
            controls.account->SetText(typed);
            EXPECT_EQ(input->GetAccount(), account);
            EXPECT_EQ(input->GetMobile(), mobile);
            if (*mobile) EXPECT_EQ(input->ValidateMobile(), valid);
        }
    }
}

// The page has the buttons when it can be reached; otherwise the dialog shows what the app brought.
TEST_F(DialogsTest, AskOnThePrivacyPageItself) {
    Tools::HttpServer site;
    site.Answer("/privacy", "Cats keep secrets.");
    Engine::SystemPrompt::changed = [] {};
    Engine::Application::urlOpener = [](const std::string&) {};
    for (const char* page : {"/privacy", "/missing"}) {
        QLConfig::PrivacyUrl = site.Url(page);
        std::optional<bool> answer;
        accountUI.AskForAgreement(Agreement::OverseaWeb, 1, [&](bool agreed) { answer = agreed; });
        const char* own = "QuillonAccount/Dialogs/DialogProtocolPopupOversea/ImageBg/ButtonAgree";
        StepUntil([&] { return !Engine::SystemPrompt::Open().empty() || SceneObject::Find(own); });
        if (auto button = SceneObject::Find(own))
            TestScreen::Click(*button);
        else
            Engine::SystemPrompt::Press("同意");
        Java::PhoneThread::Finish();
        EXPECT_FALSE(answer) << "the answer waits for the next frame";
        screen.Step();
        EXPECT_EQ(answer, true) << page;
        EXPECT_EQ(Order(), "");
    }
    QLConfig::PrivacyUrl = "";
    Engine::SystemPrompt::changed = nullptr;
    Engine::Application::urlOpener = nullptr;
}

TEST_F(DialogsTest, SendACodeOnceAMinuteAndThenOfferACall) {
    std::vector<std::string> phones;
    Tools::AccountCentre accounts({}, [&](const std::string& to, const std::string&) {
        Engine::MainThread::Post([&phones, to] { phones.push_back(to); });
    });
    Tools::HttpServer server;
    accounts.Serve(server);
    QLImplGS::SetDomain(std::make_shared<Centre>(server.Url("")));

    auto& dialog = QLUIManager::OpenDialog<DialogLogin>().Owner();
    Ref<InputField> field = dialog.Need("PanelLogin/InputFieldPassword");
    auto& button = dialog.Need<SceneObject>("PanelLogin/ButtonLogin").Add<ButtonRequestSMSCode>();
    auto& call = dialog.Need<SceneObject>("PanelLogin/ButtonRegister").Add<ButtonNoGetSMS>();
    std::string proved;
    button.Reg(PhoneForCode(field), SMSCode_UseScene::REG_ACCT,
               [&](const std::string& key, const std::string& phone) { proved = key.empty() ? "" : phone; });
    call.Reg(&button);
    call.Open();
    EXPECT_FALSE(call.Opening());

    TestScreen::Click(button.Owner());
    EXPECT_EQ(Toast(), "请输入手机号");
    field->SetText("13900005678");
    TestScreen::Click(button.Owner());
    TestScreen::Click(button.Owner());
    field->SetText("13900009999");  // Too late: the code proves the other one.
    StepUntil([&] { return !proved.empty() && !phones.empty(); });
    EXPECT_EQ(proved, "13900005678");
    EXPECT_EQ(phones, std::vector<std::string>{"13900005678"});
    screen.Step(0.5f);
    EXPECT_EQ(dialog.Need<PubText>("PanelLogin/ButtonLogin/Text").Text(), "59秒后重试");

    dialog.SetActive(false);  // It runs on behind a closed dialog.
    for (int second = 0; second < 60; ++second) screen.Step(1);
    dialog.SetActive(true);
    call.Open();
    screen.Step();
    TestScreen::Click(call.Owner());
    screen.Step();
    screen.Step();
    TestScreen::Click(
        *SceneObject::Find("QuillonAccount/Dialogs/DialogRemindConfirm/PanelRemind/ButtonConfirm"));
    StepUntil([&] { return phones.size() == 2; });
    EXPECT_EQ(phones.back(), "13900009999");

    // Abroad a new password goes with the number as it was typed, without its area code.
    DialogResetPassword::Show<ResetPasswordInputNewPassword>(
        "0886912345678", PhoneProof::Proof{"0886", "912345678", "123456", "key"}, "");
    auto& reset =
        QLUIManager::GetDialog<DialogResetPassword>().GetPanel<ResetPasswordInputNewPassword>().Owner();
    reset.Need<InputField>("InputFieldPassword").SetText("claws1234");
    reset.Need<PubButton>("ButtonConfirm").onClick();
    StepUntil([&] { return server.Calls().back().path.ends_with("/modify_password_by_mobile"); });
    EXPECT_EQ(server.Calls().back().Field("phone"), "912345678");
}

// The message comes late, after the player has asked for another one. He types what he gets.
TEST_F(DialogsTest, TakeAnyOfSeveralCodes) {
    UseEdition<InitHelperCN>();
    std::vector<std::string> codes;
    Tools::AccountCentre accounts({}, [&](const std::string&, const std::string& text) {
        Engine::MainThread::Post([&codes, text] { codes.push_back(text.substr(0, 6)); });
    });
    Tools::HttpServer server;
    accounts.Serve(server);
    QLImplGS::SetDomain(std::make_shared<Centre>(server.Url("")));
    DialogRegister::Show<RegisterPanelPhoneRegister>("86", "13900005678", Registration{});
    auto& dialog = QLUIManager::GetDialog<DialogRegister>().Owner().Need<SceneObject>("PanelRegister");
    auto& panel = dialog.Need<SceneObject>("PanelPhoneRegister");
    for (std::size_t count : {1, 2}) {
        TestScreen::Click(panel.Need<SceneObject>("Phone/ButtonGetVerificationCode"));
        StepUntil([&] { return codes.size() == count && Toast() == "短信已发送成功, 请注意查收"; });
        for (int second = 0; second < 61; ++second) screen.Step(1);
    }
    panel.Need<InputField>("Phone/InputFieldVerificationCode").SetText(codes.front());
    TestScreen::Click(panel.Need<SceneObject>("ButtonNext"));
    StepUntil([&] { return dialog.Need<SceneObject>("PanelPhoneRegister2").Active(); });
}

// Whoever forgot the password of an account that he was about to link.
TEST_F(DialogsTest, KnowWhoseNewPasswordIsWanted) {
    Tools::HttpServer server;
    server.Answer("/", R"({"code": 10300})");
    QLImplGS::SetDomain(std::make_shared<Centre>(server.Url("")));
    auto ask = [&](const char* typed) {
        ways.ResetPassword("0886912345678", "886", "912345678");
        auto& panel = SceneObject::Find("QuillonAccount/Dialogs/DialogResetPassword/PanelResetPassword")
                          ->Need<SceneObject>("PanelInputAccount");
        if (typed) panel.Need<InputField>("ImageInputBg/InputFieldAccount").SetText(typed);
        const auto asked = server.Calls().size();
        panel.Need<PubButton>("ButtonNext").onClick();
        StepUntil([&] { return server.Calls().size() > asked; });
        return server.Calls().back().Field("acct");
    };
    EXPECT_EQ(ask(nullptr), "0886912345678");
    EXPECT_EQ(ask("912345679"), "0886912345679");
    UseEdition<InitHelperEN>();  // It shows no area code.
    EXPECT_EQ(ask(nullptr), "0886912345678");
}

TEST_F(DialogsTest, AskForTheAgreementOfTheirEdition) {
    auto asked = [](auto& panel) {
        std::string which;
        for (const char* agreement : {"CN", "TW"})
            if (panel.Owner()
                    .template Need<SceneObject>(std::string("Agreement/TermsOfService") + agreement)
                    .Active())
                which += agreement;
        return which;
    };
    auto check = [&]<class Edition>(const Edition&, const char* afterSteps, const char* inTheForm) {
        UseEdition<Edition>();
        DialogRegister::Show<RegisterPanelPhoneRegister2>("13900005678", "token", Registration{});
        EXPECT_EQ(asked(QLUIManager::GetDialog<DialogRegister>().GetPanel<RegisterPanelPhoneRegister2>()),
                  afterSteps);
        DialogRegister::Show<RegisterPanelMailRegisterTW>("", Registration{});
        EXPECT_EQ(asked(QLUIManager::GetDialog<DialogRegister>().GetPanel<RegisterPanelMailRegisterTW>()),
                  inTheForm);
    };
    check(InitHelperCN(), "CN", "CN");
    check(InitHelperTW(), "TW", "TW");
    check(InitHelperEN(), "", "TW");
    check(InitHelperCNReview(), "", "");
    check(InitHelperCNAppstoreReview(), "", "TW");
}

TEST(AreaCodes, ReadWhatSpreadsheetsWrite) {
    for (const char* line : {"台湾:+886:Taiwan", "\"台湾：+886：Taiwan\",", "台湾:+886:Taiwan:more，"}) {
        auto item = ConfigItemEntity::Read(line);
        EXPECT_EQ(item.DisplayName + item.AreaCode + item.CountryName, "台湾+886Taiwan") << line;
    }
    EXPECT_THROW(ConfigItemEntity::Read("台湾:+886"), Engine::Error);
}

TEST_F(DialogsTest, LiftTheirPanelOverTheKeyboard) {
    QLConfig::EnableAdjustWithScreenKeyboard = true;
    auto& dialog = QLUIManager::OpenDialog<DialogLogin>().Owner();
    auto& password = dialog.Need<InputField>("PanelLogin/InputFieldPassword");
    screen.Step();
    const float place = password.Frame().Corners()[0].y;
    Engine::Settings::Set("device.keyboard", 400);
    password.Focus();
    screen.Step();
    screen.Step();
    EXPECT_GE(password.Frame().Corners()[0].y, 400);
    password.EndEdit();
    screen.Step();
    EXPECT_FLOAT_EQ(password.Frame().Corners()[0].y, place);
    password.SetText("meow");
    QLUIManager::CloseDialog<DialogLogin>();
    EXPECT_EQ(password.Text(), "") << "or whoever opens it next logs in with it";
    QLConfig::EnableAdjustWithScreenKeyboard = false;
}
