#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/asset.h"

namespace Engine {

// Which bundle needs which others, by the names of their files.
class BundleManifest : public Asset {
public:
    // The name under which the manifest's own bundle holds it.
    static constexpr const char* assetName = "manifest";

    std::vector<std::string> DirectDependencies(const std::string& bundle) const;
    // Also those of the dependencies: each once, and what is needed comes first.
    std::vector<std::string> AllDependencies(const std::string& bundle) const;

    std::map<std::string, std::vector<std::string>> bundles;
    void Fields(auto& io) { io("bundles", bundles); }
};

}  // namespace Engine
