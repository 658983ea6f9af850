#include <algorithm>
#include <map>

#include "engine/base/settings.h"
#include "engine/scene/world.h"
#include "kit/account/device/service_permission.h"
#include "kit/account/operations/game_server_requests.h"
#include "kit/account/ql_config.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/servers/account_centre.h"
#include "kit/foundation/device/unique_identifier.h"

namespace BKPublic::DaDed::Vessel {
namespace {

// An answer that says nothing counts as none.
void Tell(const QuillonDelegate<QLResult>& handler, const QLResult& result) {
    if (!result.Answered()) return QLImplGS::ErrorOccur("n1001");
    QLDelegate::Raise(handler, result);
}

void AskCentre(AccountCentreRequest request, const QuillonDelegate<QLResult>& handler) {
    AccountCentre::Ask(std::move(request),
                       [=](const CentreAnswer& answer) { Tell(handler, QLResult(answer.text)); });
}

const QLResult& Done() {
    static const QLResult done(R"({"code": 0})");
    return done;
}

// `doneAlready` are the codes by which the centre refuses a change that was made before.
void AskForChange(AccountCentreRequest request, const std::vector<int>& doneAlready,
                  const QuillonDelegate<QLResult>& handler) {
    request.effect = Effect::Change;
    AccountCentre::Ask(std::move(request), [=](const CentreAnswer& answer) {
        const QLResult result(answer.text);
        const bool isDone = answer.mayBeDone && std::ranges::count(doneAlready, result.Code()) > 0;
        Tell(handler, isDone ? Done() : result);
    });
}

// A registration by mail uses up the code of a phone or a picture, so the centre refuses a second one for its
// code. The account tells whether the first one succeeded: then it waits for its letter.
void AskForMailAccount(AccountCentreRequest request, const QuillonDelegate<QLResult>& handler) {
    request.effect = Effect::Change;
    const std::string mail = *request.parameters.Find("acct");
    AccountCentre::Ask(std::move(request), [=](const CentreAnswer& answer) {
        const QLResult result(answer.text);
        if (result.Code() == 0 || !answer.mayBeDone) return Tell(handler, result);
        QLImplGS::CheckAccountState(mail, [=](const QLResult& state) {
            Tell(handler, state.Code() == 0 && !state.IsActive() ? Done() : result);
        });
    });
}

double Now() { return Engine::World::Current().time.unscaledSinceStart; }

// The letters that may be on their way, though no answer said so, and since when.
struct DoubtfulLetters : Singleton<DoubtfulLetters> {
    std::map<std::string, double> since;
};

// A second letter makes worthless what the first one holds. So nobody gets one while the first may still
// come.
void AskForLetter(AccountCentreRequest request, const QuillonDelegate<QLResult>& handler) {
    constexpr double secondsToCome = 60;
    request.effect = Effect::Message;
    const std::string letter = request.path + *request.parameters.Find("acct");
    const auto& doubtful = DoubtfulLetters::Instance()->since;
    if (auto sent = doubtful.find(letter); sent != doubtful.end() && Now() - sent->second < secondsToCome)
        return QLImplGS::ErrorOccur("n1002");
    AccountCentre::Ask(std::move(request), [=](const CentreAnswer& answer) {
        const QLResult result(answer.text);
        if (result.Answered() || !answer.mayBeDone) return Tell(handler, result);
        DoubtfulLetters::Instance()->since[letter] = Now();
        QLImplGS::ErrorOccur("n1002");
    });
}

// Where the game has a key of its own, it asks under another path and signs with that.
AccountCentreRequest GameRequest(const std::string& path, TextMap parameters) {
    const auto& key = QLImplGS::SignKey;
    return {.path = key ? "/game" + path : path, .parameters = std::move(parameters), .signKey = key};
}

void Register(TextMap parameters, const std::optional<QuillonLanguage>& language,
              const QuillonDelegate<QLResult>& handler) {
    if (language) parameters.Set("language", language->LanguageCode);
    const bool isMail = parameters.Find("acct")->contains('@');
    auto request = GameRequest("/urs/reg_acct", std::move(parameters));
    auto registered = [=](const QLResult& result) {
        QLDelegate::Raise(handler, result);
        if (result.Code() == 0) QLDelegate::Raise(QLDelegate::OnRegistered);
    };
    if (isMail)
        AskForMailAccount(std::move(request), registered);
    else
        AskForChange(std::move(request), {10303, 10371}, registered);
}

enum class CodeBy { Message = 1, Voice = 3 };

void RequestCode(CodeBy way, const std::string& phone, std::optional<SMSCode_UseScene> scene,
                 const std::optional<QuillonLanguage>& language, const QuillonDelegate<QLResult>& handler) {
    auto number = [](auto value) { return std::to_string(static_cast<int>(value)); };
    AskCentre({.path = "/common/send_smscode",
               .parameters = {{"phone", phone},
                              {"type", number(way)},
                              {"scene", scene ? number(*scene) : ""},
                              {"tpl_id", language ? number(language->LanguageValue) : ""}},
               .required = {"phone"},
               .effect = Effect::Message},
              handler);
}

std::string CodeOf(const std::optional<QuillonLanguage>& language) {
    return language ? language->LanguageCode : "";
}

void PlayOffline(const char* otherwise) {
    if (QLDelegate::LoginOfflineHandler)
        QLDelegate::LoginOfflineHandler();
    else if (otherwise)
        QLImplGS::ErrorOccur(otherwise);
}

// The identifier that the account centre gave is the guest's name; the password is ours to choose.
void LogInAsGuest(const CentreAnswer& answer) {
    auto uid = answer.text.empty() ? std::nullopt : UniqueIdentifier::UniqueIdentifier::Read(answer.text);
    if (!uid) return PlayOffline("n1001");
    const std::string account = *uid + "@mobile";
    const std::string password = Utilities::GetRandomStringByInput("abcdef1234567890", 16);
    if (!QLConfig::EnableQLServicePermission)
        return QLDelegate::Raise(QLDelegate::LoginWithMobileAccountHandler, account, password);
    TheGameServer().RequestClauseVersion([=](bool, int version) {
        QLDelegate::Raise(QLDelegate::LoginWithMobileAccountHandler, account, password);
        ServicePermission::SaveClauseVersionWithMobileUser(account, version);
    });
}

}  // namespace

void QLImplGS::ApplyNewIdentifier() {
    if (QLConfig::EnableOfflineLogin) return PlayOffline(nullptr);
    AccountCentre::Ask({.path = "/mpf/ios_getidentifier"}, &LogInAsGuest);
}

void QLImplGS::SignUpByMail(Text account, Text password, Text mailKey, Text mailCode, Text phone,
                            Text areaCode, Text countryCode, Text deviceID, Language language,
                            Handler<QLResult> handler) {
    Register({{"acct", account},
              {"pass", Utilities::Hexdigest(password)},
              {"vkey", mailKey},
              {"phone", phone},
              {"areacode", areaCode},
              {"country", countryCode},
              {"deviceid", deviceID},
              {SignKey ? "smscode" : "vcode", mailCode}},
             language, handler);
}

void QLImplGS::SignUp(const NewAccount& wish, Language language, Handler<QLResult> handler) {
    TextMap parameters{{"acct", wish.account}, {"pass", Utilities::Hexdigest(wish.password)}};
    const TextMap proof =
        wish.smsToken
            ? TextMap{{"phone", wish.account}, {"deviceid", wish.deviceID}, {"token", *wish.smsToken}}
            : TextMap{{"vkey", wish.mailcodekey},
                      {"vcode", wish.mailcode},
                      {"phone", wish.phone},
                      {"areacode", wish.areaCode},
                      {"deviceid", wish.deviceID}};
    for (const auto& [name, value] : proof) parameters.Set(name, value);
    Register(std::move(parameters), language, handler);
}

void QLImplGS::RequestSMSCode(Text phone, std::optional<SMSCode_UseScene> useScene, Language language,
                              Handler<QLResult> handler) {
    RequestCode(CodeBy::Message, phone, useScene, language, handler);
}
void QLImplGS::RequestVoiceCode(Text phone, std::optional<SMSCode_UseScene> useScene, Language language,
                                Handler<QLResult> handler) {
    RequestCode(CodeBy::Voice, phone, useScene, language, handler);
}
void QLImplGS::RequestImgCode(Handler<QLResult> handler) { AskCentre({.path = "/urs/get_imgcode"}, handler); }

void QLImplGS::RequestResettingMethod(Text acct, Text vKey, Text vCode, Handler<QLResult> handler) {
    TextMap parameters{{"acct", acct}};
    if (!vKey.empty() && !vCode.empty()) {
        parameters.Set("vkey", vKey);
        parameters.Set("vcode", vCode);
    }
    auto request = GameRequest("/urs/get_pass_method", std::move(parameters));
    request.required = {"acct"};
    AskForChange(std::move(request), {}, handler);  // It uses up the code of the picture.
}

void QLImplGS::ResendActiveMail(Text acct, Language language, Handler<QLResult> handler) {
    AskForLetter(
        {.path = "/urs/resend_active_mail", .parameters = {{"acct", acct}, {"lang", CodeOf(language)}}},
        handler);
}

void QLImplGS::RequestModifyPasswordByMobile(Text acct, Text phone, Text pwd, Text smsCode, Text smsKey,
                                             Text smsToken, Handler<QLResult> handler) {
    AskForChange({.path = "/urs/modify_password_by_mobile",
                  .parameters = {{"acct", acct},
                                 {"phone", phone},
                                 {"pass", Utilities::Hexdigest(pwd)},
                                 {"smscode", smsCode},
                                 {"smskey", smsKey},
                                 {"token", smsToken}},
                  .required = {"acct", "phone", "pass", "smscode"}},
                 {10327}, handler);
}

void QLImplGS::BindEmailAccountToMobile(Text acct, Text phone, Text smsKey, Text smsCode, Text areaCode,
                                        Handler<QLResult> handler) {
    AskForChange({.path = "/urs/set_bind_phone",
                  .parameters = {{"acct", acct},
                                 {"phone", phone},
                                 {"smskey", smsKey},
                                 {"smscode", smsCode},
                                 {"phonecode", areaCode}},
                  .required = {"acct", "phone", "smskey", "smscode"}},
                 {10361}, handler);
}

void QLImplGS::CheckAccountState(Text acct, Handler<QLResult> handler) {
    auto request = GameRequest("/urs/isexist_acct", {{"acct", acct}, {"checkactive", "1"}});
    request.required = {"acct"};
    AskCentre(std::move(request), handler);
}

void QLImplGS::ResetQuilLonPasswordWithMail(Text acct, Language language, Handler<QLResult> handler) {
    AskForLetter({.path = "/urs/get_pwd_by_mail",
                  .parameters = {{"acct", acct}, {"lang", CodeOf(language)}},
                  .required = {"acct"}},
                 handler);
}

void QLImplGS::CheckSms(Text smsKey, Text smsCode, Handler<QLResult> handler) {
    AskForChange({.path = "/common/checksms",
                  .parameters = {{"smskey", smsKey}, {"smscode", smsCode}},
                  .required = {"smskey", "smscode"}},
                 {}, handler);
}

}  // namespace BKPublic::DaDed::Vessel
