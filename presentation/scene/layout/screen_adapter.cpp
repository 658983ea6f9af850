/*
 * Shrinks the orthographic size of its object's camera when the screen's aspect exceeds 1366 /
 * 768.
 */
#include "presentation/scene/layout/screen_adapter.h"

#include "engine/device/screen.h"
#include "engine/draw/camera.h"

void ScreenAdapter::Adapt() {
    auto camera = Owner().Get<Engine::Camera>();
    const float aspect =
        static_cast<float>(Engine::Screen::Width()) / static_cast<float>(Engine::Screen::Height());
    constexpr float baseAspectRatio = _baseWidth / _baseHeight;
    // At 2400 by 1080, 1.779 / 2.222 leaves about 0.8 of the size.
    if (camera && aspect > baseAspectRatio) camera->orthographicSize *= baseAspectRatio / aspect;
}
