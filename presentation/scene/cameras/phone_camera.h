#pragma once

#include "engine/draw/capture_texture.h"
#include "engine/scene/routine.h"

// The phone's main camera, for components that show its picture. It belongs to them and goes with them.
class PhoneCamera {
public:
    PhoneCamera() = default;
    PhoneCamera(const PhoneCamera&) = delete;
    ~PhoneCamera() { Close(); }

    // Asks the player first. Without a camera, or without the player's leave, there is no picture. An earlier
    // one ends.
    Engine::Routine Open(float picturesPerSecond);
    void Close();

    const Engine::Ref<Engine::CaptureTexture>& Picture() const { return picture_; }

private:
    Engine::Ref<Engine::CaptureTexture> picture_;
};
