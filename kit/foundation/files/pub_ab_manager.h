#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/resources.h"
#include "engine/base/log.h"

namespace BKPublic {

// The kit's packages: bundles of screens, texts, sounds and tables under names like "com.brasko.baseui". One
// is opened when it is first used and stays open. What can't be had is logged, and the answer is empty.
class PubABManager {
public:
    // "panels/Tips" is the package's asset "Tips", else the app's built-in one of that whole path. Without a
    // package only the latter counts.
    template <class T>
    static Engine::Ref<T> Load(const std::string& packageName, const std::string& assetName) {
        if (auto bundle = GetAssetBundle(packageName))
            if (auto asset = bundle->Load<T>(assetName.substr(assetName.rfind('/') + 1))) return asset;
        auto builtIn = Engine::Resources::Load<T>(assetName.substr(0, assetName.rfind('.')));
        if (builtIn) Engine::Log::Info(assetName + " is built in");
        return builtIn;
    }
    static std::vector<std::string> LoadTxtAllLines(const std::string& packageName,
                                                    const std::string& assetName);

    static std::shared_ptr<Engine::Bundle> GetAssetBundle(const std::string& packageName);
    // These close packages together with the assets that came from them.
    static void UnloadAB(const std::string& packageName);
    static void Clean();

private:
    static std::map<std::string, std::shared_ptr<Engine::Bundle>> packages;
};

}  // namespace BKPublic
