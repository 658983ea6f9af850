/*
 * Answers the kit's questions about the running game from the scripts, the game's managers, the
 * engine and the device. What the scripts know is asked through Ask, which turns a missing answer
 * into a NullReferenceError, so callers must reckon with an exception until the scripts run.
 * GetLan looks for the script state first and so works before that. Questions this game has no
 * answer for throw NotImplementedError, but LoadSprite logs an error and returns null instead.
 */
#include "game/startup/kq_interface.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/application.h"
#include "frame/update/version_manager.h"
#include "game/net/ktx_controller.h"
#include "game/net/network_mgr.h"
#include "kit/foundation/device/unique_identifier.h"
#include "kit/foundation/files/keychain.h"
#include "kit/net/common_interaction.h"
#include "presentation/language/language_mgr.h"
#include "script/lua_client.h"

namespace DAvevorizi {

using BKPublic::XB::CommonInteraction::CommonInteraction;

namespace {

template <class R>
R Ask(const std::string& hook) {
    // An empty answer falls through to the throw below. The value is moved out of the local
    // holder, which spares a copy of strings and tables.
    if (auto answer = LuaClient::CallHook<R>(hook)) return std::move(*answer);
    throw Engine::NullReferenceError("the scripts don't answer " + hook);
}

}  // namespace

std::shared_ptr<BKPublic::XB::NetInterface> KQInterface::GetNetObj() {
    return NetworkMgr::Instance()->GetNetClient();
}

std::string KQInterface::GetGameGate() { return Ask<std::string>("GameManager.GetGate"); }
int KQInterface::GetRoleID() { return Ask<int>("ArchiveManager.GetPlayerID"); }
int KQInterface::GetAccountID() { return CommonInteraction::Instance()->GetAccountID(); }
std::string KQInterface::GetGameID() { throw Engine::NotImplementedError("this game has no GetGameID"); }
std::string KQInterface::GetKServerID() {
    throw Engine::NotImplementedError("this game has no GetKServerID");
}
bool KQInterface::IsOutTest() { return Ask<bool>("GameManager.IsOutTest"); }
bool KQInterface::IsOverseas() { return Ask<bool>("GameManager.IsOverseas"); }
std::string KQInterface::GetLanguage() { return LanguageMgr::GetPubCurrentLanguage(); }
void KQInterface::ShowPrompt(const std::string& msg) { Engine::Log::Warning(msg); }
std::string KQInterface::GetAppVersion() { return VersionManager::Instance()->AppVersion(); }
std::string KQInterface::GetScriptVersion() { return Ask<std::string>("GameManager.GetScriptVersion"); }
std::string KQInterface::GetPatchVersion() {
    // Patch version 12 is told as "0.0.12".
    return "0.0." + std::to_string(VersionManager::Instance()->PatchVersion());
}
std::string KQInterface::GetClientName() { return Engine::Application::ProductName(); }
// Of the server's table only bsid is read, as a whole number: 12.9 from the scripts gives 12.
int KQInterface::GetGSID() { return Ask<Lua::Table>("GameManager.GetServer").Get<int>("bsid"); }
std::string KQInterface::GetKTXToken() { return KTXController::GetToken(); }
std::string KQInterface::GetUID() { return BKPublic::UniqueIdentifier::UniqueIdentifier::GetDeviceUid(); }

// In mainland China the kit's texts are their own translation.
std::string KQInterface::GetLan(const std::string& key) {
    // The state must be checked before IsOverseas, which asks the scripts and would throw without
    // them. Until they run, the language table answers everywhere, in mainland China too.
    return !LuaClient::GetMainState() || IsOverseas() ? LanguageMgr::GetValue(key) : key;
}

std::string KQInterface::GetDeviceAccount() {
    // The key is the app's identifier with "account" put right behind it, without a separator.
    return BKPublic::Keychain::Keychain::LoadUserData(Engine::Application::Identifier() + "account");
}
bool KQInterface::IsLoginSuccess() { return Ask<bool>("LoginManager.IsOnlineLogin"); }
int KQInterface::GetServerTime() { return static_cast<int>(Engine::Clock::UnixSeconds()); }
bool KQInterface::IsOffline() {
    // An offline login settles the answer, so isConnected is asked only after another kind of
    // login.
    return Ask<bool>("LoginManager.IsOfflineLogin") || !Ask<bool>("LoginManager.isConnected");
}

Engine::Ref<Engine::Sprite> KQInterface::LoadSprite(const std::string& path) {
    Engine::Log::Error("改界面目前未支持" + path);
    return nullptr;
}
Engine::Ref<Engine::Asset> KQInterface::ResourceLoad(const std::string&, const std::string&) {
    throw Engine::NotImplementedError("this game has no packages for the kit");
}

}  // namespace DAvevorizi
