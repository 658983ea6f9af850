#pragma once

#include <optional>
#include <unordered_map>

#include "engine/assets/bundle_manifest.h"
#include "engine/assets/text_asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/draw/material.h"
#include "engine/film/video_clip.h"
#include "engine/scene/timeline_asset.h"
#include "frame/base/singleton.h"
#include "frame/packs/ab_resource.h"

namespace DAvevorizi {

// A loaded asset or a new object on its way to who asked. It isn't called when the load fails.
template <class T>
using Loaded = Engine::Delegate<void(const Engine::Ref<T>&), struct LoadedName>;
using PreloadedHandler =
    Engine::Delegate<void(const std::string& bundle, bool success), struct PreloadedName>;

// Hands out all that the game shows and plays, by bundle and name, from the enciphered bundles in the app's
// persistent folder. What it hands out counts as used until FreeObj; Recycle then unloads what nobody uses.
//
//     auto icon = ResourceMgr::Instance()->LoadSprite("UI_Shop", "coin");
//     ...
//     ResourceMgr::Instance()->FreeObj(icon, false);
class ResourceMgr : public Singleton<ResourceMgr> {
public:
    using SceneObject = Engine::SceneObject;
    using Parent = Engine::Ref<SceneObject>;
    using Name = const std::string&;

    static constexpr const char* File_Symbol = "__";
    static constexpr const char* assetsPackageName = "r41.zip";
    static constexpr const char* miniAssetsPackageName = "r41mini.zip";

    void Init() override;
    const std::string& AssetsPath() const { return _baseAssetsPath; }
    const std::string& InternalAssetsPath() const { return _internalAssetsPath; }
    const std::string& PackageTempPath() const { return _packageTempPath; }

    // Reads which bundle needs which. Nothing can be loaded before.
    void InitManifest();
    bool ContainsManifest() const;
    bool ManifestLoaded() const { return static_cast<bool>(_manifest); }
    const Engine::Ref<Engine::BundleManifest>& Manifest() const { return _manifest; }
    std::vector<std::string> GetDependencies(Name hashedName) const;  // Indirect ones, too.

    // An asset, or for a SceneObject a new one made of the template of that name. Nothing when it fails.
    template <class T>
    Engine::Ref<T> GetAsset(Name bundle, Name asset, const Parent& parent = nullptr) {
        return Fitting<T>(Get(bundle, asset, Wanted<T>(), parent));
    }
    template <class T>
    void GetAssetAsync(Name bundle, Name asset, const Parent& parent, const Loaded<T>& callback) {
        GetAsync(bundle, asset, Wanted<T>(), parent, [callback](const Engine::Ref<Engine::Object>& object) {
            if (auto fitting = Fitting<T>(object)) callback(fitting);
        });
    }

    // For those who learn the class only when the game runs.
    Engine::Ref<Engine::Object> GetAssetOfClass(Name bundle, Name asset, Engine::WantedClass wanted) {
        return Get(bundle, asset, wanted, nullptr);
    }

    Engine::Ref<SceneObject> LoadPrefab(Name bundle, Name asset, const Parent& parent = nullptr) {
        return GetAsset<SceneObject>(bundle, asset, parent);
    }
    Engine::Ref<SceneObject> LoadPrefab(Name bundle, Name asset, Engine::Vector3 position,
                                        Engine::Quaternion rotation);
    Engine::Ref<Engine::Object> LoadObject(Name bundle, Name asset, const Parent& parent) {
        return GetAsset<Engine::Object>(bundle, asset, parent);
    }
    Engine::Ref<Engine::AnimationClip> LoadAnimationClip(Name bundle, Name asset) {
        return GetAsset<Engine::AnimationClip>(bundle, asset);
    }
    Engine::Ref<Engine::Sprite> LoadSprite(Name bundle, Name asset) {
        return GetAsset<Engine::Sprite>(bundle, asset);
    }
    Engine::Ref<Engine::Texture> LoadTexture(Name bundle, Name asset) {
        return GetAsset<Engine::Texture>(bundle, asset);
    }
    Engine::Ref<Engine::AudioClip> LoadAudio(Name bundle, Name asset) {
        return GetAsset<Engine::AudioClip>(bundle, asset);
    }
    Engine::Ref<Engine::TextAsset> LoadTextAsset(Name bundle, Name asset) {
        return GetAsset<Engine::TextAsset>(bundle, asset);
    }
    Engine::Ref<Engine::Asset> LoadScriptableAsset(Name bundle, Name asset) {
        return GetAsset<Engine::Asset>(bundle, asset);
    }
    Engine::Ref<Engine::VideoClip> LoadVideo(Name bundle, Name asset) {
        return GetAsset<Engine::VideoClip>(bundle, asset);
    }
    Engine::Ref<Engine::TimelineAsset> LoadTimelineAsset(Name bundle, Name asset) {
        return GetAsset<Engine::TimelineAsset>(bundle, asset);
    }
    Engine::Ref<Engine::Material> LoadMaterial(Name bundle, Name asset) {
        return GetAsset<Engine::Material>(bundle, asset);
    }

    void LoadPrefabAsync(Name bundle, Name asset, const Loaded<SceneObject>& callback) {
        GetAssetAsync(bundle, asset, nullptr, callback);
    }
    void LoadPrefabAsync(Name bundle, Name asset, const Parent& parent, const Loaded<SceneObject>& callback) {
        GetAssetAsync(bundle, asset, parent, callback);
    }
    void LoadPrefabAsync(Name bundle, Name asset, Engine::Vector3 position, Engine::Quaternion rotation,
                         const Loaded<SceneObject>& callback);
    void LoadObjectAsync(Name bundle, Name asset, const Loaded<Engine::Object>& callback,
                         const Parent& parent) {
        GetAssetAsync(bundle, asset, parent, callback);
    }
    void LoadAnimationClipAsync(Name bundle, Name asset, const Loaded<Engine::AnimationClip>& callback) {
        GetAssetAsync(bundle, asset, nullptr, callback);
    }
    void LoadSpriteAsync(Name bundle, Name asset, const Loaded<Engine::Sprite>& callback) {
        GetAssetAsync(bundle, asset, nullptr, callback);
    }
    void LoadTextureAsync(Name bundle, Name asset, const Loaded<Engine::Texture>& callback) {
        GetAssetAsync(bundle, asset, nullptr, callback);
    }
    void LoadAudioAsync(Name bundle, Name asset, const Loaded<Engine::AudioClip>& callback) {
        GetAssetAsync(bundle, asset, nullptr, callback);
    }
    void LoadTextAssetAsync(Name bundle, Name asset, const Loaded<Engine::TextAsset>& callback) {
        GetAssetAsync(bundle, asset, nullptr, callback);
    }
    void LoadVideoAsync(Name bundle, Name asset, const Loaded<Engine::VideoClip>& callback) {
        GetAssetAsync(bundle, asset, nullptr, callback);
    }

    // False for an object that didn't come from here. With `immediate` what is unused now is unloaded at
    // once.
    bool FreeObj(const Engine::Ref<Engine::Object>& obj, bool immediate);
    void AutoFreeObjs(bool flag);                           // Counts what a scene change destroyed as freed.
    void AddUnload(const Engine::Ref<Engine::Asset>& obj);  // Dropped at the next Recycle if nobody holds it.
    // Unloads what was freed, and the bundles that were already unused the last time.
    void Recycle();

    // Told the hashed name of a bundle that gives nothing, or not what was asked for. It may be damaged.
    Engine::Event<const std::string&> unreadable;
    void Reopen(Name hashedName);  // After its file was replaced.

    // Loads whole bundles ahead of their use.
    void Preload(const std::vector<std::string>& bundles, const PreloadedHandler& callback);

    // The paths of the first-run packages after copying them out of the app package; empty when that fails.
    std::string MoveAssetsOut();
    std::string MoveMiniAssetOut();
    bool HasAssetPackageInternal() const;

    std::optional<std::string> LoadTextData(Name path) const;
    void UnregCallback(Name bundle, Name asset);

    int GetResourcesCount() const { return static_cast<int>(_resources.size()); }
    std::string GetFullResourcePath(Name hashedName) const;
    std::shared_ptr<ABResource> GetOrCreateResource(Name hashedName);
    std::vector<std::shared_ptr<ABResource>> GetOrCreateDependencies(Name hashedName);
    std::shared_ptr<ABResource> LoadAssetBundle(Name bundle, bool loadAll);
    std::shared_ptr<ABResource> LoadAssetBundleAsync(Name bundle, bool loadAll,
                                                     const AllAssetsLoadedHandler& callback);

private:
    struct HandedOut {
        Engine::Ref<Engine::Object> object;
        std::shared_ptr<ABAsset> asset;
    };

    template <class T>
    static Engine::WantedClass Wanted() {
        if constexpr (std::same_as<T, SceneObject>)
            return Engine::WantedClass::Of<Engine::Template>();
        else if constexpr (std::same_as<T, Engine::Object>)
            return Engine::WantedClass::Of<Engine::Asset>();
        else
            return Engine::WantedClass::Of<T>();
    }
    // One name may stand for assets of several classes; who gets nothing must not keep one in use.
    template <class T>
    static Engine::Ref<T> Fitting(const Engine::Ref<Engine::Object>& object) {
        auto fitting = object.As<T>();
        if (object && !fitting) Instance()->FreeObj(object, false);
        return fitting;
    }

    Engine::Ref<Engine::Object> Get(Name bundle, Name asset, Engine::WantedClass wanted,
                                    const Parent& parent);
    void GetAsync(Name bundle, Name asset, Engine::WantedClass wanted, const Parent& parent,
                  const Loaded<Engine::Object>& callback);
    Engine::Ref<Engine::Object> InitGetAsset(const std::shared_ptr<ABAsset>& asset, const Parent& parent);
    void ReleaseDestroyed(const HandedOut& gone);
    void TryUnload(const std::shared_ptr<ABAsset>& asset, bool immediate);
    void UnloadIfUnused(const std::shared_ptr<ABResource>& resource);
    void UnloadAllWait();
    void CheckManifest() const;
    std::string MoveOut(const char* package);

    std::string _baseAssetsPath, _internalAssetsPath, _packageTempPath, _manifestPath;
    Engine::Ref<Engine::BundleManifest> _manifest;
    std::map<std::string, std::shared_ptr<ABResource>> _resources, _waitUnloadResources;  // By hashed name.
    std::vector<std::shared_ptr<ABAsset>> _waitUnloadAssets;
    std::unordered_map<const Engine::Object*, HandedOut> _obj_assets;
    std::vector<Engine::WeakRef<Engine::Asset>> _unloads;
};

}  // namespace DAvevorizi
