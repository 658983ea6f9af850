/*
 * Looks up the assets that a data file names and turns a failed search into a FieldError.
 */
#include "engine/scene/asset_json.h"

namespace Engine {

Object& AssetReferences::FindAsset(const std::string& name, std::string_view wantedClass, Fits fits) {
    Ref<Asset> found = assets_ ? assets_(name, wantedClass, fits) : nullptr;
    if (!found) throw FieldError("", "there is no " + std::string(wantedClass) + " \"" + name + '"');
    return *found;
}

// Always refuses: an asset's file has no scene objects to refer to.
Object& AssetReferences::FindNode(const std::string& path, std::string_view, Fits) {
    throw FieldError("", "there is no object \"" + path + '"');
}

}  // namespace Engine
