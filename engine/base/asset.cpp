/*
 * Owns the assets in one list, where each knows its own slot, so that Unload can take one out
 * without a search. Assets that called LiveWhileHeld are also listed weakly, and
 * ReleaseNoLongerHeld unloads those whose reference count fell to zero.
 */
#include "engine/base/asset.h"

#include <vector>

namespace Engine {
namespace {

std::vector<std::unique_ptr<Asset>>& Assets() {
    static std::vector<std::unique_ptr<Asset>> assets;
    return assets;
}

std::vector<WeakRef<Asset>>& LivingWhileHeld() {
    static std::vector<WeakRef<Asset>> assets;
    return assets;
}

}  // namespace

const std::vector<std::unique_ptr<Asset>>& Asset::All() { return Assets(); }

void Asset::Keep(std::unique_ptr<Asset> asset) {
    asset->slot_ = Assets().size();
    Assets().push_back(std::move(asset));
}

void Asset::LiveWhileHeld() { LivingWhileHeld().emplace_back(Ref<Asset>(this)); }

void Asset::ReleaseNoLongerHeld() {
    std::erase_if(LivingWhileHeld(), [](const WeakRef<Asset>& entry) {
        const Ref<Asset>& asset = entry.Get();
        if (asset && asset->ReferenceCount() > 0) return false;
        if (asset) asset->Unload();
        // Entries whose asset was unloaded in some other way are dropped here as well.
        return true;
    });
}

void Asset::Unload() {
    EmptyReferences();
    auto& assets = Assets();
    std::size_t slot = slot_;
    std::swap(assets[slot], assets.back());
    assets[slot]->slot_ = slot;
    // The asset is destroyed only when this function returns, after the list is whole again, since
    // its destructor may let go of other assets.
    auto gone = std::move(assets.back());
    assets.pop_back();
}

std::size_t Asset::ReleaseUnreferenced() {
    std::size_t before = Assets().size();
    // One asset may hold another, so go on until a round finds nothing.
    for (bool found = true; found;) {
        found = false;
        for (std::size_t i = Assets().size(); i-- > 0;) {
            // The index is checked again in case an unload took more than one asset out of the
            // list.
            if (i >= Assets().size() || Assets()[i]->ReferenceCount() > 0) continue;
            Assets()[i]->Unload();
            found = true;
        }
    }
    return before - Assets().size();
}

}  // namespace Engine
