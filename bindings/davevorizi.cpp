#include "bindings/resource_loads.h"
#include "bindings/singletons.h"
#include "frame/base/file_helper.h"
#include "frame/base/game_constant.h"
#include "frame/base/game_manager.h"
#include "frame/base/utility.h"
#include "frame/packs/scene_load_agent.h"
#include "frame/platform/android_interface.h"
#include "frame/platform/ios_interface.h"
#include "frame/platform/ip_locator.h"
#include "frame/platform/permission_type_custom.h"
#include "frame/update/review_repairer.h"
#include "frame/update/web_request_mgr.h"
#include "game/account/ql_api.h"
#include "game/net/network_mgr.h"
#include "game/purchase/iap_mgr.h"
#include "game/social/connect_url.h"
#include "game/startup/kq_interface.h"
#include "game/words/shield_manager.h"
#include "presentation/language/language_item_base.h"
#include "script/lua/any_value.h"
#include "script/lua_role_animation_event.h"
#include "script/lua_ui_animation_helper.h"
#include "script/lua_utility.h"

namespace Bindings {

using namespace DAvevorizi;
using namespace Engine;
using DAvevorizi::Utility;
using Lua::Pick;
using Text = const std::string&;

namespace {

using Kind = ShieldManager::Kind;
using Lines = const ShieldManager::Lines&;

Lua::Box ToObject(Lua::Type* type, const std::string& json) {
    if (!type->fromJson) throw ArgumentError(type->ScriptName() + " can't be made from JSON");
    auto object = type->fromJson(ReadJson<Json>(json));
    return {.type = type, .object = object.get(), .held = object};
}

std::string ToJson(const Lua::Box& object) {
    if (!object.type->toJson || !object.Alive()) throw ArgumentError("the object has no JSON");
    return object.type->toJson(object.object).Write();
}

// What bundles hold of a class that scripts name; scene objects are made of templates.
WantedClass AssetsOf(const Lua::Type& type) {
    if (&type == &Lua::typeOf<SceneObject>) return WantedClass::Of<Template>();
    return {type.name.substr(type.name.rfind(':') + 1)};
}

}  // namespace

void BindDAvevorizi(const Lua::Module& module) {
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
                Pick<Utility::Texture(const Engine::Rect&)>(&Utility::CaptureScreenTexture2D),
                Pick<Utility::Texture(const Engine::Ref<Camera>&, const Engine::Rect&)>(
                    &Utility::CaptureScreenTexture2D)>("CaptureScreenTexture2D")
        .Method<&Utility::GetStringMD5>("GetStringMD5")
        .Method<&Utility::GetTransformLocation>("GetTransformLocation");
    module.Library("ShieldManager")
        .Method<&ShieldManager::GetVersion>("GetVersion")
        .Method<&ShieldManager::UpdateFileInfo>("UpdateFileInfo")
        .Method<&ShieldManager::AddRefresh>("AddRefresh")
        .Method<&ShieldManager::RemoveRefresh>("RemoveRefresh")
        .Method<Pick<void(Kind, Text)>(&ShieldManager::AddTmp), Pick<void(Kind, Lines)>(&ShieldManager::AddTmp)>("AddTmp")
        .Method<Pick<void(Kind, Text)>(&ShieldManager::RemoveTmp), Pick<void(Kind, Lines)>(&ShieldManager::RemoveTmp)>("RemoveTmp")
        .Method<&ShieldManager::ClearTmp>("ClearTmp");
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
        .Method<[](SceneObject& child, std::optional<SceneObject*> parent) {
            LuaUtility::SetGameObjectParent(child, Existing(parent));
        }>("SetGameObjectParent")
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
        .Method<&LuaUtility::SetAnimatorSpeedByAgentVelocity>("SetAnimatorSpeedByAgentVelocity")
        .Method<&LuaUtility::SetSorting>("SetSorting")
        .Method<&LuaUtility::SaveData>("SaveData")
        .Method<&LuaUtility::LoadData>("LoadData")
        .Method<&LuaUtility::ClearData>("ClearData")
        .Method<Pick<bool(Vector3, float, bool, Vector3&)>(&LuaUtility::RandomNavMeshPosition),
                Pick<bool(const Transform&, float, bool, Vector3&)>(&LuaUtility::RandomNavMeshPosition)>("RandomNavMeshPosition")
        .Method<&LuaUtility::PointInNavMesh>("PointInNavMesh")
        .Method<Pick<float(Vector3, Vector3)>(&LuaUtility::CalculatePathDistance),
                Pick<float(const Transform&, Vector3)>(&LuaUtility::CalculatePathDistance)>("CalculatePathDistance")
        .Method<Pick<std::optional<std::vector<Vector3>>(Vector3, Vector3)>(&LuaUtility::CalculatePath),
                Pick<std::optional<std::vector<Vector3>>(const Transform&, Vector3)>(&LuaUtility::CalculatePath)>("CalculatePath")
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

    module.Library("LanguageMgr")
        .Method<[](LanguageItemBase* item) { LanguageMgr::Register(LanguageMgr::Item(item)); }>("Register")
        .Method<[](LanguageItemBase* item) { LanguageMgr::Unregister(LanguageMgr::Item(item)); }>("Unregister")
        .Method<&LanguageMgr::GetPubCurrentLanguage>("GetPubCurrentLanguage")
        .Method<&LanguageMgr::GetPubLanguage>("GetPubLanguage")
        .Method<&LanguageMgr::GetValue>("GetValue")
        .Method<[](Text key, Lua::Type* type) { return LanguageMgr::GetObject(key, AssetsOf(*type)); }>("GetObject")
        .Method<&LanguageMgr::GetSprite>("GetSprite")
        .Method<&LanguageMgr::GetTexture>("GetTexture")
        .Method<&LanguageMgr::ForceReset>("ForceReset")
        .Method<&LanguageMgr::LoadABLanguage>("LoadABLanguage")
        .Method<&LanguageMgr::RegisterFontSwitch>("RegisterFontSwitch")
        .Method<&LanguageMgr::UnregisterFontSwitch>("UnregisterFontSwitch")
        .Method<&LanguageMgr::GetServerValue>("GetServerValue")
        .ReadOnly<&LanguageMgr::LANGUAGE_SAVE_CODE>("LANGUAGE_SAVE_CODE")
        .ReadOnly<&LanguageMgr::AllLocalizeCodes>("AllLocalizeCodes")
        .ReadOnly<&LanguageMgr::LanPubDic>("LanPubDic")
        .ReadOnly<&LanguageMgr::ChangeToPubDic>("ChangeToPubDic")
        .ReadOnly<&LanguageMgr::FILE_SYMBOL>("FILE_SYMBOL")
        .Variable<&LanguageMgr::CurrentLanguage, &LanguageMgr::SetCurrentLanguage>("CurrentLanguage")
        .ReadOnly<&LanguageMgr::CurrentCodeIndex>("CurrentCodeIndex");

    module.Class<ResourceMgr, DAvevorizi::Singleton<ResourceMgr>>("ResourceMgr")
        .Method<&ResourceMgr::GetResourcesCount>("GetResourcesCount")
        .Method<&ResourceMgr::Init>("Init")
        .Method<&ResourceMgr::InitManifest>("InitManifest")
        .Method<&ResourceMgr::GetOrCreateDependencies>("GetOrCreateDependencies")
        .Method<&ResourceMgr::FreeObj>("FreeObj")
        .Method<&ResourceMgr::AutoFreeObjs>("AutoFreeObjs")
        .Method<&ResourceMgr::AddUnload>("AddUnload")
        .Method<&LoadAsync<SceneObject>, &LoadAsyncFor<SceneObject>, &LoadPrefabAsyncInto, &LoadPrefabAsyncAt,
                &LoadPrefabAsyncIntoFor>("LoadPrefabAsync")
        .Method<&LoadPrefab, &LoadPrefabInto, &LoadPrefabAt>("LoadPrefab")
        .Method<&LoadAsync<AnimationClip>>("LoadAnimationClipAsync")
        .Method<&ResourceMgr::LoadAnimationClip>("LoadAnimationClip")
        .Method<&LoadAsync<Sprite>, &LoadAsyncFor<Sprite>>("LoadSpriteAsync")
        .Method<&ResourceMgr::LoadSprite>("LoadSprite")
        .Method<&LoadAsync<Texture>, &LoadAsyncFor<Texture>>("LoadTextureAsync")
        .Method<&ResourceMgr::LoadTexture>("LoadTexture")
        .Method<&ResourceMgr::LoadTimelineAsset>("LoadTimelineAsset")
        .Method<&LoadAsync<AudioClip>>("LoadAudioAsync")
        .Method<&ResourceMgr::LoadAudio>("LoadAudio")
        .Method<&LoadVideoAsync<Lua::Function>, &LoadVideoAsync<VideoLoaded>>("LoadVideoAsync")
        .Method<&ResourceMgr::LoadVideo>("LoadVideo")
        .Method<&LoadAsync<TextAsset>>("LoadTextAssetAsync")
        .Method<&ResourceMgr::LoadTextAsset>("LoadTextAsset")
        .Method<&ResourceMgr::LoadScriptableAsset>("LoadScriptableAsset")
        .Method<&ResourceMgr::LoadMaterial>("LoadMaterial")
        .Method<&LoadObject>("LoadObject")
        .Method<&LoadObjectAsync>("LoadObjectAsync")
        .Method<&Preload>("Preload")
        .Method<&ResourceMgr::MoveAssetsOut>("MoveAssetsOut")
        .Method<&ResourceMgr::MoveMiniAssetOut>("MoveMiniAssetOut")
        .Method<&ResourceMgr::HasAssetPackageInternal>("HasAssetPackageInternal")
        .Method<&ResourceMgr::ContainsManifest>("ContainsManifest")
        .Method<&ResourceMgr::ManifestLoaded>("ManifestLoaded")
        .Method<&ResourceMgr::LoadTextData>("LoadTextData")
        .Method<&ResourceMgr::UnregCallback>("UnregCallback")
        .Method<&ResourceMgr::Recycle>("Recycle")
        .Method<&ResourceMgr::GetFullResourcePath>("GetFullResourcePath")
        .Method<&ResourceMgr::GetDependencies>("GetDependencies")
        .New()
        .ReadOnly<&ResourceMgr::File_Symbol>("File_Symbol")
        .ReadOnly<&ResourceMgr::assetsPackageName>("assetsPackageName")
        .ReadOnly<&ResourceMgr::miniAssetsPackageName>("miniAssetsPackageName")
        .ReadOnly<&ResourceMgr::AssetsPath>("AssetsPath")
        .ReadOnly<&ResourceMgr::InternalAssetsPath>("InternalAssetsPath")
        .ReadOnly<&ResourceMgr::PackageTempPath>("PackageTempPath")
        .ReadOnly<&ResourceMgr::Manifest>("Manifest");

    module.Class<GameManager, DAvevorizi::MonoSingleton<GameManager>>("GameManager")
        .Method<&GameManager::Init>("Init")
        .Method<&GameManager::PauseGame>("PauseGame")
        .Method<&GameManager::ResumeGame>("ResumeGame")
        .Method<&GameManager::ResetNormalGameSpeed>("ResetNormalGameSpeed")
        .Variable<&GameManager::FrameRate, &GameManager::SetFrameRate>("FrameRate")
        .Variable<&GameManager::GameSpeed, &GameManager::SetGameSpeed>("GameSpeed")
        .ReadOnly<&GameManager::IsGamePaused>("IsGamePaused")
        .ReadOnly<&GameManager::IsNormalGameSpeed>("IsNormalGameSpeed")
        .Variable<&GameManager::RunInBackground, &GameManager::SetRunInBackground>("RunInBackground")
        .Variable<&GameManager::NeverSleep, &GameManager::SetNeverSleep>("NeverSleep");

    module.Class<WebRequestMgr, DAvevorizi::MonoSingleton<WebRequestMgr>>("WebRequestMgr")
        .Method<&WebRequestMgr::OnRequestError>("OnRequestError")
        .Method<&WebRequestMgr::OnRequestComplete>("OnRequestComplete")
        .Method<&WebRequestMgr::AddWebRequest>("AddWebRequest")
        .Method<&WebRequestMgr::AddWebRequestAgent>("AddWebRequestAgent")
        .Variable<&WebRequestMgr::onRequestError>("onRequestError")
        .Variable<&WebRequestMgr::onRequestComplete>("onRequestComplete");

    module.Class<WebRequestAgent, Engine::Component>("WebRequestAgent").ReadOnly<&WebRequestAgent::ID>("ID");

    module.Class<NetworkMgr, MonoSingleton<NetworkMgr>>("NetworkMgr")
        .Method<&NetworkMgr::Init>("Init")
        .Method<&NetworkMgr::DestroyNetClient>("DestroyNetClient")
        .Method<&NetworkMgr::GetNetClient>("GetNetClient")
        .Method<&NetworkMgr::GetNetClientInstance>("GetNetClientInstance")
        .Variable<&NetworkMgr::onServerCallback>("onServerCallback")
        .Variable<&NetworkMgr::onDisconnectCallback>("onDisconnectCallback")
        .Variable<&NetworkMgr::onConnectFailCallback>("onConnectFailCallback");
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

    module.Class<SceneLoadAgent>("SceneLoadAgent")
        .Method<&SceneLoadAgent::LoadSceneAsync>("LoadSceneAsync")
        .Method<&SceneLoadAgent::LoadScene>("LoadScene")
        .New();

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

    module.Class<NativeInterface>("NativeInterface")
        .Method<&NativeInterface::HasAsset>("HasAsset")
        .Method<&NativeInterface::MoveAsset>("MoveAsset")
        .Method<&NativeInterface::SavePhoto>("SavePhoto")
        .Method<&NativeInterface::CopyTextToClipBoard>("CopyTextToClipBoard")
        .Method<&NativeInterface::AutoInstall>("AutoInstall")
        .Method<&NativeInterface::GetExPackName>("GetExPackName")
        .Method<&NativeInterface::GetBuildVersion>("GetBuildVersion")
        .Method<&NativeInterface::GetLanguageAndCountry>("GetLanguageAndCountry")
        .Method<&NativeInterface::GetChannelId>("GetChannelId")
        .Method<&NativeInterface::GetImei>("GetImei")
        .Method<&NativeInterface::GetAndroidID>("GetAndroidID")
        .New()
        .ReadOnly<&NativeInterface::Instance>("Instance");
    module.Class<AndroidInterface, NativeInterface>("AndroidInterface").New();
    module.Class<IOSInterface, NativeInterface>("IOSInterface").New();

    module.Class<IPLocator, DAvevorizi::MonoSingleton<IPLocator>>("IPLocator")
        .Method<&IPLocator::RequestIPLocation>("RequestIPLocation")
        .Method<&IPLocator::GetLocationCodeFromCache>("GetLocationCodeFromCache");

    module.Enum<PermissionTypeEnum>("PermissionTypeEnum");
    module.Library("PermissionTypeCustom")
        .Method<Pick<PermissionTypeCustom::Type(int)>(&PermissionTypeCustom::Get),
                Pick<PermissionTypeCustom::Type(int, Text, Text)>(&PermissionTypeCustom::Get),
                Pick<PermissionTypeCustom::Type(int, Text, Text, Text, Text)>(&PermissionTypeCustom::Get)>("Get");

    module.Class<SetCurrencyPosData>("SetCurrencyPosData")
        .New()
        .Variable<&SetCurrencyPosData::count>("count")
        .Variable<&SetCurrencyPosData::go>("go")
        .Variable<&SetCurrencyPosData::text>("text")
        .Variable<&SetCurrencyPosData::charIndex>("charIndex");

    BindSingleton<ResourceMgr>(module, "Singleton_DAvevorizi_ResourceMgr");
    BindMonoSingleton<GameManager>(module, "MonoSingleton_DAvevorizi_GameManager");
    BindMonoSingleton<WebRequestMgr>(module, "MonoSingleton_DAvevorizi_WebRequestMgr");
    BindMonoSingleton<NetworkMgr>(module, "MonoSingleton_DAvevorizi_NetworkMgr");
    BindMonoSingleton<ReviewRepairer>(module, "MonoSingleton_ReviewRepairer");
    BindMonoSingleton<IPLocator>(module, "MonoSingleton_DAvevorizi_IPLocator");
    BindSingleton<KQInterface>(module, "Singleton_KQInterface");

    module.Class<QLAPI>("QLAPI")
        .New()
        .Method<&QLAPI::ChanageLanguage>("ChanageLanguage");

    module.Class<LanguageItemBase, Engine::Component>("LanguageItemBase")
        .Method<&LanguageItemBase::SetKey>("SetKey")
        .Method<&LanguageItemBase::Refresh>("Refresh")
        .ReadOnly<&LanguageItemBase::Key>("Key");
}

void BindIPLocator(const Lua::Module& module) { module.Enum<IPLocator::Result>("Result"); }

}  // namespace Bindings
