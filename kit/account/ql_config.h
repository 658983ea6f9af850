#pragma once

#include <optional>
#include <string>

#include "kit/account/quillon_language.h"

namespace BKPublic::DaDed {

// The switches of the account kit. The chosen edition and the game set them; whoever needs one reads it when
// it acts.
struct QLConfig {
    static inline std::optional<QuillonLanguage> Language;
    static inline std::optional<std::string> DefaultAreaCode;  // In front of phone numbers: "86".

    // Which edition it is, and what its logins want.
    static inline bool IsOverseaVersion = false;
    static inline bool EnableQLAuth = false;  // Through the platform's own app, where it is installed.
    static inline bool EnableQLServicePermission = false;  // Only who agreed to the present clauses gets in.
    static inline bool EnableOfflineLogin = false;         // Guests play without an account.

    // What the dialogs offer.
    static inline bool EnableGuestLogin = false, EnableFacebookLogin = false, EnableAppleLogin = false,
                       EnableGoogleLogin = false;
    static inline bool EnableFindGuestAccount = false;
    static inline bool DisableSignUp = false, DisableResetPassword = false;
    static inline bool EnableAreaCodeDropdown = false;  // Area codes are chosen from a list and not typed.
    static inline bool EnableAdjustWithScreenKeyboard = false;
    static inline bool EnableCloseDialogVerification = false;
    static inline bool EnableInternalWeb = false;  // The account site's pages take the place of some dialogs.

    // The agreement: which dialog asks for it, and its pages where they aren't the usual ones.
    static inline bool UseNewTerms = false, UseWebOverseaTerms = false;
    static inline std::string ServerPermissionUrl, PrivacyUrl;

    static inline bool IsChangeAccountLogin = false;  // A new account is switched to and not logged in with.
    static inline bool IsRerazezLogin = false;        // The program around the game logs players in itself.
    static inline std::optional<std::string> GameName;

    // The object that carries all account dialogs.
    static constexpr const char* RootName = "QuillonAccount";
};

}  // namespace BKPublic::DaDed
