/*
 * Gathers those who wait for one asset and tells them when the result is set; whoever is added
 * once the asset is there is told at once. Tell hands out a fresh clone for a template and the
 * shared asset itself for other classes.
 */
#include "frame/packs/asset_wrapper.h"

#include <utility>

#include "engine/scene/template.h"

namespace DAvevorizi {

Engine::WantedClass AssetWrapper::Wanted() const {
    // Indexed by the value of AssetType, so both must keep the same order. An empty name, as for
    // OBJECT and SCRIPTABLE, asks for the base class Asset.
    constexpr const char* classes[] = {"",          "Template",      "Sprite", "Texture",   "AudioClip",
                                       "VideoClip", "AnimationClip", "Shader", "TextAsset", "Texture",
                                       "Texture",   "SpriteAtlas",   "",       "Material"};
    std::string_view name = classes[static_cast<int>(_type)];
    return name.empty() ? Engine::WantedClass::Of<Engine::Asset>() : Engine::WantedClass{name};
}

void AssetWrapper::Add(const AssetDel& waiting) {
    if (_result)
        Tell(waiting);
    else
        _assetDels.push_back(waiting);
}

void AssetWrapper::Join(const AssetWrapper& other) {
    for (const AssetDel& waiting : other._assetDels) Add(waiting);
}

void AssetWrapper::SetResult(const Engine::Ref<Engine::Asset>& result) {
    _result = result;
    // The list is emptied before the first callback runs, so a callback may call Add without
    // disturbing this loop.
    for (const AssetDel& waiting : std::exchange(_assetDels, {})) Tell(waiting);
}

void AssetWrapper::Tell(const AssetDel& waiting) const {
    auto prototype = _result.As<Engine::Template>();
    if (!prototype) return waiting.callback(_result);
    Engine::SceneObject& object = prototype->Root().Clone(waiting.parent.Get());
    if (waiting.place) {
        object.transform.SetPosition(waiting.place->position);
        object.transform.SetRotation(waiting.place->rotation);
    }
    waiting.callback(Engine::Ref<Engine::Object>(object));
}

}  // namespace DAvevorizi
