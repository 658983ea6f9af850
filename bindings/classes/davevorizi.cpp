#include "bindings/singletons.h"
#include "frame/base/file_helper.h"
#include "frame/base/game_manager.h"
#include "frame/base/utility.h"
#include "frame/platform/android_interface.h"
#include "frame/platform/ios_interface.h"
#include "frame/platform/ip_locator.h"
#include "frame/platform/permission_type_custom.h"
#include "frame/update/review_repairer.h"
#include "frame/update/web_request_mgr.h"
#include "script/lua/any_value.h"

namespace Bindings::Classes {

using namespace DAvevorizi;
using namespace Engine;
using DAvevorizi::Utility;
using Lua::Pick;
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

std::string GetTransformLocation(const Transform& t) { return Utility::GetTransformLocation(&t.Owner()); }

// A value of any kind, in its text form.
template <void (*log)(std::string_view)>
void LogAny(const Lua::AnyText& message) {
    log(message.text);
}

}  // namespace

void davevorizi(const Lua::Module& global) {
    const Lua::Module module(global, "DAvevorizi");

    module.Library("Utility")
        .Method<&Utility::Json2Lua>("Json2Lua")
        .Method<&ToObject>("ToObject")
        .Method<&ToJson, &Utility::ToJson<Json>>("ToJson")
        .Method<&Utility::GetIntId>("GetIntId")
        .Method<&LogAny<Utility::LogDebug>>("LogDebug")
        .Method<&LogAny<Utility::LogInfo>>("LogInfo")
        .Method<&LogAny<Utility::LogWarning>>("LogWarning")
        .Method<&LogAny<Utility::LogError>>("LogError")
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
        .Method<&GetTransformLocation, &Utility::GetTransformLocation>("GetTransformLocation");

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

    BindMonoSingleton<GameManager>(module, "MonoSingleton_DAvevorizi_GameManager");

    module.Class<WebRequestMgr, DAvevorizi::MonoSingleton<WebRequestMgr>>("WebRequestMgr")
        .Method<&WebRequestMgr::OnRequestError>("OnRequestError")
        .Method<&WebRequestMgr::OnRequestComplete>("OnRequestComplete")
        .Method<&WebRequestMgr::AddWebRequest>("AddWebRequest")
        .Method<&WebRequestMgr::AddWebRequestAgent>("AddWebRequestAgent")
        .Variable<&WebRequestMgr::onRequestError>("onRequestError")
        .Variable<&WebRequestMgr::onRequestComplete>("onRequestComplete");

    module.Class<WebRequestAgent, Engine::Component>("WebRequestAgent").ReadOnly<&WebRequestAgent::ID>("ID");
    BindMonoSingleton<WebRequestMgr>(module, "MonoSingleton_DAvevorizi_WebRequestMgr");
    BindMonoSingleton<ReviewRepairer>(module, "MonoSingleton_ReviewRepairer");

    module.Class<FileHelper>("FileHelper")
        .Method<Pick<std::string(Text)>(&FileHelper::ReadFile),
                Pick<std::string(Text, Text)>(&FileHelper::ReadFile)>("ReadFile")
        .Method<[](Text file) { return ToBytes(FileHelper::ReadFileByte(file)); },
                [](Text folder, Text file) { return ToBytes(FileHelper::ReadFileByte(folder, file)); }>("ReadFileByte")
        .Method<Pick<void(Text, std::string_view)>(&FileHelper::Write2File),
                Pick<void(Text, Text, std::string_view)>(&FileHelper::Write2File)>("Write2File")
        .Method<&FileHelper::WriteFileKeepSize>("WriteFileKeepSize")
        .Method<[](Text file) { return ToBytes(FileHelper::ReadFileKeepSize(file)); }>("ReadFileKeepSize")
        .Method<[](Text path) { return ToBytes(FileHelper::ReadFileKeepSizeByFullPath(path)); }>(
            "ReadFileKeepSizeByFullPath")
        .Method<&FileHelper::DeleteFile>("DeleteFile")
        .Method<&FileHelper::IsLevelFileExist>("IsLevelFileExist")
        .New()
        .Variable<&FileHelper::ONE_ARCHIVE_BLOCK_MAX_SIZE>("ONE_ARCHIVE_BLOCK_MAX_SIZE")
        .Variable<&FileHelper::ONE_ARCHIVE_BLOCK_MAX_BYTE>("ONE_ARCHIVE_BLOCK_MAX_BYTE");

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

    Lua::Module(module, "IPLocator").Enum<IPLocator::Result>("Result");
    BindMonoSingleton<IPLocator>(module, "MonoSingleton_DAvevorizi_IPLocator");
    module.Enum<PermissionTypeEnum>("PermissionTypeEnum");

    module.Library("PermissionTypeCustom")
        .Method<Pick<PermissionTypeCustom::Type(int)>(&PermissionTypeCustom::Get),
                Pick<PermissionTypeCustom::Type(int, Text, Text)>(&PermissionTypeCustom::Get),
                Pick<PermissionTypeCustom::Type(int, Text, Text, Text, Text)>(&PermissionTypeCustom::Get)>("Get");
}

}  // namespace Bindings::Classes
