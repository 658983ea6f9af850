#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/bundle.h"
#include "engine/scene/scene_object.h"

namespace DAvevorizi {

enum class AssetType {
    OBJECT,
    PREFAB,
    SPRITE,
    IMAGE,
    AUDIO,
    VIDEO,
    ANIMATION,
    SHADER,
    TEXT,
    TEXTURE,
    TEXTURE2D,
    SPRITEATLAS,
    SCRIPTABLE,
    MATERIAL
};

// Who waits for an asset. A template gives a new object: under the parent, and at the place when one is told.
struct AssetDel {
    struct Place {
        Engine::Vector3 position;
        Engine::Quaternion rotation;
    };
    Engine::Delegate<void(const Engine::Ref<Engine::Object>&), struct AssetReadyName> callback;
    Engine::Ref<Engine::SceneObject> parent;
    std::optional<Place> place;
};

// An asset that a ResourcePool is to load, with all who wait for it.
class AssetWrapper {
public:
    AssetWrapper(AssetType type, std::string name) : _type(type), _name(std::move(name)) {}

    AssetType Type() const { return _type; }
    const std::string& Name() const { return _name; }
    Engine::WantedClass Wanted() const;

    // At once when the asset is there.
    void Add(const AssetDel& waiting);
    void Join(const AssetWrapper& other);
    void SetResult(const Engine::Ref<Engine::Asset>& result);
    const Engine::Ref<Engine::Asset>& Result() const { return _result; }

private:
    void Tell(const AssetDel& waiting) const;

    AssetType _type;
    std::string _name;
    Engine::Ref<Engine::Asset> _result;
    std::vector<AssetDel> _assetDels;
};

}  // namespace DAvevorizi
