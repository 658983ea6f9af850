#include "kit/foundation/files/pub_ab_manager.h"

#include "engine/assets/text_asset.h"
#include "engine/base/text.h"
#include "kit/foundation/files/pub_ab_loader.h"

namespace BKPublic {

std::map<std::string, std::shared_ptr<Engine::Bundle>> PubABManager::packages;

std::vector<std::string> PubABManager::LoadTxtAllLines(const std::string& packageName,
                                                       const std::string& assetName) {
    auto asset = Load<Engine::TextAsset>(packageName, assetName);
    if (asset) return Engine::Split(Engine::ReplaceAll(asset->Text(), "\r\n", "\n"), "\n");
    Engine::Log::Error("load " + packageName + " " + assetName + " failed");
    return {};
}

std::shared_ptr<Engine::Bundle> PubABManager::GetAssetBundle(const std::string& packageName) {
    if (packageName.empty()) return nullptr;
    auto known = packages.find(packageName);
    if (known != packages.end()) return known->second;
    auto bundle = PubABLoader::LoadAb(packageName);
    if (bundle) packages.emplace(packageName, bundle);
    return bundle;
}

void PubABManager::UnloadAB(const std::string& packageName) {
    if (auto package = packages.extract(packageName)) package.mapped()->Unload(Engine::LoadedAssets::Unload);
}

void PubABManager::Clean() {
    while (!packages.empty()) UnloadAB(packages.begin()->first);
}

}  // namespace BKPublic
