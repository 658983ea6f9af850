/*
 * Loads bundles and their assets in small steps, driven by Update. Create enters a bundle and the
 * bundles it needs in _loadingPool; there each is opened, waits for its dependencies and fetches
 * its assets one at a time, until it moves to _loadedPool with nothing left to load. A new asset
 * sends it back. Callers' bundle names are put into lower case first, as both pools are searched
 * by exact name.
 */
#include "frame/packs/resource_pool.h"

#include <algorithm>

#include "frame/base/log.h"
#include "frame/packs/resource_mgr.h"

namespace DAvevorizi {
namespace {

using Engine::Format;
using Engine::ToLower;

std::shared_ptr<AssetWrapper> FindAsset(const std::vector<std::shared_ptr<AssetWrapper>>& assets,
                                        const std::string& name) {
    auto found =
        std::ranges::find(assets, ToLower(name), [](const auto& asset) { return ToLower(asset->Name()); });
    return found == assets.end() ? nullptr : *found;
}

}  // namespace

std::shared_ptr<ResourcePool::Resource> ResourcePool::Start(const std::string& name) {
    if (auto found = _loadedPool.find(name); found != _loadedPool.end()) return found->second;
    auto found = std::ranges::find(_loadingPool, name, &Resource::name);
    if (found != _loadingPool.end()) return *found;
    auto resource = std::make_shared<Resource>(name);
    // Must be in the pool before its dependencies are started: two bundles that need each other
    // would otherwise start one another without end.
    _loadingPool.push_back(resource);
    if (auto manager = ResourceMgr::Instance(); manager->ManifestLoaded())
        resource->dependencies = manager->Manifest()->DirectDependencies(name);
    for (const std::string& needed : resource->dependencies) Start(needed);
    return resource;
}

void ResourcePool::Create(const std::string& bundle, std::shared_ptr<AssetWrapper> asset) {
    auto resource = Start(ToLower(bundle));
    if (!asset) return;
    auto known = FindAsset(resource->loaded, asset->Name());
    if (!known) known = FindAsset(resource->loading, asset->Name());
    if (known) return known->Join(*asset);
    resource->loading.push_back(std::move(asset));
    // Only _loadingPool is stepped, so a loaded bundle has to go back there for the new asset.
    if (_loadedPool.erase(resource->name)) _loadingPool.push_back(resource);
}

void ResourcePool::CreateSync(const std::string& bundle) {
    std::string name = ToLower(bundle);
    if (_loadedPool.contains(name)) return;
    auto resource = std::make_shared<Resource>(name);
    Open(*resource);
    // A failed bundle isn't kept, so the next call tries again.
    if (!resource->failed) _loadedPool[name] = resource;
}

void ResourcePool::Update() {
    auto ended = std::ranges::find_if(_loadingPool, [](const auto& resource) {
        return resource->failed || (resource->bundle && resource->loading.empty());
    });
    // One ended bundle is dealt with per call, and nothing is stepped in that call.
    if (ended != _loadingPool.end()) {
        if (!(*ended)->failed) _loadedPool[(*ended)->name] = *ended;
        _loadingPool.erase(ended);
        return;
    }
    // Walks a copy, since a callback run by Finish may call Create, which adds to _loadingPool.
    for (const auto& resource : std::vector(_loadingPool)) Step(*resource);
}

void ResourcePool::Step(Resource& resource) {
    if (!resource.bundle) {
        Open(resource);
    } else if (!resource.request) {
        if (!DependenciesOpen(resource)) return;
        // The list can't be empty here: Update steps nothing while the pool has an open bundle
        // without assets to load.
        const AssetWrapper& next = *resource.loading.front();
        resource.request = resource.bundle->FindAsync(next.Name(), next.Wanted());
    } else if (resource.request->Done()) {
        Finish(resource);
    }
}

// A dependency is struck off once its own bundle is open, even if that one still waits, so bundles
// that need each other get through. A failed one is logged and struck off too, and loading goes on
// without it.
bool ResourcePool::DependenciesOpen(Resource& resource) {
    std::erase_if(resource.dependencies, [&](const std::string& needed) {
        if (_loadedPool.contains(needed)) return true;
        auto found = std::ranges::find(_loadingPool, needed, &Resource::name);
        if (found != _loadingPool.end() && !(*found)->failed) return (*found)->bundle != nullptr;
        Log::Error(Format("Dependence-{0} of {1} load failed", needed, resource.name));
        return true;
    });
    return resource.dependencies.empty();
}

void ResourcePool::Open(Resource& resource) {
    resource.bundle = Engine::Bundle::FromFile(ResourceMgr::Instance()->GetFullResourcePath(resource.name));
    resource.failed = !resource.bundle;
    if (resource.failed) Log::Error(Format("Bundle-{0} load failed", resource.name));
}

void ResourcePool::Finish(Resource& resource) {
    auto asset = resource.loading.front();
    auto result = std::exchange(resource.request, nullptr)->Result();
    resource.loading.erase(resource.loading.begin());
    if (!result)
        return Log::Error(Format("Asset-{0} in bundle-{1} load failed.", asset->Name(), resource.name));
    // Both lists are brought up to date before SetResult, so a callback that asks for the same
    // name finds it loaded.
    resource.loaded.push_back(asset);
    asset->SetResult(result);
}

void ResourcePool::RecycleAll() {
    for (const auto& [name, resource] : std::exchange(_loadedPool, {}))
        resource->bundle->Unload(Engine::LoadedAssets::Unload);
}

Engine::Ref<Engine::Asset> ResourcePool::LoadAssetSync(const std::string& bundle, AssetType type,
                                                       const std::string& asset) {
    auto found = _loadedPool.find(ToLower(bundle));
    if (found == _loadedPool.end()) return nullptr;
    Resource& resource = *found->second;
    if (auto known = FindAsset(resource.loaded, asset)) return known->Result();
    auto wrapper = std::make_shared<AssetWrapper>(type, asset);
    auto result = resource.bundle->Find(asset, wrapper->Wanted());
    if (!result) {
        Log::Error(Format("Bundle-{0} does not contain asset-{1}.", resource.name, asset));
        return nullptr;
    }
    wrapper->SetResult(result);
    // Kept so that a later Create or LoadAssetSync of that name finds it.
    resource.loaded.push_back(wrapper);
    return result;
}

}  // namespace DAvevorizi
