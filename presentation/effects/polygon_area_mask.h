#pragma once

#include "engine/draw/camera.h"
#include "engine/ui/image.h"

// Shows its image outside of a polygon only, whose corners stand in the world. The shader takes 32 of them.
class PolygonAreaMask : public Engine::Component {
public:
    std::vector<Engine::Vector3> worldPoints;
    float softRange = 80;  // Pixels in which the image sets in.

    // For one frame.
    void DrawByWorldPoint(const Engine::Camera& camera, const std::vector<Engine::Vector3>& worldPos);
    void DrawByScreenPoint(const std::vector<Engine::Vector4>& screenPos);

    void OnCreated() override;
    void OnFrame(float step) override;
    void Fields(auto& io) {
        io("worldPoints", worldPoints);
        io("softRange", softRange);
    }

private:
    Engine::Ref<Engine::Material> m_Mat;
};
