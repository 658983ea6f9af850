#pragma once

#include "bindings/callback_types.h"
#include "bindings/modules.h"
#include "bindings/nodes.h"
#include "frame/packs/resource_mgr.h"

// How scripts load: they pass a function that gets what was loaded, and often the table whose method it is. A new
// object goes under a transform.
namespace Bindings {

using DAvevorizi::ResourceMgr;
using Name = const std::string&;

// A function that was released meanwhile isn't called.
template <class T>
DAvevorizi::Loaded<T> Telling(const Lua::Function& function, const Lua::Table& self = {}) {
    return [=](const Engine::Ref<T>& loaded) {
        if (function) self ? function(self, loaded) : function(loaded);
    };
}

template <class T>
void LoadAsync(ResourceMgr& from, Name bundle, Name asset, Lua::Function done) {
    from.GetAssetAsync(bundle, asset, nullptr, Telling<T>(done));
}
template <class T>
void LoadAsyncFor(ResourceMgr& from, Name bundle, Name asset, Lua::Table self, Lua::Function done) {
    from.GetAssetAsync(bundle, asset, nullptr, Telling<T>(done, self));
}

inline Engine::Ref<Engine::SceneObject> LoadPrefab(ResourceMgr& from, Name bundle, Name asset) {
    return from.LoadPrefab(bundle, asset);
}
inline Engine::Ref<Engine::SceneObject> LoadPrefabInto(ResourceMgr& from, Name bundle, Name asset, std::optional<Engine::Transform*> parent) {
    return from.LoadPrefab(bundle, asset, OwnerOf(Existing(parent)));
}
inline Engine::Ref<Engine::SceneObject> LoadPrefabAt(ResourceMgr& from, Name bundle, Name asset, Engine::Vector3 position, Engine::Quaternion rotation) {
    return from.LoadPrefab(bundle, asset, position, rotation);
}
inline void LoadPrefabAsyncInto(ResourceMgr& from, Name bundle, Name asset, Engine::Transform* parent, Lua::Function done) {
    from.LoadPrefabAsync(bundle, asset, OwnerOf(parent), Telling<Engine::SceneObject>(done));
}
inline void LoadPrefabAsyncIntoFor(ResourceMgr& from, Name bundle, Name asset, Lua::Table self, Engine::Transform* parent, Lua::Function done) {
    from.LoadPrefabAsync(bundle, asset, OwnerOf(parent), Telling<Engine::SceneObject>(done, self));
}
inline void LoadPrefabAsyncAt(ResourceMgr& from, Name bundle, Name asset, Engine::Vector3 position, Engine::Quaternion rotation, Lua::Function done) {
    from.LoadPrefabAsync(bundle, asset, position, rotation, Telling<Engine::SceneObject>(done));
}

inline Engine::Ref<Engine::Object> LoadObject(ResourceMgr& from, Name bundle, Name asset, Engine::Transform* parent) {
    return from.LoadObject(bundle, asset, OwnerOf(parent));
}
inline void LoadObjectAsync(ResourceMgr& from, Name bundle, Name asset, ObjectLoaded done, Engine::Transform* parent) {
    from.LoadObjectAsync(bundle, asset, done, OwnerOf(parent));
}
template <class Done>
void LoadVideoAsync(ResourceMgr& from, Name bundle, Name asset, Done done) {
    from.LoadVideoAsync(bundle, asset, [done](const Engine::Ref<Engine::VideoClip>& loaded) {
        if (done) done(loaded);
    });
}

inline void Preload(ResourceMgr& from, const std::vector<std::string>& bundles, Lua::Function done) {
    from.Preload(bundles, [done](Name bundle, bool success) {
        if (done) done(bundle, success);
    });
}

}  // namespace Bindings
