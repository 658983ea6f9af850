#pragma once

#include "engine/scene/scene_object.h"

// Brings its camera closer on screens that are wider than the game was made for, so that no edge of the
// scene's background shows. It does so once.
class ScreenAdapter : public Engine::Component {
public:
    void OnCreated() override { Adapt(); }

private:
    void Adapt();

    static constexpr float _baseWidth = 1366, _baseHeight = 768;
};
