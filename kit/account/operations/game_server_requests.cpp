#include "kit/account/operations/game_server_requests.h"

#include "engine/base/text.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel {
namespace {

constexpr int facebook = 4;
constexpr std::size_t longestNick = 255;

void LogResult(const char* operation, const QLResult& result) {
    QuillonLogger.Info("{0} Result Received: {1}", operation, result.ToString());
}

}  // namespace

GameServer::XelborServer& TheGameServer() {
    if (auto& server = GameServer::GameServerFactory::GameServer) return *server;
    throw Engine::NullReferenceError("Did you call QLAccountSystem.SetGameServer() first?");
}

bool Succeeded(const char* operation, const QLResult& result) {
    LogResult(operation, result);
    if (result.Error == "0") return true;
    QLImplGS::ErrorOccur(result.Error ? 'd' + *result.Error : "g1001");
    return false;
}

bool Converted(const ConversionResult& result) {
    if (result.Error == "216") {  // It is being cancelled.
        LogResult("Conversion", result);
        QLImplGS::ShowCheckDlg();
        return false;
    }
    if (!Succeeded("Conversion", result)) return false;
    if (!result.AccessAuthentication) QLImplGS::ErrorOccur("d23");
    return result.AccessAuthentication != nullptr;
}

void RequireLoginHandler() {
    if (!QLDelegate::LoginWithMobileAccountHandler)
        throw Engine::Error("Login delegate can not be null！ Did you set login delegate?");
}

C2GS::MobileAccount AboutAccount(ServerApi api, const std::string& account, const std::string& password,
                                 const std::string& deviceId) {
    return {.api = api,
            .account = account,
            .password = Utilities::EncodeQuilLonPassword(password),
            .platform = PlatformNumber(),
            .deviceId = deviceId};
}

C2GS::MobileAccount AboutFacebookAccount(ServerApi api, const std::string& account,
                                         const std::string& password, const std::string& appUser,
                                         const std::string& nick) {
    auto request = AboutAccount(api, account, password);
    request.bindType = facebook;
    request.appUser = appUser;
    request.nick = Engine::CutBytes(nick, longestNick);
    return request;
}

}  // namespace BKPublic::DaDed::Vessel
