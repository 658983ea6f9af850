#pragma once

#include <memory>
#include <string>

#include "engine/assets/bundle.h"

namespace Engine {

// Assets that belong to the app itself, by path without extension: "Tip/Prefab/Tip". Asset::Unload releases
// one again.
class Resources {
public:
    // The bundle that holds them; a test may bring its own.
    static void Open(std::shared_ptr<Bundle> bundle);
    static const std::shared_ptr<Bundle>& Opened() { return bundle_; }

    // Nothing when there is none of that path and class.
    template <class T>
    static Ref<T> Load(const std::string& path) {
        return bundle_ ? bundle_->Load<T>(path) : nullptr;
    }
    template <class T>
    static std::shared_ptr<AssetRequest> LoadAsync(const std::string& path) {
        return bundle_ ? bundle_->LoadAsync<T>(path) : nullptr;
    }
    static Ref<Asset> Find(const std::string& path, WantedClass wanted);

private:
    static std::shared_ptr<Bundle> bundle_;
};

}  // namespace Engine
