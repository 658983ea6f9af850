#pragma once

#include <map>
#include <set>

#include "frame/packs/ab_asset.h"

namespace DAvevorizi {

enum class EResourceLoadStatus { None, Wait, Loading, WaitDependencies, Done, Error };

using BundleLoadedHandler = Engine::Delegate<void(), struct BundleLoadedName>;
using AllAssetsLoadedHandler = Engine::Delegate<void(bool success), struct AllAssetsLoadedName>;

// One bundle that was asked for: how far its load is, what it depends on, and the records of its assets.
class ABResource : public std::enable_shared_from_this<ABResource> {
public:
    explicit ABResource(std::string hashedName) : m_name(std::move(hashedName)) {}

    const std::string& ABName() const { return m_name; }
    EResourceLoadStatus LoadStatus() const { return loadStatus; }
    bool IsCompleted() const {
        return loadStatus == EResourceLoadStatus::Done || loadStatus == EResourceLoadStatus::Error;
    }

    // Loads the bundle's dependencies first. Bundles that need each other in a circle are loaded all the
    // same. Throws when the manifest isn't loaded or the file is damaged.
    void Load();
    void LoadAsync() { Load(); }
    void ForgetFailure();  // A load that failed may be tried again.
    void RegisterBundleLoadedCallback(const BundleLoadedHandler& callback);
    // After the file was replaced. Assets that are loaded stay, and those that failed may be asked for again.
    void Reopen();

    std::shared_ptr<ABAsset> LoadAsset(const std::string& name, Engine::WantedClass wanted);
    void LoadAssetAsync(const std::string& name, Engine::WantedClass wanted,
                        const AssetLoadedHandler& handler);
    std::shared_ptr<ABAsset> GetOrCreateAsset(const std::string& name);

    // Brings all assets into memory ahead of their use.
    void LoadAllAssets();
    void LoadAllAssetsAsync(const AllAssetsLoadedHandler& callback);
    void RegisterAllAssetsLoadedCallback(const AllAssetsLoadedHandler& callback);

    // Nobody uses its assets, and no loaded bundle depends on it.
    bool CanRecycle() const;
    bool HasBeDepend() const { return !m_beDependencies.empty(); }

    void FreeAsset(const std::shared_ptr<ABAsset>& asset);
    static void Free(const std::shared_ptr<ABResource>& resource);

private:
    std::shared_ptr<ABAsset> RecordOf(const std::string& name, const Engine::WantedClass& wanted);
    void LeaveDependencies();
    std::shared_ptr<Engine::Bundle> Open() const;
    void LoadCompeleted(std::shared_ptr<Engine::Bundle> bundle);
    void AllAssetsLoadCompeleted();
    bool Pending() const;

    std::string m_name;
    EResourceLoadStatus loadStatus = EResourceLoadStatus::Wait;
    EAssetLoadStatus allLoadStatus = EAssetLoadStatus::Wait;
    std::map<std::string, std::shared_ptr<ABAsset>> m_assets;
    std::shared_ptr<Engine::Bundle> m_bundle;
    std::vector<ABResource*> m_dependencies;
    std::set<ABResource*> m_beDependencies;
    BundleLoadedHandler m_bundleLoadedCallback;
    AllAssetsLoadedHandler m_allAssetLoadedCallback;
};

}  // namespace DAvevorizi
