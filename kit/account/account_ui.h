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

    // Around each request that the player waits for.
    Action BeginPlayingLoading = [] {}, StopPlayingLoading = [] {};
    Action CloseAll = [] {};

    // Calls back with whether the player agreed. `version` is the one to show.
    Engine::Delegate<void(Agreement, int version, Switch choice)> AskForAgreement =
        [](Agreement, int, const Switch& choice) { choice(true); };

    // The dialogs that others can open.
    Action OpenWelcomDialog = [] {}, OpenManageDialog = [] {}, OpenSwitchDialog = [] {};
    TextAction OpenBindPhoneDialog = [](const std::string&) {};     // For this mail account.
    TextAction OpenVerificationDialog = [](const std::string&) {};  // Asks for this account's password again.
    TextAction ShowBoundAccount = [](const std::string&) {
    };  // In the management dialog, if that is on the screen.

    // A short message of the kit; its key and the seconds that it stays.
    Engine::Delegate<void(std::string key, float seconds)> PopMsg = [](const std::string&, float) {};

    // Details of dialogs that aren't open yet.
    Switch ShowWelcomDialogPermissionBackGround = [](bool) {}, SetChangeAccountTipActive = [](bool) {};
    TextAction SetChangeAccountTipContent = [](const std::string&) {};
};
inline AccountUI accountUI;

// What the identity check hears of platform accounts. It fills this in.
struct IdentityNews {
    Engine::Delegate<void(std::string account)> SetQLAccount = [](const std::string&) {
    };  // One is logged in with.
    Engine::Delegate<void()> OnQuillonCallBack = [] {};  // One was bound or switched to.
};
inline IdentityNews identityNews;

}  // namespace BKPublic::DaDed
