#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "kit/account/account_records.h"
#include "kit/foundation/text_map.h"

namespace BKPublic::DaDed {

// Looks for the guest roles of this device and hands them to the callback, at once or later.
using FindGuestAccountAsyncDelegate =
    Engine::Delegate<void(Engine::Delegate<void(std::vector<GuestAccountData>)> findGuestCallback),
                     struct FindGuestAccountAsyncDelegateName>;

// Where the game, the scripts and other kit modules hear of accounts. An empty slot drops its news, except
// for the few that are asked for an answer.
struct QLDelegate {
    using Action = Engine::Delegate<void()>;
    using TextAction = Engine::Delegate<void(std::string)>;
    using MobileAction = Engine::Delegate<void(std::string mobileUser, std::string mobilePassword)>;
    using Question = Engine::Delegate<bool()>;

    // Every login and every switch ends in one of these, with the mobile account that the game then takes to
    // its server.
    static inline MobileAction LoginWithMobileAccountHandler, SwitchMobileAccountHandler;
    static inline Action OnLoginMobileAccount;  // After the game's login began.
    static inline Action LoginOfflineHandler;   // A guest without an account, or without a network.

    static inline Question SavedLocalMobileAccountHandler;     // Did anybody play on this device before?
    static inline Question GotExternalWritePermissionAndroid;  // May the shared storage be written?

    // What became of platform accounts. A registration tells its kind, 0 by phone and 1 by mail, and a token.
    static inline Action OnRegistered, OnBindQuillonAccount;
    static inline TextAction OnBindQuillon;
    static inline Engine::Delegate<void(int kind, std::string account, std::string token)> OnSignUpQuillon;

    // Each new login, as "qlUser" and "mobileUser".
    static inline Engine::Delegate<void(TextMap)> OnQLAccountCB;

    // The server told which accounts lead to the present one, as a JSON object; and the one of Facebook, if
    // there is one.
    static inline TextAction OnGameServerPushAccountBindInfo;
    static inline Engine::Delegate<void(std::optional<std::string>)> SetBindFacebookAccount;

    // The server wants this account's password once more.
    static inline TextAction RecheckQuillonPasswordHandler;

    // The dialogs open and close.
    static inline Action OnOpenDialogBind, OnCloseDialogBind, OnOpenDialogVerification,
        OnCloseDialogVerification;

    // The dialogs' buttons for accounts of others.
    static inline Action OnLoginGameServerWithFBAccount, OnLoginGameServerWithGoogleAccount;
    static inline Engine::Delegate<void(bool change)> OnLoginGameServerWithAppleAccount;

    // Guests find their roles again.
    static inline FindGuestAccountAsyncDelegate FindGuestAccountHandler;
    static inline Engine::Delegate<void(GuestAccountData)> OnSelectGuestAccountDataHandler;

    // For a program around the game that logs players in itself (QLConfig::IsRerazezLogin).
    static inline MobileAction OnRERazezMobileCB;
    static inline TextAction OpenRERazezDialogHandle;
    static inline Engine::Delegate<void(int operation, int firm, std::string data)> OnRERazezChannelAccount;

    // Tells the slot's handlers, where there are any.
    static void Raise(const auto& slot, const auto&... news) {
        if (slot) slot(news...);
    }
};

}  // namespace BKPublic::DaDed
