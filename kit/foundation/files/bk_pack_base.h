#pragma once

#include "engine/base/error.h"

namespace BKPublic::BKPackageTool {

// What sets up one kit package.
class BKPackBase {
public:
    virtual ~BKPackBase() = default;
    virtual void Init() { throw Engine::NotImplementedError("the package has no set-up"); }
};

}  // namespace BKPublic::BKPackageTool
