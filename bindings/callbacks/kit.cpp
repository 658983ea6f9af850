#include "bindings/callbacks/rows.h"
#include "frame/platform/ip_locator.h"
#include "kit/foundation/device/permission.h"
#include "kit/foundation/device/unique_identifier.h"
#include "kit/foundation/time/task_manager.h"
#include "kit/foundation/web/http_client.h"
#include "kit/net/bk_net_zone.h"
#include "kit/net/error_tip_mgr.h"
#include "kit/net/ktx_records.h"
#include "kit/net/net_login.h"
#include "kit/net/xb_public_protocol.h"
#include "script/lua_utility.h"

using namespace BKPublic;
using namespace Engine;

namespace CallbackTypes {

void kit(Rows& rows) {
    rows.Add<BKNetZone::NetZoneCallBack>("BKPublic.BKNetZone", "NetZoneCallBack");
    rows.Add<XB::Login::NetLogin::OnLoginSkipCallbackDelegate>("BKPublic.XB.Login", "OnLoginSkipCallbackDelegate");
    rows.Add<DAvevorizi::PopFormAction>("Engine", "PopFormAction");
    rows.Add<DAvevorizi::IPLocator::Finished>("Engine", "Action_LocationResult");
    rows.Add<UniqueIdentifier::IdentifierReceivedHandler>("BKPublic.UniqueIdentifier", "IdentifierReceivedHandler");
    rows.Add<void(shared_ptr<KTX::KtxInfo>)>("Engine", "Action_KtxInfo");
    rows.Add<void(shared_ptr<KTX::KtxDelayInfo>)>("Engine", "Action_KtxDelayInfo");
    rows.Add<void(shared_ptr<KTX::KtxSwitchChannelInfo>)>("Engine", "Action_KtxSwitchChannelInfo");
    rows.Add<XBPublicProtocol::NetMsgDelegate>("XBPublicProtocol", "NetMsgDelegate");
    rows.Add<TaskManager::TaskCallBack>("BKPublic.TaskManager", "TaskCallBack");
    rows.Add<WebUtil::HttpClient::HttpCallBack>("BKPublic.WebUtil.HttpClient", "HttpCallBack");
    rows.Add<Permission::RequestCallBack>("BKPublic.Permission", "RequestCallBack");
    rows.Add<Login::ErrorTipMgr::OnAntiIndulgenceDelegate>("BKPublic.Login.ErrorTipMgr", "OnAntiIndulgenceDelegate");
}

}  // namespace CallbackTypes
