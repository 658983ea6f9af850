#pragma once

#include "engine/ui/graphic.h"

// A copy of the graphic's material, which lies on it from now on: what changes it doesn't show elsewhere.
inline Engine::Ref<Engine::Material> GiveOwnMaterial(Engine::Graphic& graphic) {
    const auto& shared = graphic.Material();
    auto own = shared ? shared->Copy() : Engine::Material::Of(nullptr);
    graphic.SetMaterial(own);
    return own;
}
