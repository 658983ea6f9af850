#include "bindings/modules.h"
#include "bindings/singletons.h"
#include "kit/foundation/pub_core.h"
#include "kit/net/bk_net_zone.h"
#include "kit/net/error_tip_mgr.h"
#include "kit/net/ktx_proxy.h"
#include "kit/net/net_client_mgr.h"
#include "kit/net/net_grey_screen.h"
#include "kit/net/net_login.h"
#include "kit/net/net_xb_push_token.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/social/privacy_helper.h"
#include "kit/ui/panel_manger.h"
#include "kit/ui/tips_manager.h"
#include "kit/wordscheck/server_pbz_task_mgr.h"
#include "kit/wordscheck/shield.h"
#include "presentation/effects/grey_screen_mgr.h"
#include "script/lua/any_value.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic");
    using PrivacyBase = MonoSingleton<PrivacyHelper>;
    module.Class<PrivacyBase, Engine::Component>("MonoSingleton_PrivacyHelper")
        .Method<&PrivacyBase::Instance>("CreateInstance")
        .Method<&PrivacyBase::HasInstance>("HasInstance")
        .Method<&PrivacyBase::DestroyInstance>("DestroyInstance")
        .Method<&PrivacyBase::Instance>("GetInstance")
        .Method<&PrivacyBase::Init>("Init")
        .Method<&PrivacyBase::UnInit>("UnInit")
        .ReadOnly<&PrivacyBase::Instance>("Instance");

    module.Class<NetGreyScreen, Singleton<NetGreyScreen>>("NetGreyScreen")
        .Method<&NetGreyScreen::Init>("Init")
        .Method<&NetGreyScreen::GS2CGreyScreen>("GS2CGreyScreen")
        .New()
        .Variable<&NetGreyScreen::NetAction>("NetAction")
        .Variable<&NetGreyScreen::igreyStatus>("igreyStatus");

    module.Class<GreyScreenMgr, Singleton<GreyScreenMgr>>("GreyScreenMgr")
        .Method<&GreyScreenMgr::AddGreyShader>("AddGreyShader")
        .Method<&GreyScreenMgr::SetGreyScreen>("SetGreyScreen")
        .Method<&GreyScreenMgr::UseCacheToSetGrey>("UseCacheToSetGrey")
        .Method<&GreyScreenMgr::CreateSaveFile>("CreateSaveFile")
        .Method<&GreyScreenMgr::GetIniPath>("GetIniPath")
        .Method<&GreyScreenMgr::SaveData>("SaveData")
        .Method<&GreyScreenMgr::LoadData>("LoadData")
        .New()
        .Variable<&GreyScreenMgr::tempobj>("tempobj")
        .Variable<&GreyScreenMgr::ilimitTime>("ilimitTime")
        .Variable<&GreyScreenMgr::SceneCamera>("SceneCamera")
        .Variable<&GreyScreenMgr::IgreyStatus, &GreyScreenMgr::SetIgreyStatus>("IgreyStatus");

    module.Library("BKNetZone")
        .Method<&BKNetZone::GetCurNetZone>("GetCurNetZone")
        .Method<&BKNetZone::Update>("Update");

    module.Class<PubCore, Singleton<PubCore>>("PubCore")
        .Method<&PubCore::GetPlatform>("GetPlatform")
        .Method<&PubCore::IsAndroid>("IsAndroid")
        .Method<&PubCore::IsPC>("IsPC")
        .Method<&PubCore::IsIOS>("IsIOS")
        .Method<&PubCore::IsSwitch>("IsSwitch")
        .Method<&PubCore::GetNetType>("GetNetType")
        .Method<&PubCore::GetNetTypeEnumStr>("GetNetTypeEnumStr")
        .Method<&PubCore::GetMAC>("GetMAC")
        .Method<&PubCore::GetChanelID>("GetChanelID")
        .Method<&PubCore::GetIPLocal>("GetIPLocal")
        .Method<&PubCore::GetAppsTimeInfo>("GetAppsTimeInfo")
        .Method<&PubCore::GetImei>("GetImei")
        .Method<&PubCore::GetAndroidID>("GetAndroidID")
        .Method<&PubCore::GetBuild>("GetBuild")
        .Method<&PubCore::GetLocale>("GetLocale")
        .Method<&PubCore::GetNativeSysVersion>("GetNativeSysVersion")
        .Method<&PubCore::GetSysVersion>("GetSysVersion")
        .Method<&PubCore::GetDeviceType>("GetDeviceType")
        .Method<&PubCore::GetDiskID>("GetDiskID")
        .Method<&PubCore::ReadData>("ReadData")
        .Method<&PubCore::QuitGame>("QuitGame")
        .Method<&PubCore::ScanToken>("ScanToken")
        .Method<&PubCore::GetSystemLanguage>("GetSystemLanguage")
        .Method<&PubCore::SB2DB>("SB2DB")
        .Method<&PubCore::DB2SB>("DB2SB")
        .Method<&PubCore::GetEngineVersion>("GetEngineVersion")
        .Method<&PubCore::Base64EncodeString>("Base64EncodeString")
        .Method<&PubCore::Base64DecodeString>("Base64DecodeString")
        .Method<&PubCore::AddMosaic>("AddMosaic")
        .Method<[](PubCore& core, const Lua::Box& object) { return core.GetMemory(object.object); }>("GetMemory")
        .Method<&PubCore::Process>("Process")
        .Method<&PubCore::ReverseProcess>("ReverseProcess")
        .Method<&PubCore::GetActiveScenePath>("GetActiveScenePath")
        .Method<&PubCore::MD5>("MD5")
        .Method<&PubCore::GetBatteryLevel>("GetBatteryLevel")
        .Method<&PubCore::GetBatteryStatus>("GetBatteryStatus")
        .Method<&PubCore::GetVoiceValue>("GetVoiceValue")
        .Method<&PubCore::GetScreenBrightess>("GetScreenBrightess")
        .Method<&PubCore::GetBundleIdentifier>("GetBundleIdentifier")
        .Method<&PubCore::GetAppWorkPath>("GetAppWorkPath")
        .Method<&PubCore::GetExecutablePath>("GetExecutablePath")
        .Method<&PubCore::GetIDFA>("GetIDFA")
        .Method<&PubCore::GetWindowsVersion>("GetWindowsVersion")
        .Method<&PubCore::SetInt>("SetInt")
        .Method<&PubCore::SetFloat>("SetFloat")
        .Method<&PubCore::SetString>("SetString")
        .Method<&PubCore::SetBool>("SetBool")
        .Method<&PubCore::GetInt>("GetInt")
        .Method<&PubCore::GetFloat>("GetFloat")
        .Method<&PubCore::GetString>("GetString")
        .Method<&PubCore::GetBool>("GetBool")
        .Method<&PubCore::GameSave>("GameSave")
        .Method<&PubCore::HasKey>("HasKey")
        .Method<&PubCore::DeleteKey>("DeleteKey")
        .Method<&PubCore::DeleteAllKeys>("DeleteAllKeys")
        .Method<[](PubCore& core, const std::string& bytes) { return ToBytes(core.CompressBytes(bytes)); }>(
            "CompressBytes")
        .Method<[](PubCore& core, const std::string& bytes, int bufferSize) {
            return ToBytes(core.DeCompressString(bytes, bufferSize));
        }>("DeCompressString")
        .Method<&PubCore::IsEmptyFile>("IsEmptyFile")
        .Method<&PubCore::GetCPUInfo>("GetCPUInfo")
        .Method<&PubCore::GetCPUName>("GetCPUName")
        .Method<&PubCore::GetCPUTemperature>("GetCPUTemperature")
        .Method<&PubCore::GetAppUsedMemory>("GetAppUsedMemory")
        .Method<&PubCore::GetRefreshRate>("GetRefreshRate")
        .Method<&PubCore::GetSupportedModes>("GetSupportedModes")
        .Method<&PubCore::SetRefreshRate>("SetRefreshRate")
        .Method<&PubCore::NewGetInstallerChannel>("NewGetInstallerChannel")
        .Method<&PubCore::GetConnectedBluetoothName>("GetConnectedBluetoothName")
        .New()
        .Variable<&PubCore::canGetPrivateInformation>("canGetPrivateInformation");

    BindKitSingleton<NetGreyScreen>(module, "Singleton_BKPublic_NetGreyScreen");
    BindKitSingleton<GreyScreenMgr>(module, "Singleton_BKPublic_GreyScreenMgr");
    BindKitSingleton<XB::Login::NetLogin>(module, "Singleton_BKPublic_XB_Login_NetLogin");
    BindKitSingleton<KTX::KTXProxy>(module, "Singleton_BKPublic_KTX_KTXProxy");
    BindKitSingleton<UI::PanelManger>(module, "Singleton_BKPublic_UI_PanelManger");
    BindKitSingleton<XBPublicProtocol>(module, "Singleton_XBPublicProtocol");
    BindKitSingleton<XB::XBInterfaceMgr>(module, "Singleton_BKPublic_XB_XBInterfaceMgr");
    BindKitSingleton<PubCore>(module, "Singleton_BKPublic_PubCore");
    BindKitSingleton<XB::PushService::NetXBPushToken>(module, "Singleton_BKPublic_XB_PushService_NetXBPushToken");
    BindKitSingleton<WordsCheck::CServerPbzTaskMgr>(module, "Singleton_BKPublic_WordsCheck_CServerPbzTaskMgr");
    BindKitSingleton<WordsCheck::Shield>(module, "Singleton_BKPublic_WordsCheck_Shield");
    BindKitSingleton<UI::TipsManager>(module, "Singleton_BKPublic_UI_TipsManager");
    BindKitSingleton<Login::ErrorTipMgr>(module, "Singleton_BKPublic_Login_ErrorTipMgr");
}

}  // namespace Bindings::Classes
