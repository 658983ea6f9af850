#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_object.h"

// Scripts name component classes by text, "Image". The name of a base class finds what derives from it.
namespace Bindings {

using Components = std::vector<Engine::Ref<Engine::Component>>;

Components GetAll(const Engine::SceneObject& object, const std::string& className);
Components GetAllInside(const Engine::SceneObject& object, const std::string& className, bool includeInactive);
Engine::Ref<Engine::Component> Get(const Engine::SceneObject& object, const std::string& className);
Engine::Ref<Engine::Component> GetInside(const Engine::SceneObject& object, const std::string& className,
                                         bool includeInactive);
Engine::Ref<Engine::Component> GetAbove(const Engine::SceneObject& object, const std::string& className);
Engine::Component& Add(Engine::SceneObject& object, const std::string& className);

}  // namespace Bindings
