#include "engine/assets/resources.h"

namespace Engine {

std::shared_ptr<Bundle> Resources::bundle_;

void Resources::Open(std::shared_ptr<Bundle> bundle) {
    // A worker may still hold it, and a game that begins anew opens the same one again.
    if (bundle_) bundle_->Unload(LoadedAssets::Keep);
    bundle_ = std::move(bundle);
}

Ref<Asset> Resources::Find(const std::string& path, WantedClass wanted) {
    return bundle_ ? bundle_->Find(path, wanted) : nullptr;
}

}  // namespace Engine
