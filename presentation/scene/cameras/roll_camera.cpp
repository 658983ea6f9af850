/*
 * Moves the camera sideways and up or down by the gyroscope's turning rate, between OnStartRoll
 * and OnStopRoll.
 */
#include "presentation/scene/cameras/roll_camera.h"

#include "engine/device/gyroscope.h"
#include "engine/scene/transform.h"

using Engine::Gyroscope;

void RollCamera::OnStartRoll() { Gyroscope::enabled = bRollCamera = true; }
void RollCamera::OnStopRoll() { Gyroscope::enabled = bRollCamera = false; }

void RollCamera::OnFrame(float) {
    if (!bRollCamera) return;
    const Engine::Vector3 rate = Gyroscope::RotationRate();
    auto& place = Place().localPosition;
    // Turning about y shifts x, and about x shifts y. The inner cut limits the step to section,
    // the outer one the place.
    place.x = Tool(place.x + Tool(rate.y, 1, -1) * section, maxX, minX);
    place.y = Tool(place.y + Tool(rate.x, 1, -1) * section, maxY, minY);
}

float RollCamera::Tool(float origin, float max, float min) {
    return origin >= max ? max : origin <= min ? min : origin;
}
