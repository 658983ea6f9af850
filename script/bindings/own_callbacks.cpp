/*
 * Registers the callback types that belong to the game's own classes, each under the module path
 * of its owner, so that scripts find a delegate beside the class that uses it. Where the C++
 * delegate type exists it is passed as it is; otherwise a written signature with a tag stands in.
 * Most paths start at BKPublic, some at DAvevorizi, and one directly at the global module.
 */
#include "kit/foundation/http_client.h"
#include "kit/foundation/permission.h"
#include "kit/foundation/task_manager.h"
#include "kit/foundation/unique_identifier.h"
#include "kit/net/bk_net_zone.h"
#include "kit/net/error_tip_mgr.h"
#include "kit/net/net_login.h"
#include "kit/net/xb_public_protocol.h"
#include "script/bindings/modules.h"
#include "script/lua/any_value.h"

// Callback types of the game's own classes. Where the class isn't built yet, its signature stands here, and Any in
// place of what only that class knows.
namespace Bindings {

using namespace BKPublic;
using Lua::Any;
using Lua::Module;
using Text = std::string;

void BindOwnCallbacks(const Module& global) {
    const Module kit(global, "BKPublic");

    // The braces build the parent module in place, so this is BKPublic, then Verification, then
    // VerificationMgr. The same form is used below wherever a path has one more level that needs
    // no variable.
    const Module verification({kit, "Verification"}, "VerificationMgr");
    // This row and the next are both void(), so only their tags make them different types.
    verification.Callback<void(), struct QueryVerifyInfoDelegate>("QueryVerifyInfoDelegate");
    verification.Callback<void(), struct RequestVerificationInfoDelegate>("RequestVerificationInfoDelegate");
    verification.Callback<void(int, Text, Text), struct SendVerificationInfoDelegate>("SendVerificationInfoDelegate");
    verification.Callback<void(Text, int, Text, Text, int), struct IdentityInfoForQLAccountDelegate>(
        "IdentityInfoForQLAccountDelegate");
    verification.Callback<void(int, int, Text, Text, Text, int), struct NewIdentityInfoForQLAccountDelegate>(
        "NewIdentityInfoForQLAccountDelegate");
    verification.Callback<void(Text), struct OnCurfewTimeDelegate>("OnCurfewTimeDelegate");
    verification.Callback<void(int, Text), struct OnTimeLimiteDelegate>("OnTimeLimiteDelegate");
    verification.Callback<void(bool), struct VerificationSuccessDelegate>("VerificationSuccessDelegate");

    const Module accounts(kit, "DaDed"), vessel(accounts, "Vessel");
    // A callback that receives another callback, which in turn takes a list of accounts as Any
    // values.
    accounts.Callback<void(Engine::Delegate<void(std::vector<Any>)>), struct FindGuestAccountAsyncDelegate>(
        "FindGuestAccountAsyncDelegate");
    // These five share the signature void(Any), and the tag alone separates them. The script names
    // spell out the whole path, while the tags stay short because they matter only in C++.
    vessel.Callback<void(Any), struct IBindResult>("QuillonDelegate_BKPublic_DaDed_Vessel_IBindResult");
    vessel.Callback<void(Any), struct IConversionResult>("QuillonDelegate_BKPublic_DaDed_Vessel_IConversionResult");
    vessel.Callback<void(Any), struct IQLResult>("QuillonDelegate_BKPublic_DaDed_Vessel_IQLResult");
    vessel.Callback<void(Any), struct IGetMailInfoResult>("QuillonDelegate_BKPublic_DaDed_Vessel_IGetMailInfoResult");
    vessel.Callback<void(Any), struct IQueryRoleInfoResult>(
        "QuillonDelegate_BKPublic_DaDed_Vessel_IQueryRoleInfoResult");

    // The handler type is taken from the class, so its signature is kept in one place. Replacing a
    // written signature in this way, once a class exists, also makes its tag unnecessary.
    Module(kit, "UniqueIdentifier")
        .Callback<BKPublic::UniqueIdentifier::IdentifierReceivedHandler>("IdentifierReceivedHandler");
    Module({kit, "XB"}, "Login").Callback<XB::Login::NetLogin::OnLoginSkipCallbackDelegate>("OnLoginSkipCallbackDelegate");
    Module(kit, "QlAuthSdk").Callback<void(int, Text, Text), struct AsyncLoginResultHandler>("AsyncLoginResultHandler");
    // The tag and the script name differ here: CallBack is enough within the ChatCheck module,
    // whereas the tag shares one scope with all the others in this function.
    Module({kit, "WordsCheck"}, "ChatCheck").Callback<void(int, std::vector<Text>), struct ChatCheckCallBack>("CallBack");
    Module(kit, "Permission").Callback<Permission::RequestCallBack>("RequestCallBack");

    const Module push(kit, "PushService");
    push.Callback<void(Text), struct OnBindSuccess>("OnBindSuccess");
    // Has the same signature as OnClickCommonMessage below; merging the tags would make them one
    // type.
    push.Callback<void(Text, Text, std::int64_t, bool), struct OnReceiveCommonMessage>("OnReceiveCommonMessage");
    push.Callback<void(Text, Text, std::int64_t, bool), struct OnClickCommonMessage>("OnClickCommonMessage");

    Module({kit, "Login"}, "ErrorTipMgr")
        .Callback<Login::ErrorTipMgr::OnAntiIndulgenceDelegate>("OnAntiIndulgenceDelegate");
    Module(kit, "BKNetZone").Callback<BKNetZone::NetZoneCallBack>("NetZoneCallBack");
    Module({kit, "Share"}, "NativeOpenApp").Callback<void(bool, Text), struct OpenAppCallback>("OpenAppCallback");
    Module(kit, "TaskManager").Callback<TaskManager::TaskCallBack>("TaskCallBack");
    Module({kit, "WebUtil"}, "HttpClient").Callback<WebUtil::HttpClient::HttpCallBack>("HttpCallBack");

    const Module frame(global, "DAvevorizi");
    frame.Callback<void(std::vector<Any>), struct OnInitProductCallback>("OnInitProductCallback");
    frame.Callback<void(int), struct OnPurchCallback>("OnPurchCallback");
    Module(frame, "MyPushServiceWrap").Callback<void(Text), struct MyOnReceiveCustomMessage>("MyOnReceiveCustomMessage");
    // Opened directly under the global module, because BindGlobal binds XBPublicProtocol there and
    // not under BKPublic.
    Module(global, "XBPublicProtocol").Callback<XBPublicProtocol::NetMsgDelegate>("NetMsgDelegate");
}

}  // namespace Bindings
