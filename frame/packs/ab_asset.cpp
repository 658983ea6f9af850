#include "frame/packs/ab_asset.h"

#include "frame/base/log.h"
#include "frame/packs/ab_resource.h"
#include "frame/packs/resource_mgr.h"

namespace DAvevorizi {

using Engine::Ref;

namespace {

// Who brings a record from one state into another that can't follow has made a mistake.
[[noreturn]] void RefuseState() { throw Engine::Error("待处理"); }

}  // namespace

std::string ABAsset::BundleName() const {
    auto parent = Parent();
    return parent ? parent->ABName() : "";
}

bool ABAsset::IsAnother(const Engine::WantedClass& wanted) const {
    if (m_asset) return wanted.fits && !wanted.fits(*m_asset);
    bool anyWillDo = wanted.name == Engine::TypeName<Engine::Asset>();
    return !anyWillDo && !m_asked.name.empty() && wanted.name != m_asked.wanted.name;
}

void ABAsset::SetLoading(std::shared_ptr<Engine::AssetRequest> request) {
    if (m_status != EAssetLoadStatus::Wait) RefuseState();
    m_status = EAssetLoadStatus::Loading;
    m_request = std::move(request);
    m_request->completed.Add(
        [self = shared_from_this(), asked = m_request.get()] { self->OnRequestDone(*asked); });
}

void ABAsset::OnRequestDone(const Engine::AssetRequest& request) {
    if (m_status != EAssetLoadStatus::Loading || m_request.get() != &request) return;
    if (!request.Result()) Log::Error(Engine::Format("LoadAsync Asset({0}) Failed!", m_name));
    SetLoaded(request.Result());
}

void ABAsset::SetLoaded(const Ref<Engine::Asset>& asset) {
    if (!Pending()) RefuseState();
    m_asset = asset;
    m_request = nullptr;
    m_status = asset ? EAssetLoadStatus::Done : EAssetLoadStatus::Error;
    if (!asset) ResourceMgr::Instance()->unreadable(BundleName());  // Its name may be what is damaged.
    if (auto waiting = std::exchange(m_loadedCallback, {})) waiting(shared_from_this());
}

void ABAsset::RegisterLoadedCallback(const AssetLoadedHandler& handler) {
    if (!handler) return;
    if (Pending())
        m_loadedCallback += handler;
    else
        handler(shared_from_this());
}

Ref<Engine::Object> ABAsset::Get(const Ref<Engine::SceneObject>& parent) {
    if (m_status != EAssetLoadStatus::Done) return nullptr;
    Use();
    auto prototype = m_asset.As<Engine::Template>();
    if (!prototype) return m_asset;
    return m_clones.emplace_back(prototype->Root().Clone(parent.Get()));
}

bool ABAsset::Free(const Ref<Engine::Object>& object) {
    if (m_status != EAssetLoadStatus::Done) {
        Log::Error(Engine::Format("Destroy obj failed --> ABAsset not load done ! ab = {0} asset = {1}",
                                  BundleName(), m_name));
    } else {
        UnUse();
        if (m_refCount < 0) {
            m_refCount = 0;
            Log::Error(Engine::Format("RefCount < 0 ! Asset = {0} Bundle = {1}", m_name, BundleName()));
        }
        if (object && object == m_asset) return m_refCount == 0;
    }
    // An object that is gone already equals every other one that is gone.
    std::erase(m_clones, object.As<Engine::SceneObject>());
    if (auto instance = object.As<Engine::SceneObject>()) instance->Destroy();
    return true;
}

bool ABAsset::CanRecycle() const {
    bool loaded = m_status == EAssetLoadStatus::Done || m_status == EAssetLoadStatus::Error;
    auto parent = Parent();
    return loaded && parent && m_refCount == 0 && !m_asset.As<Engine::Template>() && !parent->HasBeDepend();
}

void ABAsset::Free(const std::shared_ptr<ABAsset>& asset, bool unload) {
    if (!asset || asset->m_status == EAssetLoadStatus::None) return;
    if (unload && asset->m_asset) ResourceMgr::Instance()->AddUnload(asset->m_asset);
    for (const auto& clone : std::exchange(asset->m_clones, {}))
        if (clone) clone->Destroy();
    asset->m_status = EAssetLoadStatus::None;
    asset->m_refCount = 0;
    asset->m_parent.reset();
    asset->m_asset = nullptr;
    asset->m_request = nullptr;
    asset->m_loadedCallback = nullptr;
}

}  // namespace DAvevorizi
