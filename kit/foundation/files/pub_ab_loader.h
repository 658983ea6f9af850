#pragma once

#include <memory>
#include <string>

#include "engine/assets/bundle.h"

namespace BKPublic {

// Finds the file of a kit package: the one that an update brought, or when that is missing or damaged the one
// packed in the app.
class PubABLoader {
public:
    static inline std::string DataRelatePath = "PubUI";  // The folder of the packages.

    static std::shared_ptr<Engine::Bundle> LoadAb(const std::string& strFile);
};

}  // namespace BKPublic
