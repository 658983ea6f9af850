#pragma once

#include "engine/draw/renderer.h"
#include "engine/scene/tween.h"

// Lets everything of a model glow and fade until it is stopped.
class HighlightComponent : public Engine::Component {
public:
    void Play();
    void Stop();

    void OnCreated() override;

private:
    struct Part {
        Engine::Ref<Engine::Renderer> renderer;
        Engine::Ref<Engine::Material> backup;
        std::shared_ptr<Engine::Tween> tween;
    };
    std::vector<Part> parts_;  // Its sprites come last.
    Engine::Ref<Engine::Shader> m_TargetShader;
};
