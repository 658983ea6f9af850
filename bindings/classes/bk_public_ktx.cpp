#include "bindings/modules.h"
#include "kit/net/ktx_proxy.h"
#include "script/lua/any_value.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_ktx(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.KTX");
    using namespace KTX;
    module.Class<KTXProxy, Singleton<KTXProxy>>("KTXProxy")
        .Method<&KTXProxy::Init>("Init")
        .Method<&KTXProxy::SetLogPath>("SetLogPath")
        .Method<&KTXProxy::SetAutoUpdateIniEnable>("SetAutoUpdateIniEnable")
        .Method<Lua::Pick<int(const KtxParam&, KTXManager::AccessTokenHandler)>(&KTXProxy::AccessToken),
                Lua::Pick<int(const std::string&, KTXManager::AccessTokenHandler)>(&KTXProxy::AccessToken)>("AccessToken")
        .Method<&KTXProxy::AccessDelay>("AccessDelay")
        .Method<&KTXProxy::AccessDelayCB>("AccessDelayCB")
        .Method<&KTXProxy::SetKtxInfoPath>("SetKtxInfoPath")
        .Method<&KTXProxy::SendKtxResult>("SendKtxResult")
        .Method<&KTXProxy::GameTerminate>("GameTerminate")
        .Method<&KTXProxy::GetKTXSDKVersion>("GetKTXSDKVersion")
        .Method<&KTXProxy::GetKTXDelay>("GetKTXDelay")
        .Method<&KTXProxy::SetKtxIniFilePath>("SetKtxIniFilePath")
        .Method<&KTXProxy::UpdateKtxIniFile>("UpdateKtxIniFile")
        .Method<&KTXProxy::CompleteUpdate>("CompleteUpdate")
        .Method<&KTXProxy::FailedUpdate>("FailedUpdate")
        .Method<&KTXProxy::SetSwitchDataChannelCallback>("SetSwitchDataChannelCallback")
        .New()
        .Variable<&KTXProxy::onGetKtxIpCb>("onGetKtxIpCb")
        .Variable<&KTXProxy::onKtxDelay>("onKtxDelay")
        .Variable<&KTXProxy::m_KtxDelayInfo>("m_KtxDelayInfo")
        .Variable<&KTXProxy::m_sKtxInfoPath>("m_sKtxInfoPath")
        .Variable<&KTXProxy::ktxPathMd5>("ktxPathMd5")
        .ReadOnly<&KTXProxy::KtxManager>("KtxManager");

    module.Class<KtxParam>("KtxParam")
        .New()
        .Variable<&KtxParam::proid>("proid")
        .Variable<&KtxParam::bsid>("bsid")
        .Variable<&KtxParam::port>("port")
        .Variable<&KtxParam::cid>("cid")
        .Variable<&KtxParam::client_use>("client_use")
        .Variable<&KtxParam::conf>("conf")
        .Variable<&KtxParam::conf_data>("conf_data")
        .Variable<&KtxParam::keep_params>("keep_params")
        .Variable<&KtxParam::c2s_through>("c2s_through")
        .Variable<&KtxParam::platform>("platform")
        .Variable<&KtxParam::use_https>("use_https")
        .Variable<&KtxParam::is_raw_proxy>("is_raw_proxy")
        .Variable<&KtxParam::mhttp>("mhttp")
        .Variable<&KtxParam::mclient>("mclient")
        .Variable<&KtxParam::timeout>("timeout");

    module.Class<KtxDelayParam>("KtxDelayParam")
        .New()
        .Variable<&KtxDelayParam::proid>("proid")
        .Variable<&KtxDelayParam::bsid>("bsid")
        .Variable<&KtxDelayParam::port>("port")
        .Variable<&KtxDelayParam::master_proid>("master_proid")
        .Variable<&KtxDelayParam::keep_params>("keep_params")
        .Variable<&KtxDelayParam::cid>("cid")
        .Variable<&KtxDelayParam::client_use>("client_use")
        .Variable<&KtxDelayParam::platform>("platform")
        .Variable<&KtxDelayParam::net>("net")
        .Variable<&KtxDelayParam::echo_ping_list>("echo_ping_list")
        .Variable<&KtxDelayParam::mclient>("mclient");

    module.Class<KtxDelayInfo>("KtxDelayInfo")
        .Variable<&KtxDelayInfo::Ip>("Ip")
        .Variable<&KtxDelayInfo::Port>("Port")
        .Variable<&KtxDelayInfo::UdpPort>("UdpPort")
        .Variable<&KtxDelayInfo::Delay>("Delay")
        .Variable<&KtxDelayInfo::IsReal>("IsReal");

    module.Class<KtxGetDelayParam>("KtxGetDelayParam")
        .New()
        .Variable<&KtxGetDelayParam::proid>("proid")
        .Variable<&KtxGetDelayParam::bsid>("bsid")
        .Variable<&KtxGetDelayParam::port>("port")
        .Variable<&KtxGetDelayParam::mclient>("mclient");
}

}  // namespace Bindings::Classes
