#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/bundle.h"
#include "engine/scene/scene_object.h"

namespace DAvevorizi {

class ABAsset;
class ABResource;

enum class EAssetLoadStatus { None, Wait, Loading, Done, Error };

// Told also when the load failed; then the record isn't Done, or there is none.
using AssetLoadedHandler = Engine::Delegate<void(const std::shared_ptr<ABAsset>&), struct AssetLoadedName>;

// One asset of a bundle: how far its load is, who uses it and which objects were made of it.
class ABAsset : public std::enable_shared_from_this<ABAsset> {
public:
    ABAsset(std::string name, std::weak_ptr<ABResource> parent)
        : m_name(std::move(name)), m_parent(std::move(parent)) {}

    const std::string& Name() const { return m_name; }
    std::shared_ptr<ABResource> Parent() const { return m_parent.lock(); }  // None once it is freed.
    EAssetLoadStatus LoadStatus() const { return m_status; }
    int RefCount() const { return m_refCount; }

    // What is asked of the bundle; the record's own name may be longer.
    struct Asked {
        std::string name;
        Engine::WantedClass wanted;
    };
    const Asked& AskedFor() const { return m_asked; }
    void AskFor(const std::string& name, const Engine::WantedClass& wanted) { m_asked = {name, wanted}; }
    bool IsAnother(const Engine::WantedClass& wanted) const;

    // Somebody may have unloaded the asset itself; then it waits for its next load.
    void ForgetUnloaded() {
        if (m_status == EAssetLoadStatus::Done && !m_asset) m_status = EAssetLoadStatus::Wait;
    }
    // Both only while it waits for its load.
    void SetLoading(std::shared_ptr<Engine::AssetRequest> request);
    void SetLoaded(const Engine::Ref<Engine::Asset>& asset);

    void RegisterLoadedCallback(const AssetLoadedHandler& handler);
    void UnregisterLoadedCallback(const AssetLoadedHandler& handler) { m_loadedCallback -= handler; }

    void Use() { ++m_refCount; }
    void UnUse() { --m_refCount; }

    // The asset itself, or a new object made of a template. It counts as used until Free.
    Engine::Ref<Engine::Object> Get(const Engine::Ref<Engine::SceneObject>& parent);
    // Destroys what was made of a template. True when the object is finished with.
    bool Free(const Engine::Ref<Engine::Object>& object);
    const std::vector<Engine::Ref<Engine::SceneObject>>& GetClones() const { return m_clones; }

    // A template is never freed alone, but with its bundle.
    bool CanRecycle() const;
    // Ends the record. With `unload` its asset waits to be dropped from memory.
    static void Free(const std::shared_ptr<ABAsset>& asset, bool unload);

private:
    bool Pending() const {
        return m_status == EAssetLoadStatus::Wait || m_status == EAssetLoadStatus::Loading;
    }
    void OnRequestDone(const Engine::AssetRequest& request);
    std::string BundleName() const;

    std::string m_name;
    std::weak_ptr<ABResource> m_parent;
    EAssetLoadStatus m_status = EAssetLoadStatus::Wait;
    int m_refCount = 0;
    Asked m_asked;
    Engine::Ref<Engine::Asset> m_asset;
    std::shared_ptr<Engine::AssetRequest> m_request;
    AssetLoadedHandler m_loadedCallback;
    std::vector<Engine::Ref<Engine::SceneObject>> m_clones;
};

}  // namespace DAvevorizi
