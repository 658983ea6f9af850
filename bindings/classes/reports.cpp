#include "bindings/modules.h"
#include "bindings/singletons.h"
#include "game/report/report_manager.h"
#include "kit/report/analytics/adv_send_mng.h"
#include "kit/report/analytics/big_data_base.h"
#include "kit/report/analytics/bigdata_common.h"
#include "script/lua/any_value.h"

namespace Bindings::Classes {

void reports(const Lua::Module& global) {
    BindMonoSingleton<ReportManager>({global, "DAvevorizi"}, "MonoSingleton_ReportManager");
    global.Class<ReportManager, DAvevorizi::MonoSingleton<ReportManager>>("ReportManager")
        .Method<&ReportManager::Init>("Init")
        .Method<&ReportManager::SendReportMessage>("SendReportMessage");

    using namespace BKPublic::GamePlatform;
    const Lua::Module kit(global, "BKPublic"), module(kit, "GamePlatform");
    BindKitSingleton<BigdataCommon>(kit, "Singleton_BKPublic_GamePlatform_BigdataCommon");
    BindKitSingleton<AdvSendMng>(kit, "Singleton_BKPublic_GamePlatform_AdvSendMng");
    module.Class<IBigDataBuilder>("IBigDataBuilder");
    module.Class<BigdataCommon, BKPublic::Singleton<BigdataCommon>>("BigdataCommon")
        .New()
        .Method<&BigdataCommon::Init>("Init")
        .Method<&BigdataCommon::InitParam>("InitParam")
        .Method<&BigdataCommon::SetBuilder>("SetBuilder")
        .Method<&BigdataCommon::CustomizeLog>("CustomizeLog")
        .Method<&BigdataCommon::StartGameLog>("StartGameLog")
        .Method<&BigdataCommon::UploadStartGameLogs>("UploadStartGameLogs")
        .Method<&BigdataCommon::WeekFirstLoginLog>("WeekFirstLoginLog")
        .Method<&BigdataCommon::CommonLog>("CommonLog")
        .Method<&BigdataCommon::AdvLog>("AdvLog")
        .Method<&BigdataCommon::StageLog>("StageLog")
        .Variable<&BigdataCommon::BDVersionString>("BDVersionString");
    module.Class<AdvSendMng, BKPublic::Singleton<AdvSendMng>>("AdvSendMng")
        .New()
        .Method<&AdvSendMng::StartUserLoginTimer>("StartUserLoginTimer")
        .Method<&AdvSendMng::AdvLog>("AdvLog")
        .Method<&AdvSendMng::OnAdvertisingIdentifierCb>("OnAdvertisingIdentifierCb")
        .Variable<&AdvSendMng::m_action>("m_action")
        .Variable<&AdvSendMng::m_secretKey>("m_secretKey")
        .Variable<&AdvSendMng::m_downloadChannal>("m_downloadChannal");
    module.Class<BigDataBase>("BigDataBase")
        .New()
        .Method<&BigDataBase::GetCurTime>("GetCurTime")
        .Method<&BigDataBase::GetNetType>("GetNetType")
        .Method<&BigDataBase::GetMAC>("GetMAC")
        .Method<&BigDataBase::GetIP>("GetIP")
        .Method<&BigDataBase::GetIPLocal>("GetIPLocal")
        .Method<&BigDataBase::GetAppsTimeInfo>("GetAppsTimeInfo")
        .Method<&BigDataBase::GetImei>("GetImei")
        .Method<&BigDataBase::GetAndroidID>("GetAndroidID")
        .Method<&BigDataBase::GetBuild>("GetBuild")
        .Method<&BigDataBase::GetLocale>("GetLocale")
        .Method<&BigDataBase::GetAdvertisingTrackingEnabled>("GetAdvertisingTrackingEnabled")
        .Method<&BigDataBase::GetIdentifierForVendor>("GetIdentifierForVendor")
        .Method<&BigDataBase::GetIdentifierForAdvertising>("GetIdentifierForAdvertising")
        .Method<&BigDataBase::GetSysVersion>("GetSysVersion")
        .Method<&BigDataBase::GetDeviceType>("GetDeviceType")
        .Method<&BigDataBase::GetNetTypeEnumStr>("GetNetTypeEnumStr")
        .Method<&BigDataBase::GetPlatformEnum>("GetPlatformEnum")
        .Method<&BigDataBase::GetPlatform>("GetPlatform")
        .Method<&BigDataBase::GetDiskID>("GetDiskID")
        .Variable<&BigDataBase::IsGoogleAdvIdGetted>("IsGoogleAdvIdGetted")
        .Variable<&BigDataBase::GoogleAdvId>("GoogleAdvId");
}

}  // namespace Bindings::Classes
