#pragma once

#include "engine/draw/capture_texture.h"
#include "engine/scene/component.h"

// Shows on its renderer what one model of camera sees. Without that one nothing changes.
class ARCameraMgr : public Engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::Ref<Engine::CaptureTexture> picture_;
};
