#pragma once

#include <string>

#include "engine/assets/bundle.h"

namespace DAvevorizi {

// The files of an open project stand in for the bundles whose names begin with "Editor/". Each is read anew
// when it is asked for, so that what was just saved is found.
class LooseFiles {
public:
    static bool Hold(const std::string& bundle);
    // A text or a picture; nothing when there is none. What is wrong with a picture is logged.
    static Engine::Ref<Engine::Asset> Load(const std::string& bundle, const std::string& asset,
                                           Engine::WantedClass wanted);
};

}  // namespace DAvevorizi
