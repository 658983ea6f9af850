#pragma once

#include "engine/scene/template.h"

namespace Engine {

// Finds the assets that a data file names.
class AssetReferences : public ReferenceSource {
public:
    explicit AssetReferences(const AssetFinder& assets) : assets_(assets) {}
    Object& FindAsset(const std::string& name, std::string_view wantedClass, Fits fits) override;
    Object& FindNode(const std::string& path, std::string_view wantedClass, Fits fits) override;

private:
    const AssetFinder& assets_;
};

// Makes an asset from the JSON text of its fields. An error names the asset and the place in the text.
template <class T>
Ref<T> ReadAssetJson(std::string_view text, const std::string& name, const AssetFinder& assets) {
    auto json = Json::Parse(text);
    if (!json) throw ArgumentError(name + ": " + json.error());
    auto asset = Asset::Make<T>();
    try {
        AssetReferences references(assets);
        ReadValue(*json, *asset, {UnknownFields::Refuse, &references});
    } catch (const FieldError& error) {
        asset->Unload();
        throw ArgumentError(name + ": " + error.what());
    }
    asset->name = name;
    return asset;
}

}  // namespace Engine
