#pragma once

#include "engine/device/application.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/net/public_message.h"

// How the account operations ask the game server, and what they have in common when it answers.
namespace BKPublic::DaDed::Vessel {

GameServer::XelborServer& TheGameServer();  // Throws before the kit is set up.

// A text may be too long for its place in the request.
template <class Request>
bool CanBeSent(const Request& request) {
    PNet::PacketWriter packet;
    XB::WriteWithPath(packet, request);
    return !packet.spoiled;
}

// A result of `T` comes to `done`, also when nobody could be asked. No account has so long a name that it
// can't be sent.
template <class T, class Request>
void Ask(const Request& request, Engine::Delegate<void(const T&)> done) {
    if (!CanBeSent(request)) return QLImplGS::ErrorOccur("w2002");
    using Answer = typename Request::Answer;
    TheGameServer().Ask(request, {[done = std::move(done)](const Answer* answer) {
                            if constexpr (std::constructible_from<T, const Answer*>)
                                done(T(answer));
                            else
                                done(T(answer ? std::optional(answer->code) : std::nullopt));
                        }});
}

// True for a success. Otherwise the player hears of it, and nothing more needs to be done.
bool Succeeded(const char* operation, const QLResult& result);
bool Converted(const ConversionResult& result);

// Where a way ends in a login there must be somebody who logs in.
void RequireLoginHandler();

inline int PlatformNumber() { return Engine::Application::Platform() == Engine::Platform::IPhone ? 1 : 2; }

// A request about an account of the platform, or of Facebook.
C2GS::MobileAccount AboutAccount(ServerApi api, const std::string& account, const std::string& password,
                                 const std::string& deviceId = "");
C2GS::MobileAccount AboutFacebookAccount(ServerApi api, const std::string& account,
                                         const std::string& password, const std::string& appUser,
                                         const std::string& nick);

}  // namespace BKPublic::DaDed::Vessel
