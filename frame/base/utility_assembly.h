#pragma once

#include "engine/scene/component_class.h"
#include "frame/base/utility.h"

namespace DAvevorizi {

// The program's classes by name, as far as they are components.
class Utility::Assembly {
public:
    static const Engine::ComponentClass* GetType(std::string_view typeName) {
        if (typeName.empty()) LogError("Type name is invalid.");
        return Engine::ComponentClass::Find(typeName);
    }
};

}  // namespace DAvevorizi
