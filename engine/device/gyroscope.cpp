#include "engine/device/gyroscope.h"

#include "engine/base/settings.h"

namespace Engine {
namespace {

struct Movement {
    Vector4 attitude{0, 0, 0, 1};
    Vector3 rate;

    void Fields(auto& io) {
        io("attitude", attitude);
        io("rate", rate);
    }
};
struct Sensors {
    Movement gyroscope;

    void Fields(auto& io) { io("gyroscope", gyroscope); }
};
const SettingsGroup<Sensors> sensors("device", Gaps::Allowed);

}  // namespace

Quaternion Gyroscope::Attitude() {
    if (!enabled) return {};
    auto [x, y, z, w] = sensors->gyroscope.attitude;
    return {x, y, z, w};
}

Vector3 Gyroscope::RotationRate() { return enabled ? sensors->gyroscope.rate : Vector3{}; }

}  // namespace Engine
