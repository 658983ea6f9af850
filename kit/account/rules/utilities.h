#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "kit/foundation/text_map.h"

namespace BKPublic::DaDed::Vessel {

enum class QuillonAccountType { Invalid, Phone, EMail };

// What the whole account kit knows of accounts and passwords, and the account site's pages.
class Utilities {
public:
    // Which kind of account a text is. The next new password must differ from it.
    static QuillonAccountType FindAccountType(const std::string& account);
    static bool IsDigit(std::string_view text);  // Nothing but 0 to 9, and something.
    static bool ValidateMobileCN(std::string_view text);
    static bool ValidateMobileTW(std::string_view text);
    static std::string FindAreaCode(std::string_view text);  // "+886" is 886; empty without one.

    static bool ValidateLoginPassword(const std::string& password);
    static bool ValidateNewPassword(const std::string& password);  // Tells the player what is wrong.

    // The platform has a mail service of its own, where a phone's mailbox is its number.
    static bool ValidatePhone7461Email(const std::string& account);
    static std::string GetAccountParse7461(
        const std::string& account);  // The number, or the account as it is.
    static bool IsOwnMail(std::string_view account);

    // For the screen, with stars in the middle. The second one shows more of a phone number.
    static std::string EncodeQuillonAccount(const std::string& account);
    static std::string EncodeQuillonAccount2(const std::string& account);
    static std::string EncodeEmail(const std::string& mail);
    static std::string EncodeMobile(const std::string& phone);

    // How passwords travel: to the account centre as 32 digits, to the game server as 16 bytes.
    static std::string Hexdigest(const std::string& password);
    static std::string EncodeQuilLonPassword(const std::string& password);
    static std::string GetRandomStringByInput(const std::string& input, int length);  // For secrets.

    // Sign a request to the account centre: with the salt, or with the game's own key of 8 bytes.
    static void UrlSignature(const std::string& query, TextMap& scope);
    static void UriSignatureNew(const std::string& query, TextMap& scope, const std::string& signKey);

    // Pages of the account site.
    static std::string FIND_PASSWORD_URL(), ACCOUNT_REGISTER_URL(), BIND_PHONE_URL(), CancellationUrl();
    static std::optional<std::string> GetServerTermsUrl(), GetPrivacyUrl();
    static std::optional<std::string> GetMailLoginUrl(
        const std::string& mail);          // Where its mails can be read.
    static void OpenServerPermissionCN();  // These two in the browser.
    static void OpenPrivacyCN();

    // A record for the log: the class, then a line for each entry.
    static std::string FormatToString(const std::string& baseString, const std::string& className,
                                      const TextMap& entries);

    static int GetIOSMajorVersion() { return 999; }  // Every system here can sign in with Apple.
};

}  // namespace BKPublic::DaDed::Vessel
