#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/error.h"

namespace Engine {

// Names for the numbers in SceneObject::layer. A name gets the next number when it is first used.
class Layers {
public:
    static int Find(const std::string& name) {
        auto found = std::ranges::find(names_, name);
        if (found == names_.end()) {
            if (names_.size() == 32) throw ArgumentError("there is no room for the layer " + name);
            found = names_.insert(found, name);
        }
        return static_cast<int>(found - names_.begin());
    }

private:
    static inline std::vector<std::string> names_{"Default"};
};

}  // namespace Engine
