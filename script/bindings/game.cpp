/*
 * Binds the game's framework classes for scripts: game control, resource loading, language,
 * location lookup, versions, the launch screens and KQInterface. BindGame works with two modules,
 * the global one that it receives and DAvevorizi beneath it, and the one a class is bound on
 * decides where scripts find it. Most rows hand a member's address straight to the binding;
 * lambdas stand in where the C++ form doesn't suit a direct binding. The quoted names are what
 * scripts use, so a C++ member can be renamed freely as long as its string stays.
 */
#include "frame/base/game_manager.h"
#include "frame/platform/ip_locator.h"
#include "frame/startup/kq_interface.h"
#include "frame/startup/launch_tip.h"
#include "frame/startup/loading_ani_controller.h"
#include "frame/update/version_manager.h"
#include "presentation/language/language_item_base.h"
#include "script/bindings/modules.h"
#include "script/bindings/singletons.h"

namespace Bindings {

using namespace DAvevorizi;
using Engine::Ref;
using Engine::SceneObject;
using Lua::Pick;
using Name = const std::string&;
using Parent = const Ref<SceneObject>&;

void BindGame(const Lua::Module& global) {
    const Lua::Module frame(global, "DAvevorizi");

    // The singleton base gets a script name of its own before GameManager names it as its base
    // class. The same pair of steps recurs below for ResourceMgr, IPLocator and KQInterface.
    BindMonoSingleton<GameManager>(frame, "MonoSingleton_DAvevorizi_GameManager");
    // FrameRate, GameSpeed, RunInBackground and NeverSleep are given a getter and a setter.
    // IsGamePaused and IsNormalGameSpeed are given one accessor alone, and the state behind them
    // is changed through methods such as PauseGame and ResetNormalGameSpeed. There is no New row,
    // unlike for ResourceMgr, which rests on Singleton and not on MonoSingleton.
    frame.Class<GameManager, MonoSingleton<GameManager>>("GameManager")
        .Method<&GameManager::Init>("Init")
        .Method<&GameManager::PauseGame>("PauseGame")
        .Method<&GameManager::ResumeGame>("ResumeGame")
        .Method<&GameManager::ResetNormalGameSpeed>("ResetNormalGameSpeed")
        .Variable<&GameManager::FrameRate, &GameManager::SetFrameRate>("FrameRate")
        .Variable<&GameManager::GameSpeed, &GameManager::SetGameSpeed>("GameSpeed")
        .Variable<&GameManager::IsGamePaused>("IsGamePaused")
        .Variable<&GameManager::IsNormalGameSpeed>("IsNormalGameSpeed")
        .Variable<&GameManager::RunInBackground, &GameManager::SetRunInBackground>("RunInBackground")
        .Variable<&GameManager::NeverSleep, &GameManager::SetNeverSleep>("NeverSleep");

    BindSingleton<ResourceMgr>(frame, "Singleton_DAvevorizi_ResourceMgr");
    // LoadPrefab and LoadPrefabAsync are overloaded, so their bare address would be ambiguous as a
    // template argument; Pick selects one overload by its exact signature. Scripts get three forms
    // of each: bundle and asset alone, with a parent, or with a position and rotation. The
    // asynchronous forms take their Loaded callback last. The two-argument LoadPrefab goes through
    // a lambda, which makes an ordinary call and leaves the choice of target to C++. The three
    // name constants at the end are returned as new strings, so scripts receive copies.
    frame.Class<ResourceMgr, Singleton<ResourceMgr>>("ResourceMgr")
        .New()
        .Method<&ResourceMgr::Init>("Init")
        .Method<&ResourceMgr::InitManifest>("InitManifest")
        .Method<&ResourceMgr::ContainsManifest>("ContainsManifest")
        .Method<&ResourceMgr::ManifestLoaded>("ManifestLoaded")
        .Method<&ResourceMgr::GetResourcesCount>("GetResourcesCount")
        .Method<&ResourceMgr::GetFullResourcePath>("GetFullResourcePath")
        .Method<&ResourceMgr::GetDependencies>("GetDependencies")
        .Method<&ResourceMgr::GetOrCreateDependencies>("GetOrCreateDependencies")
        .Method<[](ResourceMgr& m, Name bundle, Name asset) { return m.LoadPrefab(bundle, asset); },
                Pick<Ref<SceneObject>(Name, Name, Parent)>(&ResourceMgr::LoadPrefab),
                Pick<Ref<SceneObject>(Name, Name, Engine::Vector3, Engine::Quaternion)>(
                    &ResourceMgr::LoadPrefab)>("LoadPrefab")
        .Method<Pick<void(Name, Name, const Loaded<SceneObject>&)>(&ResourceMgr::LoadPrefabAsync),
                Pick<void(Name, Name, Parent, const Loaded<SceneObject>&)>(&ResourceMgr::LoadPrefabAsync),
                Pick<void(Name, Name, Engine::Vector3, Engine::Quaternion, const Loaded<SceneObject>&)>(
                    &ResourceMgr::LoadPrefabAsync)>("LoadPrefabAsync")
        .Method<&ResourceMgr::LoadObject>("LoadObject")
        .Method<&ResourceMgr::LoadObjectAsync>("LoadObjectAsync")
        .Method<&ResourceMgr::LoadAnimationClip>("LoadAnimationClip")
        .Method<&ResourceMgr::LoadAnimationClipAsync>("LoadAnimationClipAsync")
        .Method<&ResourceMgr::LoadSprite>("LoadSprite")
        .Method<&ResourceMgr::LoadSpriteAsync>("LoadSpriteAsync")
        .Method<&ResourceMgr::LoadTexture>("LoadTexture")
        .Method<&ResourceMgr::LoadTextureAsync>("LoadTextureAsync")
        .Method<&ResourceMgr::LoadAudio>("LoadAudio")
        .Method<&ResourceMgr::LoadAudioAsync>("LoadAudioAsync")
        .Method<&ResourceMgr::LoadVideo>("LoadVideo")
        .Method<&ResourceMgr::LoadVideoAsync>("LoadVideoAsync")
        .Method<&ResourceMgr::LoadTextAsset>("LoadTextAsset")
        .Method<&ResourceMgr::LoadTextAssetAsync>("LoadTextAssetAsync")
        .Method<&ResourceMgr::LoadTimelineAsset>("LoadTimelineAsset")
        .Method<&ResourceMgr::LoadScriptableAsset>("LoadScriptableAsset")
        .Method<&ResourceMgr::LoadMaterial>("LoadMaterial")
        .Method<&ResourceMgr::LoadTextData>("LoadTextData")
        .Method<&ResourceMgr::Preload>("Preload")
        .Method<&ResourceMgr::UnregCallback>("UnregCallback")
        .Method<&ResourceMgr::FreeObj>("FreeObj")
        .Method<&ResourceMgr::AutoFreeObjs>("AutoFreeObjs")
        .Method<&ResourceMgr::AddUnload>("AddUnload")
        .Method<&ResourceMgr::Recycle>("Recycle")
        .Method<&ResourceMgr::MoveAssetsOut>("MoveAssetsOut")
        .Method<&ResourceMgr::MoveMiniAssetOut>("MoveMiniAssetOut")
        .Method<&ResourceMgr::HasAssetPackageInternal>("HasAssetPackageInternal")
        .Variable<&ResourceMgr::AssetsPath>("AssetsPath")
        .Variable<&ResourceMgr::InternalAssetsPath>("InternalAssetsPath")
        .Variable<&ResourceMgr::PackageTempPath>("PackageTempPath")
        .Variable<&ResourceMgr::Manifest>("Manifest")
        .Variable<[] { return std::string(ResourceMgr::File_Symbol); }>("File_Symbol")
        .Variable<[] { return std::string(ResourceMgr::assetsPackageName); }>("assetsPackageName")
        .Variable<[] { return std::string(ResourceMgr::miniAssetsPackageName); }>("miniAssetsPackageName");

    // LanguageMgr is bound as a library and not as a class because its members are static: the
    // lambdas call them without an object. The lambdas for AllLocalizeCodes, LanPubDic and
    // ChangeToPubDic have a deduced return type, which drops references and so returns a copy of
    // the static member. GetObject wraps the one class name from the script in braces to fit the
    // C++ parameter. Register and Unregister each build a fresh Item from the raw pointer, so the
    // two calls can be matched only by what an Item holds, not by the wrapper's identity.
    frame.Library("LanguageMgr")
        .Variable<&LanguageMgr::CurrentLanguage, &LanguageMgr::SetCurrentLanguage>("CurrentLanguage")
        .Variable<&LanguageMgr::CurrentCodeIndex>("CurrentCodeIndex")
        .Variable<[] { return LanguageMgr::AllLocalizeCodes; }>("AllLocalizeCodes")
        .Variable<[] { return LanguageMgr::LanPubDic; }>("LanPubDic")
        .Variable<[] { return LanguageMgr::ChangeToPubDic; }>("ChangeToPubDic")
        .Variable<[] { return std::string(LanguageMgr::LANGUAGE_SAVE_CODE); }>("LANGUAGE_SAVE_CODE")
        .Variable<[] { return std::string(LanguageMgr::FILE_SYMBOL); }>("FILE_SYMBOL")
        .Method<&LanguageMgr::GetPubCurrentLanguage>("GetPubCurrentLanguage")
        .Method<&LanguageMgr::GetPubLanguage>("GetPubLanguage")
        .Method<&LanguageMgr::GetValue>("GetValue")
        .Method<&LanguageMgr::GetServerValue>("GetServerValue")
        .Method<[](Name key, Name className) { return LanguageMgr::GetObject(key, {className}); }>(
            "GetObject")
        .Method<&LanguageMgr::GetSprite>("GetSprite")
        .Method<&LanguageMgr::GetTexture>("GetTexture")
        .Method<&LanguageMgr::LoadABLanguage>("LoadABLanguage")
        .Method<&LanguageMgr::ForceReset>("ForceReset")
        .Method<[](LanguageItemBase* item) { LanguageMgr::Register(LanguageMgr::Item(item)); }>("Register")
        .Method<[](LanguageItemBase* item) { LanguageMgr::Unregister(LanguageMgr::Item(item)); }>(
            "Unregister")
        .Method<&LanguageMgr::RegisterFontSwitch>("RegisterFontSwitch")
        .Method<&LanguageMgr::UnregisterFontSwitch>("UnregisterFontSwitch");
    // The base is Engine::Component, as for LaunchTip and LoadingAniController below. None of the
    // three has a New row, so these bindings offer scripts no constructor for them.
    frame.Class<LanguageItemBase, Engine::Component>("LanguageItemBase")
        .Variable<&LanguageItemBase::Key>("Key")
        .Method<&LanguageItemBase::SetKey>("SetKey")
        .Method<&LanguageItemBase::Refresh>("Refresh");

    // Follows GameManager's pattern: a MonoSingleton base under its own name, then the class
    // without New.
    BindMonoSingleton<IPLocator>(frame, "MonoSingleton_DAvevorizi_IPLocator");
    frame.Class<IPLocator, MonoSingleton<IPLocator>>("IPLocator")
        .Method<&IPLocator::RequestIPLocation>("RequestIPLocation")
        .Method<&IPLocator::GetLocationCodeFromCache>("GetLocationCodeFromCache");
    // Result is nested in IPLocator in C++, and scripts should find it in the same place. A module
    // with the class's name is therefore opened under DAvevorizi to hold the enum; its name must
    // stay equal to the one in the Class row above.
    Lua::Module(frame, "IPLocator").Enum<IPLocator::Result>("Result");

    // Bound on the global module, so scripts reach it without the DAvevorizi prefix. It has no
    // singleton base here and offers its Instance as a variable of its own, next to a New row.
    // Changing the module would change the path that scripts have to write.
    global.Class<VersionManager>("VersionManager")
        .New()
        .Variable<&VersionManager::Instance>("Instance")
        .Variable<&VersionManager::firstTimeRun>("firstTimeRun")
        .Variable<&VersionManager::overInstallRun>("overInstallRun")
        .Variable<&VersionManager::AppVersion>("AppVersion")
        .Variable<&VersionManager::CommonVersion>("CommonVersion")
        .Variable<&VersionManager::ReviewVersion>("ReviewVersion")
        .Variable<&VersionManager::PatchVersion>("PatchVersion")
        .Method<&VersionManager::LoadLocalVersion>("LoadLocalVersion")
        .Method<&VersionManager::SetRemoteCommonVersion>("SetRemoteCommonVersion")
        .Method<&VersionManager::SetReviewVersion>("SetReviewVersion")
        .Method<&VersionManager::IsTheLastestCommonVersion>("IsTheLastestCommonVersion")
        .Method<&VersionManager::IsReviewVersionValid>("IsReviewVersionValid")
        .Method<&VersionManager::IsReviewVersion>("IsReviewVersion");

    // Also global, although the C++ class is reached through the DAvevorizi namespace like the
    // rest. The button setters are methods, while btn_close is bound directly as a variable.
    global.Class<LaunchTip, Engine::Component>("LaunchTip")
        .Method<&LaunchTip::Open>("Open")
        .Method<&LaunchTip::Close>("Close")
        .Method<&LaunchTip::DestroySelf>("DestroySelf")
        .Method<&LaunchTip::SetText>("SetText")
        .Method<&LaunchTip::SetClose>("SetClose")
        .Method<&LaunchTip::SetBtnLeft>("SetBtnLeft")
        .Method<&LaunchTip::SetBtnCenter>("SetBtnCenter")
        .Method<&LaunchTip::SetBtnRight>("SetBtnRight")
        .Variable<&LaunchTip::btn_close>("btn_close");

    // The On... rows are ordinary methods that scripts can call; they are not callback types,
    // which are registered through Callback in other binding functions.
    global.Class<LoadingAniController, Engine::Component>("LoadingAniController")
        .Method<&LoadingAniController::AddListener>("AddListener")
        .Method<&LoadingAniController::Run>("Run")
        .Method<&LoadingAniController::Stop>("Stop")
        .Method<&LoadingAniController::OnTipShow>("OnTipShow")
        .Method<&LoadingAniController::OnStartBoomStar>("OnStartBoomStar")
        .Method<&LoadingAniController::OnAnimStop>("OnAnimStop")
        .Method<&LoadingAniController::OnFinish>("OnFinish");

    // The base and the class go to different modules: Singleton_KQInterface lies under DAvevorizi,
    // KQInterface itself is global. The base's name also lacks the DAvevorizi part that the other
    // three singleton bases carry, so it can't be derived from their pattern.
    BindSingleton<KQInterface>(frame, "Singleton_KQInterface");
    // Every member is bound by its bare address, which works only while each name has a single
    // overload. Adding a second GetLanguage, for example, would stop this from compiling until
    // Pick or a lambda chose one, as for LoadPrefab above.
    global.Class<KQInterface, Singleton<KQInterface>>("KQInterface")
        .New()
        .Method<&KQInterface::GetNetObj>("GetNetObj")
        .Method<&KQInterface::GetGameGate>("GetGameGate")
        .Method<&KQInterface::GetRoleName>("GetRoleName")
        .Method<&KQInterface::GetRoleID>("GetRoleID")
        .Method<&KQInterface::GetAccountID>("GetAccountID")
        .Method<&KQInterface::GetGameID>("GetGameID")
        .Method<&KQInterface::GetKServerID>("GetKServerID")
        .Method<&KQInterface::IsInnerNet>("IsInnerNet")
        .Method<&KQInterface::IsMiddleNet>("IsMiddleNet")
        .Method<&KQInterface::IsOutTest>("IsOutTest")
        .Method<&KQInterface::IsOverseas>("IsOverseas")
        .Method<&KQInterface::IsVarrowGame>("IsVarrowGame")
        .Method<&KQInterface::GetLanguage>("GetLanguage")
        .Method<&KQInterface::ShowPrompt>("ShowPrompt")
        .Method<&KQInterface::GetServerName>("GetServerName")
        .Method<&KQInterface::GetUploadName>("GetUploadName")
        .Method<&KQInterface::GetPlatForm>("GetPlatForm")
        .Method<&KQInterface::GetAppVersion>("GetAppVersion")
        .Method<&KQInterface::GetScriptVersion>("GetScriptVersion")
        .Method<&KQInterface::GetPatchVersion>("GetPatchVersion")
        .Method<&KQInterface::GetClientName>("GetClientName")
        .Method<&KQInterface::GetCCID>("GetCCID")
        .Method<&KQInterface::GetGSID>("GetGSID")
        .Method<&KQInterface::GetKTXToken>("GetKTXToken")
        .Method<&KQInterface::GetUID>("GetUID")
        .Method<&KQInterface::GetLan>("GetLan")
        .Method<&KQInterface::ChangeGSID>("ChangeGSID")
        .Method<&KQInterface::GetDeviceAccount>("GetDeviceAccount")
        .Method<&KQInterface::IsLoginSuccess>("IsLoginSuccess")
        .Method<&KQInterface::GetDeviceUniqueID>("GetDeviceUniqueID")
        .Method<&KQInterface::GetServerTime>("GetServerTime")
        .Method<&KQInterface::IsOffline>("IsOffline")
        .Method<&KQInterface::LoadSprite>("LoadSprite");
}

}  // namespace Bindings
