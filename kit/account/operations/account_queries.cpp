#include "kit/account/operations/game_server_requests.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/account_settings.h"

namespace BKPublic::DaDed::Vessel {
namespace {

// Hands a success on.
template <class Result>
auto Pass(const char* operation, const QuillonDelegate<Result>& handler) {
    return [=](const Result& result) {
        if (Succeeded(operation, result)) QLDelegate::Raise(handler, result);
    };
}

}  // namespace

void QLImplGS::CheckAccountBindState(Text checkAccount, int checkBindType,
                                     const Engine::Delegate<void(bool)>& bindResult) {
    auto request = AboutAccount(ServerApi::CheckBindInfo, checkAccount, accountSettings->facebookPassword);
    request.bindType = checkBindType;
    Ask<QLResult>(request, [=](const QLResult& result) {
        if (result.Error == "131")
            bindResult(false);
        else if (Succeeded("CheckAccountBindState", result))
            bindResult(true);
    });
}

void QLImplGS::RecheckQuillonPassword(Text quillonAcct, Text quillonPwd, Handler<QLResult> handler) {
    Ask<QLResult>(AboutAccount(ServerApi::Verify, quillonAcct, quillonPwd),
                  Pass("RecheckQuillonPassword", handler));
}

void QLImplGS::RequestMailInfo(Text qlAcctMail, Handler<GetMailInfoResult> handler) {
    Ask<GetMailInfoResult>(C2GS::RequestMailInfo{qlAcctMail}, Pass("RequestMailInfo", handler));
}

void QLImplGS::QueryRoleInfo(int serverId, int bindType, const std::vector<std::string>& openIdList,
                             const std::vector<std::string>& appUserIdList,
                             Handler<QueryRoleInfoResult> handler) {
    int area = serverId / (serverId < 10'001 ? 100 : 1000);
    QuillonLogger.Info("areaId: {0}", area);
    Ask<QueryRoleInfoResult>(
        C2GS::QueryRoles{
            .area = area, .bindType = bindType, .openIds = openIdList, .appUsers = appUserIdList},
        Pass("QueryRoleInfo", handler));
}

}  // namespace BKPublic::DaDed::Vessel
