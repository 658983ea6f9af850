/*
 * Opens a bundle together with what it depends on, reads each file whole into memory and keeps the
 * open bundles in one map, so that none is loaded twice before Unload. The same map answers
 * CheckLoaded.
 */
#include "frame/packs/resource_loader.h"

#include <map>

#include "frame/base/log.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/binary_io.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/resource_mgr.h"

namespace DAvevorizi {
namespace {

std::map<std::string, std::shared_ptr<Engine::Bundle>> bundles;  // By hashed name.

}  // namespace

std::shared_ptr<Engine::Bundle> ResourceLoader::Open(const std::string& bundle) {
    std::string hashedName = HashedBundleName(bundle);
    if (auto found = bundles.find(hashedName); found != bundles.end()) return found->second;
    auto resources = ResourceMgr::Instance();
    auto names = resources->GetDependencies(hashedName);
    // The bundle itself goes last, so its dependencies are opened before it.
    names.push_back(hashedName);
    for (const std::string& name : names) {
        if (bundles.contains(name)) continue;
        // When LoadAB throws, the bundles opened before it stay in the map, and a later call goes
        // on from there.
        if (auto loaded = LoadAB(resources->GetFullResourcePath(name))) bundles[name] = loaded;
    }
    auto found = bundles.find(hashedName);
    return found == bundles.end() ? nullptr : found->second;
}

std::shared_ptr<Engine::Bundle> ResourceLoader::LoadAB(const std::string& path) {
    auto stored = BinaryIO::Read(path);
    if (!stored || stored->empty()) {
        std::string reason = "there is no bundle in " + path;
        Log::Error(reason);
        throw Engine::Error(reason);
    }
    return Engine::Bundle::FromMemory(AesFast::Decrypt(*stored, BundleKey()));
}

void ResourceLoader::Unload() {
    // The map is emptied first, so the next Open reads the files again.
    for (const auto& [name, bundle] : std::exchange(bundles, {})) bundle->Unload(Engine::LoadedAssets::Keep);
}

bool ResourceLoader::CheckLoaded() { return !bundles.empty(); }

}  // namespace DAvevorizi
