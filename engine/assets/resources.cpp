#include "engine/assets/resources.h"

namespace Engine {

std::shared_ptr<Bundle> Resources::bundle_;

void Resources::Open(std::shared_ptr<Bundle> bundle) { bundle_ = std::move(bundle); }

Ref<Asset> Resources::Find(const std::string& path, WantedClass wanted) {
    return bundle_ ? bundle_->Find(path, wanted) : nullptr;
}

}  // namespace Engine
