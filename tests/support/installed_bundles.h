/*
 * Builds bundles in memory, encrypts them with the framework's key and writes them where
 * ResourceMgr looks for installed assets. The manifest takes the same path, as a bundle with one
 * asset.
 */
#pragma once

#include <array>

#include "engine/assets/bundle_writer.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/resource_mgr.h"

using BundledAssets = std::initializer_list<std::array<std::string_view, 3>>;  // Class, name and bytes.

// The name on disk is the hashed one, and the folder is the one ResourceMgr has at the time of the
// call.
inline std::string FileOfBundle(const std::string& bundle) {
    return DAvevorizi::ResourceMgr::Instance()->AssetsPath() + '/' + DAvevorizi::HashedBundleName(bundle);
}

// Enciphers a bundle into the installed content.
inline void InstallBundle(const std::string& bundle, BundledAssets assets) {
    Engine::BundleWriter writer(bundle);
    for (auto [className, name, bytes] : assets) writer.Add(className, name, bytes);
    Engine::ReplaceFile(FileOfBundle(bundle),
                        DAvevorizi::AesFast::Encrypt(writer.Write(), DAvevorizi::BundleKey()));
}

// Which bundle needs which others.
inline void InstallManifest(std::initializer_list<std::pair<std::string, std::string>> dependencies) {
    using DAvevorizi::HashedBundleName;
    Engine::BundleManifest manifest;
    // Both names are hashed, as the files' names are. Each pair sets the user's whole list, so a
    // user named twice keeps the last pair.
    for (const auto& [user, needed] : dependencies)
        manifest.bundles[HashedBundleName(user)] = {HashedBundleName(needed)};
    InstallBundle("assetbundles", {{"BundleManifest", Engine::BundleManifest::assetName,
                                    Engine::WriteValue(manifest).Write()}});
}
