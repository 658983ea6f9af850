#pragma once

#include <limits>
#include <optional>

#include "engine/scene/world.h"

namespace BKPublic::UI {

// How long ago something happened, also in a paused game. Nothing yet counts as long ago.
class Stopwatch {
public:
    float Seconds() const { return since_ ? Seconds(*since_) : std::numeric_limits<float>::infinity(); }
    void Restart() { since_ = Now(); }

private:
    static double Now() { return Engine::World::Current().time.unscaledSinceStart; }
    static float Seconds(double since) { return static_cast<float>(Now() - since); }

    std::optional<double> since_;
};

}  // namespace BKPublic::UI
