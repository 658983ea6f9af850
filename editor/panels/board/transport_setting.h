#pragma once

#include "editor/level/coord.h"
#include "engine/scene/view.h"
#include "engine/ui/image.h"

namespace LevelEditor {

// The arrows on a cell that tell where a link between two pieces of track leads.
class TransportSetting : public Engine::Component {
public:
    void Reset();  // Hides all four.
    void SetTransport(Side side, Engine::Color color);

private:
    struct Parts {
        Engine::SceneObject& arrows;
        Engine::Ref<Engine::Image> top = arrows.Need("Top"), bottom = arrows.Need("Bottom");
        Engine::Ref<Engine::Image> left = arrows.Need("Left"), right = arrows.Need("Right");
    };
    Engine::View<Parts> view{*this};
};
class RailwayTransportSetting : public TransportSetting {};
class WalkwayTransportSetting : public TransportSetting {};

}  // namespace LevelEditor
