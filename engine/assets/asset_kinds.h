#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/template.h"

namespace Engine {

// How the stored bytes of one class of asset become the asset; `others` finds the assets that it refers to.
using ReadAsset =
    Delegate<Ref<Asset>(std::string_view bytes, const std::string& name, const AssetFinder& others)>;

// The part of the reading that takes long and needs no other asset: it runs on a worker, and what it gives
// makes the asset of it, on the main thread.
using FinishAsset = std::function<Ref<Asset>()>;
using UnpackAsset = FinishAsset (*)(std::string_view bytes);

// Every class of asset that a bundle can hold is registered here once, by its class name: "Sprite",
// "Template".
class AssetKinds {
public:
    static void Register(std::string_view className, ReadAsset read);
    static void RegisterUnpacking(std::string_view className, UnpackAsset unpack);
    static UnpackAsset UnpackingOf(std::string_view className);  // Null for most classes.
    // Throws an error that names an unknown class, and passes on what is wrong with the bytes.
    static Ref<Asset> Read(std::string_view className, std::string_view bytes, const std::string& name,
                           const AssetFinder& others);
};

}  // namespace Engine
