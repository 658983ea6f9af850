#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::DaDed {

// Which text asks the player to agree to the clauses.
enum class Agreement { Mainland, MainlandNewTerms, Oversea, OverseaWeb };

// What the account kit shows to the player. The account dialogs fill this in; without them every way still
// ends.
struct AccountUI {
    using Action = Engine::Delegate<void()>;
    using Switch = Engine::Delegate<void(bool)>;
    using TextAction = Engine::Delegate<void(std::string)>;

    // With each request that the player waits for, and once when all have ended.
    Action BeginPlayingLoading = [] {}, StopPlayingLoading = [] {};
    Action CloseAll = [] {};

    // Calls back with whether the player agreed. `version` is the one to show.
    Engine::Delegate<void(Agreement, int version, Switch choice)> AskForAgreement =
        [](Agreement, int, const Switch& choice) { choice(true); };

    // The dialogs that others can open.
    Action OpenWelcomDialog = [] {}, OpenManageDialog = [] {}, OpenSwitchDialog = [] {};
    // These are about an account: its phone, or its password once more.
    TextAction OpenBindPhoneDialog = [](const std::string&) {},
               OpenVerificationDialog = [](const std::string&) {};

    // The management dialog shows it from now on, if it is on the screen.
    TextAction ShowBoundAccount = [](const std::string&) {};

    // A short message of the kit; its key and the seconds that it stays.
    Engine::Delegate<void(std::string key, float seconds)> PopMsg = [](const std::string&, float) {};

    // Details of dialogs that aren't open yet.
    Switch ShowWelcomDialogPermissionBackGround = [](bool) {}, SetChangeAccountTipActive = [](bool) {};
    TextAction SetChangeAccountTipContent = [](const std::string&) {};
};
inline AccountUI accountUI;

// Somebody registered it a moment ago, and the mainland wants to know his real name.
struct NewAccount {
    std::string name;
    bool isMailRegister = false;                            // Or by phone.
    Engine::Delegate<void()> OnQLLogin, OnRegisterSuccess;  // Run in turn once the name is accepted.

    void Accept() const {
        if (OnQLLogin) OnQLLogin();
        if (OnRegisterSuccess) OnRegisterSuccess();
    }
};

// What the identity check hears of accounts. It fills this in.
struct IdentityNews {
    // A login or a switch begins with this platform account.
    Engine::Delegate<void(std::string account)> SetQLAccount = [](const std::string&) {};
    // One was registered, and the token proves it.
    Engine::Delegate<void(std::string account, std::string token)> OnSignUpQuillon =
        [](const std::string&, const std::string&) {};
    // One leads to the account that plays now.
    Engine::Delegate<void(std::string account)> OnBindQuillon = [](const std::string&) {};
    // One was bound or switched to.
    Engine::Delegate<void()> OnQuillonCallBack = [] {};
    // The game is about to log in, whichever way the player chose.
    Engine::Delegate<void()> BeginLogin = [] {};
    Engine::Delegate<void(NewAccount account)> AskForRealName = [](const NewAccount& account) {
        account.Accept();
    };
};
inline IdentityNews identityNews;

}  // namespace BKPublic::DaDed
