#pragma once

#include <cmath>

#include "engine/draw/shader.h"

// What the light's shader must begin with now, so that the light comes at once and then every `interval`
// seconds.
inline float LightPhase(float interval) {
    return interval > 0 ? std::fmod(Engine::Shader::Time(), interval) : 0;
}
