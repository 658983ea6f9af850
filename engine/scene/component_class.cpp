#include "engine/scene/component_class.h"

namespace Engine {
namespace {

std::map<std::string_view, const ComponentClass*>& Registered() {
    static std::map<std::string_view, const ComponentClass*> classes;
    return classes;
}

}  // namespace

const ComponentClass* ComponentClass::Find(std::string_view name) {
    auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second;
}

void ComponentClass::Add(const ComponentClass& description) {
    Registered().emplace(description.name, &description);
}

}  // namespace Engine
