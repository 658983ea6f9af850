#include "kit/account/account_ui.h"
#include "kit/account/operations/game_server_requests.h"

namespace BKPublic::DaDed::Vessel {
namespace {

void SwitchTo(const C2GS::MobileAccount& account, const QuillonDelegate<ConversionResult>& handler) {
    Ask<ConversionResult>(account, [=](const ConversionResult& result) {
        if (!Converted(result)) return;
        RequireLoginHandler();
        QLDelegate::Raise(handler, result);
        QLImplGS::SwitchAccountWithMobile(result.AccessAuthentication->MobileUsername(),
                                          result.AccessAuthentication->MobilePassword());
    });
}

}  // namespace

void QLImplGS::RequestSwitchAccount(Text qlAcct, Text qlPwd, Text deviceID,
                                    Handler<ConversionResult> handler) {
    identityNews.SetQLAccount(qlAcct);
    CachedQuillonAccount = qlAcct;
    if (qlAcct == AccessAuthentication::CurrentQuillonAccount()) return ErrorOccur("w5003");
    SwitchTo(AboutAccount(ServerApi::LogIn, qlAcct, qlPwd, deviceID), handler);
}

void QLImplGS::RequestSwitchFBAccount(Text qlAcct, Text qlPwd, Text appUserId, Text nickName,
                                      Handler<ConversionResult> handler) {
    SwitchTo(AboutFacebookAccount(ServerApi::LogIn, qlAcct, qlPwd, appUserId, nickName), handler);
}

void QLImplGS::ConvertFacebookToMobile(Text fbAccount, Text fbPassword, Text userId, Text nickName,
                                       const MobileAction& convertSuccessCallback) {
    Ask<ConversionResult>(AboutFacebookAccount(ServerApi::LogIn, fbAccount, fbPassword, userId, nickName),
                          [=](const ConversionResult& result) {
                              if (!Converted(result)) return;
                              QLDelegate::Raise(convertSuccessCallback,
                                                result.AccessAuthentication->MobileUsername(),
                                                result.AccessAuthentication->MobilePassword());
                          });
}

}  // namespace BKPublic::DaDed::Vessel
