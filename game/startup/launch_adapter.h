#pragma once

#include "engine/scene/component.h"
#include "engine/ui/layout_rect.h"

// Fits the login scene's panels to screens of another shape than the designers' 1366 x 768.
class LaunchAdapter : public Engine::Component {
public:
    void OnCreated() override;

    void Fields(auto& io) {
        io("loading", loading);
        io("login", login);
        io("_baseWidth", _baseWidth);
        io("_baseHeight", _baseHeight);
        io("_baseCameraHeight", _baseCameraHeight);
    }

private:
    void Shrink(Engine::Vector2 share) const;

    Engine::Ref<Engine::LayoutRect> loading, login;
    float _baseWidth = 1366, _baseHeight = 768, _baseCameraHeight = 3;
};
