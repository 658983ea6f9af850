#include "frame/packs/ab_resource.h"

#include <algorithm>

#include "frame/base/log.h"
#include "frame/packs/bundle_aes_stream.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/resource_mgr.h"

namespace DAvevorizi {

using Engine::Format;

bool ABResource::Pending() const {
    return loadStatus == EResourceLoadStatus::Wait || loadStatus == EResourceLoadStatus::Loading ||
           loadStatus == EResourceLoadStatus::WaitDependencies;
}

void ABResource::Load() {
    if (loadStatus == EResourceLoadStatus::WaitDependencies)
        return Log::Warning(Format("Load AB({0}) in loop", m_name));
    if (!Pending()) return;
    for (const auto& needed : ResourceMgr::Instance()->GetOrCreateDependencies(m_name)) {
        needed->m_beDependencies.insert(this);
        m_dependencies.push_back(needed.get());
    }
    loadStatus = EResourceLoadStatus::WaitDependencies;
    for (ABResource* needed : m_dependencies) needed->Load();
    LoadCompeleted(Open());
}

std::shared_ptr<Engine::Bundle> ABResource::Open() const try {
    std::string path = ResourceMgr::Instance()->GetFullResourcePath(m_name);
    std::unique_ptr<Engine::Stream> file;
    try {
        file = std::make_unique<Engine::FileStream>(path);
    } catch (const Engine::Error&) {
        Log::Error(Format("Load AB failed：{0}", path));
    }
    auto bundle =
        file ? Engine::Bundle::FromStream(std::make_shared<BundleAesStream>(std::move(file), BundleKey()))
             : nullptr;
    if (bundle)
        bundle->damaged.Add([name = m_name] { ResourceMgr::Instance()->unreadable(name); });
    else
        ResourceMgr::Instance()->unreadable(m_name);
    return bundle;
} catch (const Engine::Error&) {
    ResourceMgr::Instance()->unreadable(m_name);
    throw;
}

void ABResource::Reopen() {
    std::erase_if(m_assets,
                  [](const auto& entry) { return entry.second->LoadStatus() == EAssetLoadStatus::Error; });
    if (m_bundle) m_bundle->Unload(Engine::LoadedAssets::Keep);
    m_bundle = Open();
    loadStatus = m_bundle ? EResourceLoadStatus::Done : EResourceLoadStatus::Error;
}

void ABResource::ForgetFailure() {
    if (loadStatus != EResourceLoadStatus::Error && loadStatus != EResourceLoadStatus::WaitDependencies)
        return;
    LeaveDependencies();
    loadStatus = EResourceLoadStatus::Wait;
}

void ABResource::LeaveDependencies() {
    for (ABResource* needed : std::exchange(m_dependencies, {})) needed->m_beDependencies.erase(this);
}

void ABResource::LoadCompeleted(std::shared_ptr<Engine::Bundle> bundle) {
    m_bundle = std::move(bundle);
    loadStatus = m_bundle ? EResourceLoadStatus::Done : EResourceLoadStatus::Error;
    if (m_bundle)
        for (const auto& [name, asset] : m_assets) {
            if (asset->LoadStatus() == EAssetLoadStatus::Wait)
                asset->SetLoading(m_bundle->FindAsync(asset->AskedFor().name, asset->AskedFor().wanted));
            else
                Log::Error("bundle load completed! but wait_load_assets status not EAssetLoadStatus.Wait");
        }
    if (auto waiting = std::exchange(m_bundleLoadedCallback, {})) waiting();
}

void ABResource::RegisterBundleLoadedCallback(const BundleLoadedHandler& callback) {
    if (!callback) return;
    if (Pending())
        m_bundleLoadedCallback += callback;
    else if (loadStatus == EResourceLoadStatus::Done)
        callback();
    else
        Log::Error(Format("Register Bundle({0}) Loaded Callback Failed ", m_name));
}

std::shared_ptr<ABAsset> ABResource::GetOrCreateAsset(const std::string& name) {
    auto& asset = m_assets[name];
    if (!asset) asset = std::make_shared<ABAsset>(name, weak_from_this());
    asset->ForgetUnloaded();
    return asset;
}

// A picture's texture and its sprite share a name, so the second of them gets a record of its own.
std::shared_ptr<ABAsset> ABResource::RecordOf(const std::string& name, const Engine::WantedClass& wanted) {
    auto asset = GetOrCreateAsset(name);
    if (asset->IsAnother(wanted)) asset = GetOrCreateAsset(Format("{0} ({1})", name, wanted.name));
    if (asset->AskedFor().name.empty()) asset->AskFor(name, wanted);
    return asset;
}

std::shared_ptr<ABAsset> ABResource::LoadAsset(const std::string& name, Engine::WantedClass wanted) {
    if (loadStatus != EResourceLoadStatus::Done) return nullptr;
    auto asset = RecordOf(name, wanted);
    switch (asset->LoadStatus()) {
        case EAssetLoadStatus::Wait:
        case EAssetLoadStatus::Loading:
            asset->SetLoaded(m_bundle->Find(name, wanted));
            break;
        case EAssetLoadStatus::Done:
            break;
        default:
            Log::Error(Format("Load asset({0}) in bundle({1}) failed", name, m_name));
    }
    return asset;
}

void ABResource::LoadAssetAsync(const std::string& name, Engine::WantedClass wanted,
                                const AssetLoadedHandler& handler) {
    if (loadStatus == EResourceLoadStatus::None || loadStatus == EResourceLoadStatus::Error) {
        Log::Error(Format("LoadAsync asset({0}) in bundle({1}) failed --> bundle load failed", name, m_name));
        return handler(nullptr);
    }
    auto asset = RecordOf(name, wanted);
    asset->Use();
    switch (asset->LoadStatus()) {
        case EAssetLoadStatus::Wait:
            asset->RegisterLoadedCallback(handler);
            if (loadStatus == EResourceLoadStatus::Done) asset->SetLoading(m_bundle->FindAsync(name, wanted));
            break;
        case EAssetLoadStatus::Loading:
        case EAssetLoadStatus::Done:
            asset->RegisterLoadedCallback(handler);
            break;
        default:
            Log::Error(Format("LoadAsync asset({0}) in bundle({1}) failed", name, m_name));
            handler(asset);
    }
}

void ABResource::LoadAllAssets() {
    if (allLoadStatus != EAssetLoadStatus::Wait && allLoadStatus != EAssetLoadStatus::Loading) return;
    if (loadStatus == EResourceLoadStatus::Wait || loadStatus == EResourceLoadStatus::Loading) Load();
    if (loadStatus != EResourceLoadStatus::Done) {
        constexpr const char* names[] = {"None", "Wait", "Loading", "WaitDependencies", "Done", "Error"};
        return Log::Error(Format("LoadAllAssets in bundle({0}) failed --> AB LoadStatus = {1}", m_name,
                                 names[static_cast<int>(loadStatus)]));
    }
    m_bundle->LoadAll();
    AllAssetsLoadCompeleted();
}

void ABResource::LoadAllAssetsAsync(const AllAssetsLoadedHandler& callback) {
    switch (allLoadStatus) {
        case EAssetLoadStatus::None:
        case EAssetLoadStatus::Error:
            if (callback) callback(false);
            return Log::Error(Format("LoadAllAssetAsync In Bundle({0}) failed --> last load failed", m_name));
        case EAssetLoadStatus::Done:
            if (callback) callback(true);
            return;
        case EAssetLoadStatus::Loading:
            return RegisterAllAssetsLoadedCallback(callback);
        case EAssetLoadStatus::Wait:
            break;
    }
    RegisterAllAssetsLoadedCallback(callback);
    if (Pending()) {
        RegisterBundleLoadedCallback([this] { LoadAllAssetsAsync(nullptr); });
    } else if (loadStatus == EResourceLoadStatus::Done) {
        allLoadStatus = EAssetLoadStatus::Loading;
        m_bundle->LoadAllAsync()->completed.Add([self = shared_from_this()] {
            if (self->allLoadStatus == EAssetLoadStatus::Loading) self->AllAssetsLoadCompeleted();
        });
    } else {
        Log::Error(Format("LoadAllAssetAsync In Bundle({0}) failed --> Bundle Load Failed", m_name));
    }
}

void ABResource::RegisterAllAssetsLoadedCallback(const AllAssetsLoadedHandler& callback) {
    m_allAssetLoadedCallback += callback;
}

void ABResource::AllAssetsLoadCompeleted() {
    allLoadStatus = EAssetLoadStatus::Done;
    if (auto waiting = std::exchange(m_allAssetLoadedCallback, {})) waiting(true);
}

bool ABResource::CanRecycle() const {
    return IsCompleted() && !HasBeDepend() &&
           std::ranges::all_of(m_assets, [](const auto& entry) { return entry.second->RefCount() == 0; });
}

void ABResource::FreeAsset(const std::shared_ptr<ABAsset>& asset) {
    if (!asset->CanRecycle())
        return Log::Warning(
            Format("Free Asset RefCount > 0 ! asset = {0} bundle = {1}", asset->Name(), m_name));
    auto found = m_assets.find(asset->Name());
    if (found == m_assets.end() || found->second != asset)
        return Log::Error(Format("Free Asset Error! asset = {0} bundle = {1}", asset->Name(), m_name));
    m_assets.erase(found);
    ABAsset::Free(asset, true);
    allLoadStatus = EAssetLoadStatus::None;
}

void ABResource::Free(const std::shared_ptr<ABResource>& resource) {
    if (!resource || resource->loadStatus == EResourceLoadStatus::None) return;
    resource->LeaveDependencies();
    for (const auto& [name, asset] : std::exchange(resource->m_assets, {})) ABAsset::Free(asset, false);
    if (resource->m_bundle) resource->m_bundle->Unload(Engine::LoadedAssets::Unload);
    resource->m_bundle = nullptr;
    resource->m_bundleLoadedCallback = nullptr;
    resource->m_allAssetLoadedCallback = nullptr;
    resource->loadStatus = EResourceLoadStatus::None;
    resource->allLoadStatus = EAssetLoadStatus::None;
}

}  // namespace DAvevorizi
