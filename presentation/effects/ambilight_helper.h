#pragma once

#include "engine/scene/tween.h"
#include "engine/ui/image.h"

// Lets light run over its image each time that the image comes up.
class AmbilightHelper : public Engine::Component {
public:
    float delay = 0;  // Seconds until the light comes.

    void BlockLight(bool block);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void Fields(auto& io) { io("delay", delay); }

private:
    void StartLight();

    Engine::Ref<Engine::Image> _img;
    Engine::Ref<Engine::Material> _mat;
    float _interval = 0, _brightness = 0;
    bool _block = false;
    std::shared_ptr<Engine::Tween> start_;
};
