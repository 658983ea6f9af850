#pragma once

#include <memory>
#include <string>

#include "engine/assets/bundle.h"

namespace DAvevorizi {

// Loads for the first screens, while bundles may still be replaced: no records, no counts, and Unload closes
// all at once. It needs the resource manager's manifest, and throws when a bundle is missing or damaged.
class ResourceLoader {
public:
    template <class T>
    static Engine::Ref<T> Load(const std::string& bundle, const std::string& asset) {
        auto open = Open(bundle);
        return open ? open->Load<T>(asset) : nullptr;
    }
    static std::shared_ptr<Engine::Bundle> LoadAB(const std::string& path);

    static void Unload();  // What was loaded stays usable.
    static bool CheckLoaded();

private:
    static std::shared_ptr<Engine::Bundle> Open(const std::string& bundle);
};

}  // namespace DAvevorizi
