#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "frame/packs/asset_wrapper.h"

namespace DAvevorizi {

// Loads plain bundles, which aren't enciphered, from the resource manager's folder, a step with each Update.
// An alternative to the resource manager that the game itself doesn't use.
class ResourcePool {
public:
    // The asset joins one of its name that is on its way, and is served at once from a bundle that is loaded.
    void Create(const std::string& bundle, std::shared_ptr<AssetWrapper> asset = nullptr);
    void CreateSync(const std::string& bundle);  // Needs what it depends on to be there.
    void Update();
    void RecycleAll();  // Unloads all bundles with their assets.

    // From a loaded bundle. Nothing while the asset is being loaded, or when there is none.
    Engine::Ref<Engine::Asset> LoadAssetSync(const std::string& bundle, AssetType type,
                                             const std::string& asset);

private:
    struct Resource {
        std::string name;
        std::shared_ptr<Engine::Bundle> bundle;
        std::vector<std::string> dependencies;  // That may still be closed.
        std::vector<std::shared_ptr<AssetWrapper>> loading, loaded;
        std::shared_ptr<Engine::AssetRequest> request;  // For the first that is loading.
        bool failed = false;
    };

    std::shared_ptr<Resource> Start(const std::string& name);
    void Step(Resource& resource);
    bool DependenciesOpen(Resource& resource);
    void Open(Resource& resource);
    void Finish(Resource& resource);

    std::vector<std::shared_ptr<Resource>> _loadingPool;
    std::map<std::string, std::shared_ptr<Resource>> _loadedPool;
};

}  // namespace DAvevorizi
