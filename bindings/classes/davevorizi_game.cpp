#include "bindings/singletons.h"
#include "game/account/ql_api.h"
#include "game/net/network_mgr.h"
#include "game/purchase/iap_mgr.h"
#include "game/social/connect_url.h"
#include "game/startup/kq_interface.h"
#include "game/words/shield_manager.h"

namespace Bindings::Classes {

using namespace DAvevorizi;
using Lua::Pick;
using Text = const std::string&;
using Kind = ShieldManager::Kind;
using Lines = const ShieldManager::Lines&;

void davevorizi_game(const Lua::Module& global) {
    const Lua::Module module(global, "DAvevorizi");
    module.Library("ConnectURL")
        .Method<Pick<void(Text)>(&ConnectURL::OpenWeb), Pick<void(Text, bool)>(&ConnectURL::OpenWeb)>("OpenWeb")
        .Method<&ConnectURL::OpenPrivacyGameBoad>("OpenPrivacyGameBoad");

    module.Enum<EPayChannel>("EPayChannel");

    module.Library("IAPMgr")
        .Method<&IAPMgr::Init>("Init")
        .Method<&IAPMgr::GetDefaultChannel>("GetDefaultChannel")
        .Method<&IAPMgr::GetPayChannelValue>("GetPayChannelValue")
        .Method<&IAPMgr::IsSandBoxMode>("IsSandBoxMode")
        .Method<&IAPMgr::SDKInitProducts>("SDKInitProducts")
        .Method<&IAPMgr::SetNetObj>("SetNetObj")
        .Method<&IAPMgr::Purchase>("Purchase")
        .Method<&IAPMgr::PurchaseByStringData>("PurchaseByStringData")
        .Method<&IAPMgr::ResetPay>("ResetPay");

    module.Library("ShieldManager")
        .Method<&ShieldManager::GetVersion>("GetVersion")
        .Method<&ShieldManager::UpdateFileInfo>("UpdateFileInfo")
        .Method<&ShieldManager::AddRefresh>("AddRefresh")
        .Method<&ShieldManager::RemoveRefresh>("RemoveRefresh")
        .Method<Pick<void(Kind, Text)>(&ShieldManager::AddTmp), Pick<void(Kind, Lines)>(&ShieldManager::AddTmp)>("AddTmp")
        .Method<Pick<void(Kind, Text)>(&ShieldManager::RemoveTmp), Pick<void(Kind, Lines)>(&ShieldManager::RemoveTmp)>("RemoveTmp")
        .Method<&ShieldManager::ClearTmp>("ClearTmp");

    module.Class<NetworkMgr, MonoSingleton<NetworkMgr>>("NetworkMgr")
        .Method<&NetworkMgr::Init>("Init")
        .Method<&NetworkMgr::DestroyNetClient>("DestroyNetClient")
        .Method<&NetworkMgr::GetNetClient>("GetNetClient")
        .Method<&NetworkMgr::GetNetClientInstance>("GetNetClientInstance")
        .Variable<&NetworkMgr::onServerCallback>("onServerCallback")
        .Variable<&NetworkMgr::onDisconnectCallback>("onDisconnectCallback")
        .Variable<&NetworkMgr::onConnectFailCallback>("onConnectFailCallback");

    BindMonoSingleton<NetworkMgr>(module, "MonoSingleton_DAvevorizi_NetworkMgr");
    BindSingleton<KQInterface>(module, "Singleton_KQInterface");

    module.Class<QLAPI>("QLAPI")
        .New()
        .Method<&QLAPI::ChanageLanguage>("ChanageLanguage");
}

}  // namespace Bindings::Classes
