#pragma once

#include <gmock/gmock.h>

#include "engine/ui/scroll_rect.h"
#include "kit/account/access_authentication.h"
#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "kit/ui/loading_dialog.h"
#include "kit/ui/panel_manger.h"
#include "tests/support/account_stage.h"

// A player who walks through the dialogs. Everything comes from clicks, typing and the letters.
struct Player : AccountStage {
    explicit Player(const std::string& language)
        : AccountStage(language), mainland(language == "ChineseSimplified") {
        BKPublic::DaDed::Vessel::UI::AgreementDialog::isOpened = true;
    }
    ~Player() { EXPECT_THAT(log.Texts(Engine::LogKind::Exception), testing::IsEmpty()); }

    // Of the sample game's first screen.
    void ClickMenu(const std::string& title) {
        Engine::Ref<Engine::SceneObject> button;
        ASSERT_TRUE(StepUntil([&] {
            for (const auto& label : Engine::World::Current().FindAll<Engine::Label>())
                if (label->Text() == title) button = label->Owner();
            return button;
        })) << title;
        Engine::BringIntoView(*button);
        host->Step(0.02f);
        TestScreen::Click(*button);
        host->Step(0.02f);
    }
    void OpenLogin() {
        const std::string choice =
            mainland ? "DialogLoginChoiceCN/PanelLoginChoice/" : "DialogLoginChoiceOversea/PanelLoginChoice/";
        ClickMenu(mainland ? "登录" : "Log in");
        Click(choice + "ToggleService/Box");
        Click(choice + "ButtonLayoutGroup/ButtonAccountLogin");
    }
    // Proves a phone on the panel that asks for it.
    void Prove(const std::string& panel, const std::string& phone, const std::string& asKnown = "") {
        Type(panel + "/Phone/InputFieldPhoneNumber", phone);
        ProveKnown(panel, asKnown.empty() ? phone : asKnown);
    }
    void ProveKnown(const std::string& panel, const std::string& phone) {
        letters.erase(phone);
        Click(panel + "/Phone/ButtonGetVerificationCode");
        ASSERT_TRUE(StepUntil([&] { return letters.contains(phone) && !Part("DialogLoading"); }));
        Type(panel + "/Phone/InputFieldVerificationCode", letters[phone].substr(0, 6));
    }
    void Agree(const std::string& panel) {
        Click(panel + "/Agreement/TermsOfService" + (mainland ? "CN" : "TW") + "/Toggle/Box");
    }
    // Whoever registers on the mainland must say who he is.
    void TellName(const std::string& name = "王小猫", const std::string& number = "110101199001011237") {
        const std::string form = "VerificationParent/NameVerification (copy)/PanelLogin/";
        Type(form + "InputFeildName", name);
        Type(form + "InputFeildNumber", number);
        Click(form + "ButtonConfirm");
        Click("VerificationParent/NameVerificationComfirm (copy)/PanelRemind/ButtonComfirm");
        ASSERT_TRUE(StepUntil([] {
            using namespace BKPublic::UI;
            return !PanelManger::Instance()->GetPanel<LoadingDialog>()->IsOpened;
        }));
    }
    // A click on anything else would be lost while the servers think.
    void WaitForAnswer() {
        ASSERT_TRUE(StepUntil([] { return !Part("DialogLoading"); }));
    }
    bool PlaysWith(const std::string& account) {
        return StepUntil([&] {
            return BKPublic::DaDed::Vessel::AccessAuthentication::CurrentQuillonAccount() == account;
        });
    }

    bool mainland;
};

// Where the steps are.
inline const std::string registers = "DialogRegister/PanelRegister/",
                         resets = "DialogResetPassword/PanelResetPassword/",
                         login = "DialogLogin/PanelLogin/", reminder = "DialogRemind/PanelRemind/",
                         manages = "DialogBind/ImageBg/";
