#include "script/bindings/callback_types.h"

#include "engine/audio/audio_clip.h"
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/scene/tween.h"
#include "engine/scene/world.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/layout_rect.h"
#include "frame/platform/ip_locator.h"
#include "kit/foundation/http_client.h"
#include "kit/foundation/permission.h"
#include "kit/foundation/task_manager.h"
#include "kit/foundation/unique_identifier.h"
#include "kit/net/bk_net_zone.h"
#include "kit/net/error_tip_mgr.h"
#include "kit/net/ktx_records.h"
#include "kit/net/net_login.h"
#include "kit/net/xb_public_protocol.h"
#include "script/lua/any_value.h"
#include "script/lua/list.h"
#include "script/lua/vector_value.h"
#include "script/lua_utility.h"

// Each row makes all that scripts need of one callback type. The type is told by itself or, where the class that owns
// it isn't built yet, by its signature and a name; Any stands for what only that class knows.
namespace Bindings {
namespace {

using namespace BKPublic;
using namespace Engine;
using Lua::Any;
using std::shared_ptr;
using Text = std::string;
using Objects = std::vector<Ref<Object>>;

template <class T, class Name = void>
constexpr Lua::CallbackType Row(std::string_view module, const char* name) {
    if constexpr (std::is_function_v<T>)
        return {module, name, &Lua::typeOf<Delegate<T, Name>>};
    else
        return {module, name, &Lua::typeOf<T>};
}

constexpr Lua::CallbackType types[] = {
    Row<void()>("Engine", "Action"),
    Row<ObjectLoaded>("Engine", "Action_Object"),
    Row<Event<>::Handler>("Engine", "WidgetAction"),
    Row<bool(int)>("Engine", "Predicate_int"),
    Row<void(int)>("Engine", "Action_int"),
    Row<void(Text)>("Engine", "Action_string"),
    Row<void(Text, Text)>("Engine", "Action_string_string"),
    Row<int(int, int)>("Engine", "Comparison_int"),
    Row<int(int)>("Engine", "Function_int_int"),
    Row<TweenCallback>("Engine", "TweenCallback"),
    Row<BKNetZone::NetZoneCallBack>("BKPublic.BKNetZone", "NetZoneCallBack"),
    Row<XB::Login::NetLogin::OnLoginSkipCallbackDelegate>("BKPublic.XB.Login", "OnLoginSkipCallbackDelegate"),
    Row<Event<float>::Handler>("Engine", "WidgetAction_float"),
    Row<Event<Vector2>::Handler>("Engine", "WidgetAction_Vector2"),
    Row<Event<const Scene&, LoadMode>::Handler>("Engine", "WidgetAction_Scene_LoadMode"),
    Row<Event<const Scene&>::Handler>("Engine", "WidgetAction_Scene"),
    Row<Event<const Scene&, const Scene&>::Handler>("Engine", "WidgetAction_Scene_Scene"),
    Row<Event<int>::Handler>("Engine", "WidgetAction_int"),
    Row<void(), struct CanvasesDrawing>("Engine", "CanvasesDrawing"),
    Row<Event<bool>::Handler>("Engine", "WidgetAction_bool"),
    Row<Event<SharedPointerEvent>::Handler>("Engine", "WidgetAction_PointerEvent"),
    Row<bool(Any), struct TriggerEntry>("Engine", "Predicate_TriggerEntry"),
    Row<void(Any), struct TriggerEntry>("Engine", "Action_TriggerEntry"),
    Row<int(Any, Any), struct TriggerEntry>("Engine", "Comparison_TriggerEntry"),
    Row<bool(Vector3)>("Engine", "Predicate_Vector3"),
    Row<void(Vector3)>("Engine", "Action_Vector3"),
    Row<int(Vector3, Vector3)>("Engine", "Comparison_Vector3"),
    Row<bool(Text)>("Engine", "Predicate_string"),
    Row<int(Text, Text)>("Engine", "Comparison_string"),
    Row<bool(Any)>("Engine", "Predicate_object"),
    Row<void(Any)>("Engine", "Action_object"),
    Row<int(Any, Any)>("Engine", "Comparison_object"),
    Row<bool(Objects)>("Engine", "Predicate_Objects"),
    Row<void(Objects)>("Engine", "Action_Objects"),
    Row<int(Objects, Objects)>("Engine", "Comparison_Objects"),
    Row<char16_t(Text, int, char16_t), struct ValidateCharacter>("Engine", "ValidateCharacter"),
    Row<void(shared_ptr<SceneLoad>)>("Engine", "Action_SceneLoad"),
    Row<void(Any), struct VideoEvent>("Engine", "VideoEvent"),
    Row<void(Any, Text), struct VideoError>("Engine", "VideoError"),
    Row<void(Any, double), struct VideoTime>("Engine", "VideoTime"),
    Row<void(Any, std::int64_t), struct VideoFrameReady>("Engine", "VideoFrameReady"),
    Row<DAvevorizi::PopFormAction>("Engine", "PopFormAction"),
    Row<VideoLoaded>("Engine", "Action_VideoClip"),
    Row<void(int, Text)>("Engine", "Action_int_string"),
    Row<void(Ref<SceneObject>, SharedPointerEvent), struct PointerListener>("Engine", "PointerListener"),
    Row<void(Ref<SceneObject>, Any), struct WidgetListener>("Engine", "WidgetListener"),
    Row<void(Ref<SceneObject>, Any), struct AxisListener>("Engine", "AxisListener"),
    Row<void(bool success, Text appname), struct OpenAppCallback>("BKPublic.Share.NativeOpenApp", "OpenAppCallback"),
    Row<void(std::vector<Any> products), struct OnInitProductCallback>("DAvevorizi", "OnInitProductCallback"),
    Row<void(int errorCode), struct OnPurchCallback>("DAvevorizi", "OnPurchCallback"),
    Row<DAvevorizi::IPLocator::Finished>("Engine", "Action_LocationResult"),
    Row<bool()>("Engine", "Function_bool"),
    Row<void(bool)>("Engine", "Action_bool"),
    Row<void(Delegate<void(std::vector<Any>)>), struct FindGuestAccountAsyncDelegate>("BKPublic.DaDed", "FindGuestAccountAsyncDelegate"),
    Row<void(Any), struct GuestAccountData>("Engine", "Action_GuestAccountData"),
    Row<void(int, Text, Text)>("Engine", "Action_int_string_string"),
    Row<void(TextMap)>("Engine", "Action_Texts"),
    Row<void(int, int, Text)>("Engine", "Action_int_int_string"),
    Row<void(Any, Any), struct ErrorEvent>("Engine", "ErrorEvent"),
    Row<void(bool, Text, Text)>("Engine", "Action_bool_string_string"),
    Row<void(Any result), struct IBindResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IBindResult"),
    Row<void(Any result), struct IConversionResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IConversionResult"),
    Row<void(Any result), struct IQLResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IQLResult"),
    Row<void(Any result), struct IGetMailInfoResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IGetMailInfoResult"),
    Row<void(Any result), struct IQueryRoleInfoResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IQueryRoleInfoResult"),
    Row<void(Delegate<void()>)>("Engine", "Action_Action"),
    Row<void(bool), struct GameHidden>("Engine", "GameHidden"),
    Row<void(), struct SocialReady>("Engine", "SocialReady"),
    Row<void(std::vector<Any>), struct Roles>("Engine", "Action_Roles"),
    Row<UniqueIdentifier::IdentifierReceivedHandler>("BKPublic.UniqueIdentifier", "IdentifierReceivedHandler"),
    Row<void(std::vector<int>)>("Engine", "Action_ints"),
    Row<void(int, int)>("Engine", "Action_int_int"),
    Row<void(shared_ptr<KTX::KtxInfo>)>("Engine", "Action_KtxInfo"),
    Row<void(shared_ptr<KTX::KtxDelayInfo>)>("Engine", "Action_KtxDelayInfo"),
    Row<void(shared_ptr<KTX::KtxSwitchChannelInfo>)>("Engine", "Action_KtxSwitchChannelInfo"),
    Row<void(), struct QueryVerifyInfoDelegate>("BKPublic.Verification.VerificationMgr", "QueryVerifyInfoDelegate"),
    Row<void(), struct RequestVerificationInfoDelegate>("BKPublic.Verification.VerificationMgr", "RequestVerificationInfoDelegate"),
    Row<void(int areanum, Text iIDCard, Text iName), struct SendVerificationInfoDelegate>("BKPublic.Verification.VerificationMgr", "SendVerificationInfoDelegate"),
    Row<void(Text sAccount, int Area, Text sIDCard, Text sName, int iPlatform), struct IdentityInfoForQLAccountDelegate>("BKPublic.Verification.VerificationMgr", "IdentityInfoForQLAccountDelegate"),
    Row<void(int iType, int Area, Text sIDCard, Text sName, Text sAccount, int iPlatform), struct NewIdentityInfoForQLAccountDelegate>("BKPublic.Verification.VerificationMgr", "NewIdentityInfoForQLAccountDelegate"),
    Row<void(Text sMsg), struct OnCurfewTimeDelegate>("BKPublic.Verification.VerificationMgr", "OnCurfewTimeDelegate"),
    Row<void(int iMinute, Text sMsg), struct OnTimeLimiteDelegate>("BKPublic.Verification.VerificationMgr", "OnTimeLimiteDelegate"),
    Row<void(bool bSuccess), struct VerificationSuccessDelegate>("BKPublic.Verification.VerificationMgr", "VerificationSuccessDelegate"),
    Row<XBPublicProtocol::NetMsgDelegate>("XBPublicProtocol", "NetMsgDelegate"),
    Row<void(Any resultType, Text mobileUser, Text mobilePassword), struct AsyncLoginResultHandler>("BKPublic.QlAuthSdk", "AsyncLoginResultHandler"),
    Row<void(Any iType, std::vector<Text> strIn), struct ChatCheckCallBack>("BKPublic.WordsCheck.ChatCheck", "CallBack"),
    Row<void(bool, Text)>("Engine", "Action_bool_string"),
    Row<TaskManager::TaskCallBack>("BKPublic.TaskManager", "TaskCallBack"),
    Row<void(Any), struct CredentialState>("Engine", "Action_CredentialState"),
    Row<void(Text, Text, Text)>("Engine", "Action_string_string_string"),
    Row<void(Any), struct Playable>("Engine", "Action_Playable"),
    Row<void(Any, Any), struct Playable>("Engine", "Action_Playable_FrameData"),
    Row<WebUtil::HttpClient::HttpCallBack>("BKPublic.WebUtil.HttpClient", "HttpCallBack"),
    Row<Permission::RequestCallBack>("BKPublic.Permission", "RequestCallBack"),
    Row<void(Text deviceId), struct OnBindSuccess>("BKPublic.PushService", "OnBindSuccess"),
    Row<void(Text message), struct MyOnReceiveCustomMessage>("DAvevorizi.MyPushServiceWrap", "MyOnReceiveCustomMessage"),
    Row<void(Text title, Text message, std::int64_t date, bool silent), struct OnReceiveCommonMessage>("BKPublic.PushService", "OnReceiveCommonMessage"),
    Row<void(Text title, Text message, std::int64_t date, bool silent), struct OnClickCommonMessage>("BKPublic.PushService", "OnClickCommonMessage"),
    Row<void(Text, std::optional<TextMap>)>("Engine", "Action_string_Texts"),
    Row<Login::ErrorTipMgr::OnAntiIndulgenceDelegate>("BKPublic.Login.ErrorTipMgr", "OnAntiIndulgenceDelegate"),
    Row<void(Any), struct BonesUpdated>("Engine", "BonesUpdated"),
    Row<void(Any), struct SkeletonMeshMade>("Engine", "SkeletonMeshMade"),
    Row<void(Any), struct TrackEvent>("Engine", "TrackEvent"),
    Row<void(Any, Any), struct TrackEvent>("Engine", "TrackEvent_event"),
    Row<void(Any), struct SkeletonDrawn>("Engine", "SkeletonDrawn"),
    Row<void(Any), struct SkeletonInstruction>("Engine", "SkeletonInstruction"),
    Row<bool(LogKind, Any)>("Engine", "Function_LogKind_object_bool"),
    Row<TweenGetter<float>>("Engine", "Getter_float"),
    Row<TweenSetter<float>>("Engine", "Setter_float"),
    Row<TweenGetter<double>>("Engine", "Getter_double"),
    Row<TweenSetter<double>>("Engine", "Setter_double"),
    Row<TweenGetter<int>>("Engine", "Getter_int"),
    Row<TweenSetter<int>>("Engine", "Setter_int"),
    Row<TweenGetter<unsigned>>("Engine", "Getter_uint"),
    Row<TweenSetter<unsigned>>("Engine", "Setter_uint"),
    Row<TweenGetter<std::int64_t>>("Engine", "Getter_long"),
    Row<TweenSetter<std::int64_t>>("Engine", "Setter_long"),
    Row<TweenGetter<std::uint64_t>>("Engine", "Getter_ulong"),
    Row<TweenSetter<std::uint64_t>>("Engine", "Setter_ulong"),
    Row<TweenGetter<std::optional<Text>>>("Engine", "Getter_string"),
    Row<TweenSetter<Text>>("Engine", "Setter_string"),
    Row<TweenGetter<Vector2>>("Engine", "Getter_Vector2"),
    Row<TweenSetter<Vector2>>("Engine", "Setter_Vector2"),
    Row<TweenGetter<Vector3>>("Engine", "Getter_Vector3"),
    Row<TweenSetter<Vector3>>("Engine", "Setter_Vector3"),
    Row<TweenGetter<Vector4>>("Engine", "Getter_Vector4"),
    Row<TweenSetter<Vector4>>("Engine", "Setter_Vector4"),
    Row<TweenGetter<Quaternion>>("Engine", "Getter_Quaternion"),
    Row<TweenSetter<Quaternion>>("Engine", "Setter_Quaternion"),
    Row<TweenGetter<Color>>("Engine", "Getter_Color"),
    Row<TweenSetter<Color>>("Engine", "Setter_Color"),
    Row<TweenGetter<Rect>>("Engine", "Getter_Rect"),
    Row<TweenSetter<Rect>>("Engine", "Setter_Rect"),
    Row<TweenGetter<shared_ptr<Border>>>("Engine", "Getter_Border"),
    Row<TweenSetter<shared_ptr<Border>>>("Engine", "Setter_Border"),
    Row<void(int), struct TweenCallbackName>("Engine", "TweenCallback_int"),
    Row<void(Ref<Camera>), struct CameraEvent>("Engine", "CameraEvent"),
    Row<void(Ref<LayoutRect>), struct RectDriven>("Engine", "RectDriven"),
    Row<void(), struct LowMemory>("Engine", "LowMemory"),
    Row<void(Text, bool, Text), struct AdvertisingIdentifier>("Engine", "AdvertisingIdentifier"),
    Row<void(Text, Text, LogKind), struct LogReceived>("Engine", "LogReceived"),
    Row<void(std::vector<float>), struct ReadSamples>("Engine", "ReadSamples"),
    Row<void(int), struct SamplePosition>("Engine", "SamplePosition"),
};

}  // namespace

std::span<const Lua::CallbackType> CallbackTypes() { return types; }

}  // namespace Bindings
