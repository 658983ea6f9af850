#include "frame/base/file_helper.h"
#include "frame/base/utility.h"
#include "kit/net/network_mgr.h"
#include "script/bindings/singletons.h"
#include "script/lua/any_value.h"
#include "script/lua_role_animation_event.h"
#include "script/lua_ui_animation_helper.h"
#include "script/lua_utility.h"

namespace Bindings {

using namespace DAvevorizi;
using namespace Engine;
using Lua::Pick;
using DAvevorizi::Utility;
using Text = const std::string&;

namespace {

Lua::Box ToObject(Lua::Type* type, const std::string& json) {
    if (!type->fromJson) throw ArgumentError(type->ScriptName() + " can't be made from JSON");
    auto object = type->fromJson(ReadJson<Json>(json));
    return {.type = type, .object = object.get(), .held = object};
}

std::string ToJson(const Lua::Box& object) {
    if (!object.type->toJson || !object.Alive()) throw ArgumentError("the object has no JSON");
    return object.type->toJson(object.object).Write();
}

}  // namespace

void BindDAvevorizi(const Lua::Module& module) {
    module.Library("Utility")
        .Method<&Utility::Json2Lua>("Json2Lua")
        .Method<&ToObject>("ToObject")
        .Method<&ToJson, &Utility::ToJson<Json>>("ToJson")
        .Method<&Utility::GetIntId>("GetIntId")
        .Method<&Utility::LogDebug>("LogDebug")
        .Method<&Utility::LogInfo>("LogInfo")
        .Method<&Utility::LogWarning>("LogWarning")
        .Method<&Utility::LogError>("LogError")
        .Method<&Utility::SavePicture>("SavePicture", false)
        .Method<&Utility::DeCompress>("DeCompress")
        .Method<&Utility::SaveTextureInPath>("SaveTextureInPath")
        .Method<&Utility::ReadTexture2DInPath>("ReadTexture2DInPath")
        .Method<&Utility::DeleteFileInPath>("DeleteFileInPath")
        .Method<&Utility::IsFileExistInPath>("IsFileExistInPath")
        .Method<&Utility::Texture2Texture2D>("Texture2Texture2D")
        .Method<Pick<Utility::Texture()>(&Utility::CaptureScreenTexture2D),
                Pick<Utility::Texture(const Engine::Rect&)>(&Utility::CaptureScreenTexture2D)>("CaptureScreenTexture2D")
        .Method<&Utility::GetStringMD5>("GetStringMD5")
        .Method<&Utility::GetTransformLocation>("GetTransformLocation");
    module.Library("LuaUtility")
        .Method<&LuaUtility::SetSetting>("SetSetting")
        .Method<&LuaUtility::GetSetting>("GetSetting")
        .Method<&LuaUtility::IsEditor>("IsEditor")
        .Method<&LuaUtility::IsMobilePhone>("IsMobilePhone")
        .Method<&LuaUtility::CalculateSizeOfText>("CalculateSizeOfText")
        .Method<&LuaUtility::CalculateSizeOfTextEnglish>("CalculateSizeOfTextEnglish")
        .Method<&LuaUtility::IsIphone>("IsIphone")
        .Method<&LuaUtility::IsAndroid>("IsAndroid")
        .Method<&LuaUtility::IsDevelopmentBuild>("IsDevelopmentBuild")
        .Method<&LuaUtility::IsReleaseBuild>("IsReleaseBuild")
        .Method<&LuaUtility::SetGameObjectPositionByFloat>("SetGameObjectPositionByFloat")
        .Method<&LuaUtility::SetGameObjectPosition>("SetGameObjectPosition")
        .Method<&LuaUtility::SetGameObjectLocalPosition>("SetGameObjectLocalPosition")
        .Method<&LuaUtility::SetGameObjectLocalPositionByFloat>("SetGameObjectLocalPositionByFloat")
        .Method<&LuaUtility::SetGameObjectLocalScale>("SetGameObjectLocalScale")
        .Method<&LuaUtility::SetGameObjectLocalScaleByFloat>("SetGameObjectLocalScaleByFloat")
        .Method<&LuaUtility::SetGameObjectLocalEulerAngles>("SetGameObjectLocalEulerAngles")
        .Method<&LuaUtility::SetGameObjectLocalEulerAnglesByFloat>("SetGameObjectLocalEulerAnglesByFloat")
        .Method<&LuaUtility::SetGameObjectParent>("SetGameObjectParent")
        .Method<&LuaUtility::SetTransformLocalPosition>("SetTransformLocalPosition")
        .Method<&LuaUtility::SetTransformPosition>("SetTransformPosition")
        .Method<&LuaUtility::SetTransformLocalRotation>("SetTransformLocalRotation")
        .Method<&LuaUtility::GetInputMouseScrollDelta>("GetInputMouseScrollDelta")
        .Method<&LuaUtility::GetAnimatorStateShortNameHash>("GetAnimatorStateShortNameHash")
        .Method<&LuaUtility::GetAnimatorStateNormalizedTime>("GetAnimatorStateNormalizedTime")
        .Method<&LuaUtility::GetAnimatorState_SN_NT>("GetAnimatorState_SN_NT")
        .Method<&LuaUtility::GetAnimatorNextStateHash>("GetAnimatorNextStateHash")
        .Method<&LuaUtility::GetAnimatorNextStateNormalizedTime>("GetAnimatorNextStateNormalizedTime")
        .Method<&LuaUtility::GetAnimatorNextState_SN_NT>("GetAnimatorNextState_SN_NT")
        .Method<&LuaUtility::LookRotation>("LookRotation")
        .Method<&LuaUtility::Lerp>("Lerp")
        .Method<Pick<float(const Transform&, const Transform&)>(&LuaUtility::Distance),
                Pick<float(const Transform&, Vector3)>(&LuaUtility::Distance)>("Distance")
        .Method<&LuaUtility::DistanceVector3>("DistanceVector3")
        .Method<&LuaUtility::TransformMoveForward>("TransformMoveForward")
        .Method<&LuaUtility::RotateToForwardByPosition>("RotateToForwardByPosition")
        .Method<Pick<float(const Transform&, Vector3)>(&LuaUtility::SignedAngle),
                Pick<float(Vector3, Vector3)>(&LuaUtility::SignedAngle)>("SignedAngle")
        .Method<&LuaUtility::RotateSelfAngle>("RotateSelfAngle")
        .Method<&LuaUtility::PointInTransformDir>("PointInTransformDir")
        .Method<&LuaUtility::WorldToUIPoint>("WorldToUIPoint")
        .Method<&LuaUtility::SetLayer>("SetLayer")
        .Method<&LuaUtility::SetSorting>("SetSorting")
        .Method<&LuaUtility::SaveData>("SaveData")
        .Method<&LuaUtility::LoadData>("LoadData")
        .Method<&LuaUtility::ClearData>("ClearData")
        .Method<&LuaUtility::RandomPosition>("RandomPosition")
        .Method<&LuaUtility::RectTransformWorldToScreenPoint>("RectTransformWorldToScreenPoint")
        .Method<&LuaUtility::RectTransScreenPointToWorldPointInRectangle>("RectTransScreenPointToWorldPointInRectangle")
        .Method<&LuaUtility::RectTransScreenPointToLocalPointInRectangle>("RectTransScreenPointToLocalPointInRectangle")
        .Method<&LuaUtility::GetPosition>("GetPosition")
        .Method<Pick<bool(const Animator&, const std::string&)>(&LuaUtility::AnimatorContainsParameter),
                Pick<bool(const Animator&, int)>(&LuaUtility::AnimatorContainsParameter)>("AnimatorContainsParameter")
        .Method<Pick<bool(const std::vector<Vector3>&, Vector3)>(&LuaUtility::CheckInPolygon),
                Pick<bool(const std::vector<Vector3>&, float, float, float)>(&LuaUtility::CheckInPolygon)>("CheckInPolygon")
        .Method<&LuaUtility::ByteToSprite>("ByteToSprite")
        .Method<&LuaUtility::SendLogFile>("SendLogFile")
        .Method<&LuaUtility::CopyTextToClipboard>("CopyTextToClipboard")
        .Method<Pick<void(Text, Text, Text)>(&LuaUtility::ShowNativePopForm),
                Pick<void(Text, Text, const std::vector<std::string>&, const std::vector<PopFormAction>&)>(&LuaUtility::ShowNativePopForm),
                Pick<void(Text, Text, Text, Text, const PopFormAction&, const PopFormAction&)>(&LuaUtility::ShowNativePopForm)>("ShowNativePopForm")
        .Method<&LuaUtility::LuaTableToByteArray>("LuaTableToByteArray")
        .Method<Pick<Vector3(const Canvas&, Label&, int)>(&LuaUtility::GetPosAtText),
                Pick<bool(const Canvas&, Label&, Text, float&, float&, float&)>(&LuaUtility::GetPosAtText),
                Pick<void(const Canvas&, Label&, int, float&, float&, float&)>(&LuaUtility::GetPosAtText)>("GetPosAtText")
        .Method<&LuaUtility::SetCurrencyPos>("SetCurrencyPos")
        .Method<&LuaUtility::CreateTexture2D>("CreateTexture2D")
        .Method<&LuaUtility::GetDateTimeUTC>("GetDateTimeUTC")
        .Method<&LuaUtility::ScreenPosToPlaneIntersection>("ScreenPosToPlaneIntersection");
    module.Class<FileHelper>("FileHelper")
        .Method<Pick<std::string(Text)>(&FileHelper::ReadFile),
                Pick<std::string(Text, Text)>(&FileHelper::ReadFile)>("ReadFile")
        .Method<Pick<std::optional<std::string>(Text)>(&FileHelper::ReadFileByte),
                Pick<std::optional<std::string>(Text, Text)>(&FileHelper::ReadFileByte)>("ReadFileByte")
        .Method<Pick<void(Text, std::string_view)>(&FileHelper::Write2File),
                Pick<void(Text, Text, std::string_view)>(&FileHelper::Write2File)>("Write2File")
        .Method<&FileHelper::WriteFileKeepSize>("WriteFileKeepSize")
        .Method<&FileHelper::ReadFileKeepSize>("ReadFileKeepSize")
        .Method<&FileHelper::ReadFileKeepSizeByFullPath>("ReadFileKeepSizeByFullPath")
        .Method<&FileHelper::DeleteFile>("DeleteFile")
        .Method<&FileHelper::IsLevelFileExist>("IsLevelFileExist")
        .New()
        .Variable<&FileHelper::ONE_ARCHIVE_BLOCK_MAX_SIZE>("ONE_ARCHIVE_BLOCK_MAX_SIZE")
        .Variable<&FileHelper::ONE_ARCHIVE_BLOCK_MAX_BYTE>("ONE_ARCHIVE_BLOCK_MAX_BYTE");
    module.Class<LuaUIAnimationHelper, Engine::Component>("LuaUIAnimationHelper")
        .Method<&LuaUIAnimationHelper::OverrideAnimation>("OverrideAnimation")
        .Method<&LuaUIAnimationHelper::SetAnimationEvent>("SetAnimationEvent")
        .Method<&LuaUIAnimationHelper::Play>("Play")
        .Method<&LuaUIAnimationHelper::RePlay>("RePlay")
        .Method<&LuaUIAnimationHelper::EventNotify>("EventNotify")
        .Variable<&LuaUIAnimationHelper::onEventNotify>("onEventNotify")
        .Variable<&LuaUIAnimationHelper::lazy>("lazy");
    module.Class<LuaRoleAnimationEvent, Engine::Component>("LuaRoleAnimationEvent")
        .Method<&LuaRoleAnimationEvent::SetLuaTable>("SetLuaTable")
        .Method<&LuaRoleAnimationEvent::PlaySound>("PlaySound");
    module.Class<SetCurrencyPosData>("SetCurrencyPosData")
        .New()
        .Variable<&SetCurrencyPosData::count>("count")
        .Variable<&SetCurrencyPosData::go>("go")
        .Variable<&SetCurrencyPosData::text>("text")
        .Variable<&SetCurrencyPosData::charIndex>("charIndex");

    module.Class<NetworkMgr, MonoSingleton<NetworkMgr>>("NetworkMgr")
        .Method<&NetworkMgr::Init>("Init")
        .Method<&NetworkMgr::DestroyNetClient>("DestroyNetClient")
        .Method<&NetworkMgr::GetNetClient>("GetNetClient")
        .Method<&NetworkMgr::GetNetClientInstance>("GetNetClientInstance")
        .Variable<&NetworkMgr::onServerCallback>("onServerCallback")
        .Variable<&NetworkMgr::onDisconnectCallback>("onDisconnectCallback")
        .Variable<&NetworkMgr::onConnectFailCallback>("onConnectFailCallback");
    BindMonoSingleton<NetworkMgr>(module, "MonoSingleton_DAvevorizi_NetworkMgr");
}

}  // namespace Bindings
