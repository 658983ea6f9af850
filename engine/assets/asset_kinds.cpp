/*
 * Maps class names of assets to the functions that build them from bytes. There are two tables:
 * readers, which start with the classes listed here, and unpackers, which start empty. Read looks
 * up the reader, runs it and names the result, while UnpackingOf only hands out the function for
 * the caller to run.
 */
#include "engine/assets/asset_kinds.h"

#include <map>

#include "engine/assets/bundle_manifest.h"
#include "engine/assets/text_asset.h"
#include "engine/scene/animation_clip.h"
#include "engine/scene/animator_controller.h"
#include "engine/scene/asset_json.h"
#include "engine/scene/theme.h"
#include "engine/scene/timeline_asset.h"

namespace Engine {
namespace {

Ref<Asset> ReadText(std::string_view bytes, const std::string&, const AssetFinder&) {
    return Asset::Make<TextAsset>(bytes);
}

// A static inside a function is made at the first call, so a registration that runs while other
// globals are still being initialized finds the table ready.
std::map<std::string, ReadAsset, std::less<>>& Kinds() {
    static std::map<std::string, ReadAsset, std::less<>> kinds{
        {"TextAsset", ReadText},
        {"Template", &Template::Read},
        {"Theme", &ReadAssetJson<Theme>},
        {"AnimationClip", &AnimationClip::Read},
        {"AnimatorController", &AnimatorController::Read},
        {"TimelineAsset", &ReadAssetJson<TimelineAsset>},
        {"BundleManifest", &ReadAssetJson<BundleManifest>}};
    return kinds;
}

std::map<std::string, UnpackAsset, std::less<>>& Unpackings() {
    static std::map<std::string, UnpackAsset, std::less<>> unpackings;
    return unpackings;
}

}  // namespace

void AssetKinds::Register(std::string_view className, ReadAsset read) {
    // A later registration under the same name replaces the earlier one, built-in readers
    // included.
    Kinds().insert_or_assign(std::string(className), std::move(read));
}

void AssetKinds::RegisterUnpacking(std::string_view className, UnpackAsset unpack) {
    Unpackings().insert_or_assign(std::string(className), unpack);
}

UnpackAsset AssetKinds::UnpackingOf(std::string_view className) {
    auto known = Unpackings().find(className);
    return known == Unpackings().end() ? nullptr : known->second;
}

Ref<Asset> AssetKinds::Read(std::string_view className, std::string_view bytes, const std::string& name,
                            const AssetFinder& others) {
    auto kind = Kinds().find(className);
    if (kind == Kinds().end()) throw ArgumentError("there is no class of assets " + std::string(className));
    Ref<Asset> asset = kind->second(bytes, name, others);
    // A reader may give null, which goes back to the caller as it is.
    if (asset) asset->name = name;
    return asset;
}

}  // namespace Engine
