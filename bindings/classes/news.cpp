#include "bindings/modules.h"
#include "bindings/singletons.h"
#include "game/social/announcement_manager.h"
#include "game/social/my_push_service_wrap.h"
#include "script/lua/any_value.h"
#include "script/lua/list.h"

namespace Bindings::Classes {

// Notices of the studio and notifications of the phone.
void news(const Lua::Module& global) {
    using Notice = BKPublic::Notices::Notice;
    global.Class<Notice>("Notice");
    global.Class<AnnouncementManager>("AnnouncementManager")
        .New()
        .Method<&AnnouncementManager::GetNoticeFromWeb>("GetNoticeFromWeb")
        .Method<&AnnouncementManager::GetLangugeNotice>("GetLangugeNotice")
        .Method<&AnnouncementManager::OnReceiveNormalNotice>("OnReceiveNormalNotice")
        .Method<&AnnouncementManager::OnReceiveQueueNotice>("OnReceiveQueueNotice")
        .Method<&AnnouncementManager::OnReceiveUpdateNotice>("OnReceiveUpdateNotice")
        .Method<&AnnouncementManager::OnGetUpdateNotice>("OnGetUpdateNotice");

    const Lua::Module module(global, "DAvevorizi");
    using DAvevorizi::MyPushServiceWrap;
    BindSingleton<MyPushServiceWrap>(module, "Singleton_DAvevorizi_MyPushServiceWrap");
    module.Class<MyPushServiceWrap, DAvevorizi::Singleton<MyPushServiceWrap>>("MyPushServiceWrap")
        .New()
        .Method<&MyPushServiceWrap::OnAppStart>("OnAppStart")
        .Method<&MyPushServiceWrap::SetPushState>("SetPushState")
        .Method<&MyPushServiceWrap::IsPushEnable>("IsPushEnable")
        .Method<&MyPushServiceWrap::GetAllScheduledTags>("GetAllScheduledTags")
        .Method<&MyPushServiceWrap::SetMainVesselActivityName>("SetMainVesselActivityName")
        .Method<&MyPushServiceWrap::RegisterLocalNotification>("RegisterLocalNotification")
        .Method<&MyPushServiceWrap::ClearLocalNotification>("ClearLocalNotification")
        .Method<&MyPushServiceWrap::CancelLocalNotification>("CancelLocalNotification")
        .Method<&MyPushServiceWrap::CancelAllLocalNotification>("CancelAllLocalNotification");

    using BKPublic::PushService::PushParam;
    Lua::Module(global, "BKPublic.PushService")
        .Class<PushParam>("PushParam")
        .New<void(), void(bool, bool, bool)>()
        .Variable<&PushParam::bEnableFcm>("bEnableFcm")
        .Variable<&PushParam::bEnableVivo>("bEnableVivo")
        .Variable<&PushParam::bEnableHuawei>("bEnableHuawei")
        .Variable<&PushParam::xiaomiAppId>("xiaomiAppId")
        .Variable<&PushParam::xiaomiAppKey>("xiaomiAppKey")
        .Variable<&PushParam::meizuAppId>("meizuAppId")
        .Variable<&PushParam::meizuAppKey>("meizuAppKey")
        .Variable<&PushParam::oppoAppKey>("oppoAppKey")
        .Variable<&PushParam::oppoAppSecret>("oppoAppSecret")
        .Variable<&PushParam::bEnablePushMix>("bEnablePushMix")
        .Variable<&PushParam::bEnableDebug>("bEnableDebug")
        .Variable<&PushParam::bEnableHMS>("bEnableHMS");
}

}  // namespace Bindings::Classes
