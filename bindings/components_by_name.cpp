#include "bindings/components_by_name.h"

#include "engine/base/text.h"
#include "script/lua/object.h"

namespace Bindings {

using namespace Engine;

namespace {

bool IsOfClass(Component& component, const std::string& name) {
    if (component.ClassName() == name) return true;
    for (const Lua::Type* type = &Lua::RealType(Lua::typeOf<Component>, &component); type; type = type->base)
        if (Split(type->name, "::").back() == name) return true;
    return false;
}

Ref<Component> First(const Components& components) { return components.empty() ? nullptr : components.front(); }

Components Fitting(Components components, const std::string& className) {
    std::erase_if(components, [&](const auto& component) { return !IsOfClass(*component, className); });
    return components;
}

}  // namespace

Components GetAll(const SceneObject& object, const std::string& className) {
    return Fitting(object.GetAll<Component>(), className);
}

Components GetAllInside(const SceneObject& object, const std::string& className, bool includeInactive) {
    return Fitting(object.GetAllInside<Component>(includeInactive ? Inactive::Include : Inactive::Skip), className);
}

Ref<Component> Get(const SceneObject& object, const std::string& className) {
    return First(GetAll(object, className));
}

Ref<Component> GetInside(const SceneObject& object, const std::string& className, bool includeInactive) {
    return First(GetAllInside(object, className, includeInactive));
}

Ref<Component> GetAbove(const SceneObject& object, const std::string& className) {
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (auto found = Get(*above, className)) return found;
    return nullptr;
}

Component& Add(SceneObject& object, const std::string& className) {
    auto* description = ComponentClass::Find(className);
    if (!description || !description->make) throw ArgumentError("there is no component class " + className);
    return object.Attach(*description);
}

}  // namespace Bindings
