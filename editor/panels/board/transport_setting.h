#pragma once

#include "editor/level/coord.h"
#include "engine/scene/component.h"

namespace LevelEditor {

// The arrows on a cell that tell where a link between two pieces of track leads.
class TransportSetting : public Engine::Component {
public:
    void Reset();  // Hides all four.
    void SetTransport(Side side, Engine::Color color);
};
class RailwayTransportSetting : public TransportSetting {};
class WalkwayTransportSetting : public TransportSetting {};

}  // namespace LevelEditor
