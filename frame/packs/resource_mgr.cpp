/*
 * Hands out assets and clones from bundles and takes them back. A request goes from the bundle's
 * hashed name to its ABResource, then to an ABAsset, and InitGetAsset enters the object in
 * _obj_assets, where FreeObj finds the asset again. What is no longer used waits in lists until
 * UnloadAllWait, unless it is freed at once. Init must come first, as it sets the paths, then
 * InitManifest, since dependencies can't be looked up without the manifest.
 */
#include "frame/packs/resource_mgr.h"

#include "engine/device/application.h"
#include "frame/base/log.h"
#include "frame/packs/bundle_aes_stream.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/loose_files.h"
#include "native/bridge/java.h"

namespace DAvevorizi {

using Engine::Ref;

namespace {

constexpr const char* tools = "com.brasko.tools.Tools";

// The digest takes longer than all else that it takes to hand out an asset that is loaded.
const std::string& KnownHashedName(const std::string& bundle) {
    // An empty string marks a name not hashed yet, since MD5 in hex is never empty. The reference
    // returned stays good, as this map doesn't move its elements when it grows.
    static std::unordered_map<std::string, std::string> known;
    std::string& hashed = known[bundle];
    if (hashed.empty()) hashed = HashedBundleName(bundle);
    return hashed;
}

// The files of bundles have names that tell people nothing.
void TellMissing(const std::string& bundle, const std::string& asset) {
    Log::Error(Engine::Format("the bundle {0} gives no {1}", bundle, asset));
}

void Place(Engine::SceneObject& object, Engine::Vector3 position, Engine::Quaternion rotation) {
    object.transform.SetPosition(position);
    object.transform.SetRotation(rotation);
}

}  // namespace

void ResourceMgr::Init() {
    std::string persistent = Engine::Application::PersistentFolder().string();
    _baseAssetsPath = persistent + "/abs";
    _internalAssetsPath = Engine::Application::PackagedLocation() + "/abs";
    _packageTempPath = persistent + "/Temp";
    _resources.clear();
    _waitUnloadResources.clear();
    _waitUnloadAssets.clear();
    _obj_assets.clear();
    _unloads.clear();
}

void ResourceMgr::InitManifest() {
    // What couldn't be read may have been mended.
    for (const auto& [name, resource] : _resources) resource->ForgetFailure();
    _manifestPath = _baseAssetsPath + '/' + HashedBundleName("assetbundles");
    if (!std::filesystem::exists(_manifestPath)) return;
    std::unique_ptr<Engine::Stream> file;
    try {
        file = std::make_unique<Engine::FileStream>(_manifestPath);
    } catch (const Engine::Error&) {
        return Log::Error("Manifest Bundle Error. " + _manifestPath);
    }
    // Until here a file that is missing or can't be opened leaves the former manifest in use. From
    // here on a failure leaves none, and CheckManifest throws.
    _manifest = nullptr;
    try {
        auto stream = std::make_shared<BundleAesStream>(std::move(file), BundleKey());
        if (auto bundle = Engine::Bundle::FromStream(stream))
            _manifest = bundle->Load<Engine::BundleManifest>(Engine::BundleManifest::assetName);
    } catch (const Engine::ArgumentError& error) {
        Log::Error(error.what());
    }
    if (!_manifest) Log::Error("can't read the manifest of the bundles");
}

// Looks for the file only; whether a manifest is loaded is what CheckManifest tells.
bool ResourceMgr::ContainsManifest() const { return std::filesystem::exists(_manifestPath); }

void ResourceMgr::CheckManifest() const {
    if (!_manifest) throw Engine::Error("the manifest of the bundles is not loaded");
}

std::vector<std::string> ResourceMgr::GetDependencies(Name hashedName) const {
    CheckManifest();
    return _manifest->AllDependencies(hashedName);
}

std::vector<std::shared_ptr<ABResource>> ResourceMgr::GetOrCreateDependencies(Name hashedName) {
    CheckManifest();
    std::vector<std::shared_ptr<ABResource>> resources;
    for (const std::string& needed : _manifest->DirectDependencies(hashedName))
        resources.push_back(GetOrCreateResource(needed));
    return resources;
}

std::string ResourceMgr::GetFullResourcePath(Name hashedName) const {
    std::string path = _baseAssetsPath + '/' + hashedName;
    // The path is returned all the same, so the caller meets the missing file when opening it.
    if (!std::filesystem::exists(path)) Log::Error("there is no bundle " + hashedName);
    return path;
}

std::shared_ptr<ABResource> ResourceMgr::GetOrCreateResource(Name hashedName) {
    // This makes an empty entry at once, which is then filled from the waiting map or with a new
    // record. Extracting the waiting one brings the same record back into use and keeps it in one
    // map at a time.
    auto& resource = _resources[hashedName];
    if (resource) return resource;
    if (auto waiting = _waitUnloadResources.extract(hashedName))
        resource = waiting.mapped();
    else
        resource = std::make_shared<ABResource>(hashedName);
    return resource;
}

void ResourceMgr::Reopen(Name hashedName) {
    for (const auto* known : {&_resources, &_waitUnloadResources})
        if (auto found = known->find(hashedName); found != known->end()) found->second->Reopen();
}

std::shared_ptr<ABResource> ResourceMgr::LoadAssetBundle(Name bundle, bool loadAll) {
    auto resource = GetOrCreateResource(KnownHashedName(bundle));
    resource->Load();
    if (loadAll) resource->LoadAllAssets();
    return resource;
}

std::shared_ptr<ABResource> ResourceMgr::LoadAssetBundleAsync(Name bundle, bool loadAll,
                                                              const AllAssetsLoadedHandler& callback) {
    auto resource = GetOrCreateResource(KnownHashedName(bundle));
    resource->LoadAsync();
    // Without `loadAll` the callback is never called.
    if (loadAll) resource->LoadAllAssetsAsync(callback);
    return resource;
}

Ref<Engine::Object> ResourceMgr::Get(Name bundle, Name asset, Engine::WantedClass wanted,
                                     const Parent& parent) {
    // Loose files bypass the records, so FreeObj doesn't know such an object and returns false.
    if (LooseFiles::Hold(bundle)) return LooseFiles::Load(bundle, asset, wanted);
    auto record = LoadAssetBundle(bundle, false)->LoadAsset(asset, wanted);
    auto object = record ? InitGetAsset(record, parent) : nullptr;
    if (!object) TellMissing(bundle, asset);
    return object;
}

void ResourceMgr::GetAsync(Name bundle, Name asset, Engine::WantedClass wanted, const Parent& parent,
                           const Loaded<Engine::Object>& callback) {
    if (LooseFiles::Hold(bundle)) {
        // Here the callback runs before this call returns, and when no asset is found it doesn't
        // run at all.
        if (auto object = LooseFiles::Load(bundle, asset, wanted)) callback(object);
        return;
    }
    // The capture copies the names, the parent and the callback, as this may run after the
    // caller's own are gone.
    auto handOut = [=](const std::shared_ptr<ABAsset>& record) {
        if (!record || record->LoadStatus() != EAssetLoadStatus::Done) return TellMissing(bundle, asset);
        record->UnUse();
        callback(Instance()->InitGetAsset(record, parent));
    };
    LoadAssetBundleAsync(bundle, false, nullptr)->LoadAssetAsync(asset, wanted, handOut);
}

Ref<Engine::Object> ResourceMgr::InitGetAsset(const std::shared_ptr<ABAsset>& asset, const Parent& parent) {
    Ref<Engine::Object> object = asset->Get(parent);
    if (!object) return nullptr;
    HandedOut& known = _obj_assets[object.Get()];
    // A new entry is empty, so there is nothing to release. If a clone of one prefab was destroyed
    // and a clone of another now lies at its address, the entry passes to the second, and the
    // first prefab's asset is told that its clone is gone.
    if (known.object != object) {
        // The place in memory belonged to another object, which was destroyed without being freed.
        if (HandedOut former = std::exchange(known, {object, asset}); former.asset) ReleaseDestroyed(former);
    }
    return object;
}

bool ResourceMgr::FreeObj(const Ref<Engine::Object>& obj, bool immediate) {
    if (!obj) return false;
    auto found = _obj_assets.find(obj.Get());
    // The address alone isn't enough, since a new object may lie where a recorded one was.
    if (found == _obj_assets.end() || found->second.object != obj) {
        Log::Warning("FreeObj not resourceMgr create");
        return false;
    }
    // Copied, because erasing the entry destroys the pointer in it while TryUnload still needs the
    // asset.
    auto asset = found->second.asset;
    if (asset->Free(obj)) _obj_assets.erase(found);
    TryUnload(asset, immediate);
    return true;
}

void ResourceMgr::TryUnload(const std::shared_ptr<ABAsset>& asset, bool immediate) {
    if (!immediate) {
        // Only queued; UnloadAllWait asks CanRecycle again, since the asset may be handed out in
        // between.
        if (asset->CanRecycle()) _waitUnloadAssets.push_back(asset);
        return;
    }
    auto resource = asset->Parent();
    if (!resource) return;
    resource->FreeAsset(asset);
    UnloadIfUnused(resource);
}

// `resource` must be the caller's own copy and not a reference into one of the maps, or erasing
// would destroy it before Free.
void ResourceMgr::UnloadIfUnused(const std::shared_ptr<ABResource>& resource) {
    if (!resource->CanRecycle()) return;
    _resources.erase(resource->ABName());
    _waitUnloadResources.erase(resource->ABName());
    ABResource::Free(resource);
}

void ResourceMgr::AutoFreeObjs(bool /*flag*/) {
    // An empty reference here means that the object was destroyed without FreeObj.
    // ReleaseDestroyed may run inside erase_if because it queues the asset at most and leaves
    // _obj_assets alone.
    std::erase_if(_obj_assets, [this](const auto& entry) {
        if (entry.second.object) return false;
        ReleaseDestroyed(entry.second);
        return true;
    });
}

void ResourceMgr::ReleaseDestroyed(const HandedOut& gone) {
    gone.asset->Free(gone.object);
    TryUnload(gone.asset, false);
}

void ResourceMgr::AddUnload(const Ref<Engine::Asset>& obj) { _unloads.emplace_back(obj); }

void ResourceMgr::UnloadAllWait() {
    // Assets come before resources: freeing the last one can leave its resource unused, and
    // UnloadIfUnused then takes it out of the waiting map, so the next loop doesn't free it again.
    // Each list is swapped out before it is walked, so what is added to it meanwhile waits for the
    // next round.
    for (const auto& asset : std::exchange(_waitUnloadAssets, {})) {
        auto resource = asset->Parent();
        if (!resource || !asset->CanRecycle()) continue;
        resource->FreeAsset(asset);
        UnloadIfUnused(resource);
    }
    // CanRecycle isn't asked here, as GetOrCreateResource takes a resource out of this map when it
    // is wanted again.
    for (const auto& [name, resource] : std::exchange(_waitUnloadResources, {})) ABResource::Free(resource);
    // An asset that is still referenced is dropped from the list and needs another AddUnload.
    for (const auto& unload : std::exchange(_unloads, {}))
        if (const auto& asset = unload.Get(); asset && asset->ReferenceCount() == 0) asset->Unload();
}

void ResourceMgr::Recycle() {
    AutoFreeObjs(true);
    UnloadAllWait();
    // Resources are moved to the waiting map only after UnloadAllWait, so they last until its next
    // call and can be taken back by GetOrCreateResource till then.
    for (auto at = _resources.begin(); at != _resources.end();) {
        // Taken before extract, which makes `at` invalid.
        auto next = std::next(at);
        if (at->second->CanRecycle()) _waitUnloadResources.insert(_resources.extract(at));
        at = next;
    }
}

void ResourceMgr::Preload(const std::vector<std::string>& bundles, const PreloadedHandler& callback) {
    Log::Warning("-----------------Start PreLoad----------------------");
    if (bundles.empty()) return Log::Error("there is no list of bundles to preload");
    for (const std::string& bundle : bundles)
        LoadAssetBundleAsync(bundle, true, [bundle, callback](bool success) {
            if (callback) callback(bundle, success);
        });
}

std::string ResourceMgr::MoveOut(const char* package) {
    std::string target = _packageTempPath + '/' + package;
    try {
        std::filesystem::create_directories(_packageTempPath);
        // An older copy goes first, so it can't pass for the new one if copying fails.
        std::filesystem::remove(target);
        auto error = Java::NewObject(tools).Call<std::string>("copyAssetTo", package, target);
        // An error text is only logged and the path still returned; an exception gives an empty
        // path.
        if (!error.empty()) Log::Error(Engine::Format("Move android assets failed: {0}", error));
        return target;
    } catch (const std::exception& error) {
        Log::Error(Engine::Format("Move android assets Exception: {0}", error.what()));
        return "";
    }
}

std::string ResourceMgr::MoveAssetsOut() { return MoveOut(assetsPackageName); }
std::string ResourceMgr::MoveMiniAssetOut() { return MoveOut(miniAssetsPackageName); }

bool ResourceMgr::HasAssetPackageInternal() const {
    return Java::NewObject(tools).Call<bool>("hasAsset", assetsPackageName);
}

std::optional<std::string> ResourceMgr::LoadTextData(Name path) const {
    auto bytes = Engine::ReadFile(path);
    return bytes ? std::optional(Engine::DecodeText(*bytes)) : std::nullopt;
}

void ResourceMgr::UnregCallback(const std::string& /*bundle*/, const std::string& /*asset*/) {
    Log::Error("待处理----------UnregCallback-----------");
}

Ref<Engine::SceneObject> ResourceMgr::LoadPrefab(Name bundle, Name asset, Engine::Vector3 position,
                                                 Engine::Quaternion rotation) {
    auto object = LoadPrefab(bundle, asset);
    if (object) Place(*object, position, rotation);
    return object;
}

void ResourceMgr::LoadPrefabAsync(Name bundle, Name asset, Engine::Vector3 position,
                                  Engine::Quaternion rotation, const Loaded<SceneObject>& callback) {
    LoadPrefabAsync(bundle, asset, [=](const Ref<SceneObject>& object) {
        Place(*object, position, rotation);
        callback(object);
    });
}

}  // namespace DAvevorizi
