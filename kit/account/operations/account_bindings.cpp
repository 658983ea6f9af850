#include "engine/base/json.h"
#include "kit/account/account_ui.h"
#include "kit/account/operations/game_server_requests.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel {
namespace {

void TellBound(const std::string& account) {
    QLDelegate::Raise(QLDelegate::OnBindQuillonAccount);
    QLDelegate::Raise(QLDelegate::OnBindQuillon, account);
    identityNews.OnBindQuillon(account);
    identityNews.OnQuillonCallBack();
}

// The line may have broken after an earlier press, which the server carried out. Since then it has told of
// the account, and what it refuses now is done.
bool Bound(const char* operation, const QLResult& result, const std::string& account) {
    const bool boundAlready =
        result.Error && !account.empty() && AccessAuthentication::CurrentQuillonAccount() == account;
    return boundAlready || Succeeded(operation, result);
}

}  // namespace

void QLImplGS::BindQuilLonToCurMoible(Text qlUser, Text password, Text deviceID,
                                      Handler<BindResult> handler) {
    Ask<BindResult>(AboutAccount(ServerApi::Bind, qlUser, password, deviceID), [=](const BindResult& result) {
        if (!Bound("BindQuilLon", result, qlUser)) return;
        AccessAuthentication::SetQlUser(qlUser);
        TellBound(qlUser);
        // The server's own list comes later.
        using Engine::Json;
        std::string bindings =
            Json(Json::Object{{"bkt", Json::Object{{"bindType", "bkt"}, {"bindAcct", qlUser}}}}).Write();
        QuillonLogger.Info("jsonData: " + bindings);
        QLDelegate::Raise(QLDelegate::OnGameServerPushAccountBindInfo, bindings);
        QLDelegate::Raise(handler, result);
    });
}

void QLImplGS::BindFacebookToCurMoible(Text fbAccount, Text fbPassword, Text appUserId, Text nickName,
                                       const Action& bindSuccessCB) {
    Ask<BindResult>(AboutFacebookAccount(ServerApi::Bind, fbAccount, fbPassword, appUserId, nickName),
                    [=](const BindResult& result) {
                        if (!Succeeded("BindFacebook", result)) return;
                        QLDelegate::Raise(QLDelegate::SetBindFacebookAccount, fbAccount);
                        QLDelegate::Raise(bindSuccessCB);
                    });
}

void QLImplGS::SignUpAndBindMail(Text qlAcctEmail, Text qlPwd, Text deviceID, Handler<QLResult> handler) {
    Ask<QLResult>(AboutAccount(ServerApi::RegAndBind, qlAcctEmail, qlPwd, deviceID),
                  [=](const QLResult& result) {
                      if (!Bound("SignUpAndBindMail", result, qlAcctEmail)) return;
                      AccessAuthentication::SetQlUser(qlAcctEmail);
                      QLDelegate::Raise(QLDelegate::OnRegistered);
                      TellBound(qlAcctEmail);
                      QLDelegate::Raise(handler, result);
                  });
}

void QLImplGS::SignUpAndBindMailWithPhone(Text qlAcctEmail, Text qlPwd, Text phone, Text smsCode,
                                          Text areaCode, Text countryCode, Handler<QLResult> handler) {
    const C2GS::SignUpMail request{.mail = qlAcctEmail,
                                   .password = Utilities::EncodeQuilLonPassword(qlPwd),
                                   .platform = PlatformNumber(),
                                   .phone = phone,
                                   .smsCode = smsCode,
                                   .areaCode = areaCode,
                                   .country = countryCode};
    Ask<QLResult>(request, [=](const QLResult& result) {
        if (!Bound("SignUpAndBindMailWithPhone", result, qlAcctEmail)) return;
        QLDelegate::Raise(QLDelegate::OnRegistered);
        QLDelegate::Raise(handler, result);
    });
}

}  // namespace BKPublic::DaDed::Vessel
