/*
 * Publishes the resource manager and the scene loader to Lua under DAvevorizi. Calls that need no
 * adapting go to ResourceMgr's members; loads that take callbacks, parents or places go through
 * free functions such as LoadAsync, LoadPrefab and Preload, which stand between the script and the
 * manager. The manager is bound as a class derived from its singleton base, and that base is then
 * bound too.
 */
#include "bindings/resource_loads.h"
#include "bindings/singletons.h"
#include "frame/packs/scene_load_agent.h"

namespace Bindings::Classes {

using namespace DAvevorizi;
using namespace Engine;

void davevorizi_resources(const Lua::Module& global) {
    const Lua::Module module(global, "DAvevorizi");
    // Several functions under one name are the forms a script may call: LoadPrefabAsync has five,
    // LoadPrefab three. LoadAsync is a template made once for each kind of asset, so a new kind
    // needs its own line here. LoadVideoAsync is made for two kinds of callback, a Lua::Function
    // and a VideoLoaded.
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

    // Lua can't write a template argument, so Singleton<ResourceMgr>, the base named in the class
    // above, gets a flat name that spells it out.
    BindSingleton<ResourceMgr>(module, "Singleton_DAvevorizi_ResourceMgr");

    // Unlike the classes reached through a singleton, an agent is made by the script with New.
    module.Class<SceneLoadAgent>("SceneLoadAgent")
        .Method<&SceneLoadAgent::LoadSceneAsync>("LoadSceneAsync")
        .Method<&SceneLoadAgent::LoadScene>("LoadScene")
        .New();
}

}  // namespace Bindings::Classes
