#pragma once

#include "engine/base/asset.h"

namespace Engine {

// The sounds that share one volume control: music, voices, effects.
class AudioGroup : public Asset {
public:
    float volume = 1;

    void Fields(auto& io) { io("volume", volume); }
};

}  // namespace Engine
