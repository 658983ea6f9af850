#pragma once

#include "engine/scene/playable.h"

// The clip of a timeline that does nothing but tell the scripts how it gets on.
class CommonAsset : public Engine::PlayableAsset {
public:
    std::unique_ptr<Engine::PlayableBehaviour> CreatePlayable() const override;

    void Fields(auto&) {}
};
