#include "kit/account/rules/utilities.h"

#include <algorithm>

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/account_settings.h"
#include "kit/account/rules/pattern.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/foundation/ciphers/sign.h"
#include "kit/foundation/pub_core.h"

namespace BKPublic::DaDed::Vessel {
namespace {

std::string m_sAccount;  // The text that was last taken for an account.

bool IsMail(std::string_view text) {
    constexpr std::size_t longestAddress = 254;
    static const Pattern mail(
        R"([\p{L}\p{Mn}\p{Nd}\p{Pc}.\-]+@[\p{L}\p{Mn}\p{Nd}\p{Pc}.\-]+\.[\p{L}\p{Mn}\p{Nd}\p{Pc}]+)");
    return text.size() <= longestAddress && mail.Fits(text);
}

std::string OwnMailDomain() { return '@' + accountSettings->mailDomain; }

// The part before the first "@" and the one behind it.
std::pair<std::string, std::string> SplitMail(const std::string& mail) {
    auto parts = Engine::Split(mail, "@");
    return {parts[0], parts.size() > 1 ? parts[1] : ""};
}

std::string PasswordFault(const std::string& password) {
    auto length = Engine::Utf16Length(password);
    if (length < 8 || length > 16) return "w4004";
    if (!std::ranges::all_of(password, [](char c) { return c > ' ' && c < 0x7F && c != '`'; }))
        return "w4006";
    if (password == std::string(password.size(), password[0]) ||
        std::string_view("01234567890").contains(password))
        return "w4007";
    return password == m_sAccount ? "w4008" : "";
}

}  // namespace

QuillonAccountType Utilities::FindAccountType(const std::string& account) {
    m_sAccount = account;
    if ((QLConfig::IsOverseaVersion && ValidateMobileTW(account)) || ValidateMobileCN(account))
        return QuillonAccountType::Phone;
    return IsMail(account) ? QuillonAccountType::EMail : QuillonAccountType::Invalid;
}

bool Utilities::IsDigit(std::string_view text) {
    return !text.empty() && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}
bool Utilities::ValidateMobileCN(std::string_view text) {
    static const Pattern mobile(R"(1[3-9]\d{9})");
    return mobile.Fits(text);
}
bool Utilities::ValidateMobileTW(std::string_view text) {
    static const Pattern mobile(R"(\d{5,12})");
    return mobile.Fits(text);
}

std::string Utilities::FindAreaCode(std::string_view text) {
    constexpr std::string_view digits = "0123456789";
    for (auto start = text.find_first_of(digits.substr(1)); start != text.npos;
         start = text.find_first_of(digits.substr(1), start + 1)) {
        auto code = text.substr(start, text.find_first_not_of(digits, start) - start);
        if (code.size() > 1) return std::string(code);
    }
    return "";
}

// Somewhere in it stand six characters that aren't Chinese.
bool Utilities::ValidateLoginPassword(const std::string& password) {
    auto characters = Engine::ToUtf16(password);
    auto plain = [](char16_t c) { return c < 0x4E00 || c > 0x9FA5; };
    return characters.size() >= 6 && characters.size() <= 16 &&
           std::ranges::search_n(characters, 6, true, {}, plain).size() == 6;
}

bool Utilities::ValidateNewPassword(const std::string& password) {
    std::string fault = PasswordFault(password);
    if (!fault.empty()) QLImplGS::ErrorOccur(fault);
    return fault.empty();
}

bool Utilities::IsOwnMail(std::string_view account) { return account.ends_with(OwnMailDomain()); }

bool Utilities::ValidatePhone7461Email(const std::string& account) {
    auto at = account.find('@');
    return at != account.npos && IsDigit(account.substr(0, at)) &&
           account.substr(at).starts_with(OwnMailDomain());
}

std::string Utilities::GetAccountParse7461(const std::string& account) {
    std::string number = Engine::ReplaceAll(account, OwnMailDomain(), "");
    return (QLConfig::IsOverseaVersion ? IsDigit(number) : ValidateMobileCN(number)) ? number : account;
}

std::string Utilities::EncodeQuillonAccount(const std::string& account) {
    return IsMail(account) ? EncodeEmail(account) : EncodeMobile(account);
}

std::string Utilities::EncodeQuillonAccount2(const std::string& account) {
    if (IsMail(account)) return EncodeEmail(account);
    return Engine::Utf16Length(account) < 7 ? account : PubCore::Instance()->AddMosaic("*", account, 3, 7);
}

std::string Utilities::EncodeEmail(const std::string& mail) {
    auto [name, host] = SplitMail(mail);
    auto length = Engine::Utf16Length(name);
    if (length < 5) {
        QuillonLogger.Warning(mail + " lenth is less then 5, do not hide.");
        return mail;
    }
    return Engine::Utf16Substr(name, 0, 1) + '*' + Engine::Utf16Substr(name, length - 3) + '@' + host;
}

std::string Utilities::EncodeMobile(const std::string& phone) {
    auto length = Engine::Utf16Length(phone);
    return length < 4 ? phone : "******" + Engine::Utf16Substr(phone, length - 4);
}

std::string Utilities::Hexdigest(const std::string& password) { return Engine::Md5::HexOf(password); }

std::string Utilities::EncodeQuilLonPassword(const std::string& password) {
    std::string digest = Engine::Md5::Of(password);
    for (char& byte : digest) byte = static_cast<char>((byte & 0x0F) << 4 | (byte >> 4 & 0x0F));
    return digest;
}

std::string Utilities::GetRandomStringByInput(const std::string& input, int length) {
    if (input.empty()) throw Engine::ArgumentError("Para:input can't be null or empty.");
    return Engine::RandomText(static_cast<std::size_t>(std::max(length, 0)), input);
}

void Utilities::UrlSignature(const std::string& query, TextMap& scope) {
    std::map<std::string, std::string> sorted(scope.begin(), scope.end());
    Cryptography::Web::Sign::UrlSignature(query, sorted);
    scope.Set("signmode", sorted["signmode"]);
    scope.Set("sign", sorted["sign"]);
}

void Utilities::UriSignatureNew(const std::string& query, TextMap& scope, const std::string& signKey) {
    scope.Set("signmode", "1");
    std::string text = query;
    for (const auto& [name, value] : std::map<std::string, std::string>(scope.begin(), scope.end()))
        text += name + value;
    std::vector<std::string> bytes;
    for (unsigned char byte : signKey) bytes.push_back(std::to_string(byte));
    text += Engine::Join(bytes, ",");
    std::string hidden = Cryptography::Des::Encrypt(Engine::ToLower(text), signKey);
    scope.Set("sign", Engine::Md5::HexOf(Engine::ToLower(hidden)));
}

std::string Utilities::FormatToString(const std::string& baseString, const std::string& className,
                                      const TextMap& entries) {
    std::string text = baseString + '\n' + className + ':';
    for (const auto& [name, value] : entries) text += "\n\t" + name + ": " + value;
    return text;
}

}  // namespace BKPublic::DaDed::Vessel
