#include "engine/assets/bundle_manifest.h"

#include <set>

namespace Engine {

std::vector<std::string> BundleManifest::DirectDependencies(const std::string& bundle) const {
    auto found = bundles.find(bundle);
    return found == bundles.end() ? std::vector<std::string>() : found->second;
}

std::vector<std::string> BundleManifest::AllDependencies(const std::string& bundle) const {
    std::vector<std::string> all;
    std::set<std::string> seen{bundle};
    auto add = [&](auto& self, const std::string& user) -> void {
        for (const std::string& needed : DirectDependencies(user)) {
            if (!seen.insert(needed).second) continue;
            self(self, needed);
            all.push_back(needed);
        }
    };
    add(add, bundle);
    return all;
}

}  // namespace Engine
