/*
 * Pulls the anchors of the loading and login panels inwards, once, when the component is created,
 * by a share taken from the camera's height or else from the screen's shape.
 */
#include "game/startup/launch_adapter.h"

#include <cmath>

#include "engine/device/screen.h"
#include "engine/draw/camera.h"

using Engine::Screen;

void LaunchAdapter::OnCreated() {
    auto camera = Engine::SceneObject::Find("Root/Camera")->Get<Engine::Camera>();
    float baseCameraWidth = _baseWidth / _baseHeight * _baseCameraHeight;
    auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());

    // A camera of 2.4 against 3 gives a share of 0.2, so 0.1 at the top and bottom. A 2340 x 1080
    // screen sees a width of 6.5 against 5.336, a share of 0.218, so 0.109 at each side. Narrower
    // screens shrink the sides too, through std::abs.
    if (camera->orthographicSize < _baseCameraHeight)
        Shrink({0, std::abs(camera->orthographicSize - _baseCameraHeight) / _baseCameraHeight});
    else if (width != _baseWidth || height != _baseHeight)
        Shrink({std::abs(_baseCameraHeight * width / height - baseCameraWidth) / baseCameraWidth, 0});
}

// By that share of what the panels span, around their middle.
void LaunchAdapter::Shrink(Engine::Vector2 share) const {
    for (const auto& panel : {loading, login}) {
        // A scene may set only one of the two.
        if (!panel) continue;
        Engine::Vector2 min = panel->AnchorMin(), max = panel->AnchorMax();
        Engine::Vector2 edge{share.x * (max.x - min.x) * 0.5f, share.y * (max.y - min.y) * 0.5f};
        panel->SetAnchors(min + edge, max - edge);
    }
}
