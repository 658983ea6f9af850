/*
 * Gives the image a material of its own and writes the polygon to it: OnFrame projects the corners
 * through the main camera, and DrawByScreenPoint sets them with their count and the soft range.
 */
#include "presentation/effects/polygon_area_mask.h"

#include "presentation/effects/own_material.h"

using namespace Engine;

void PolygonAreaMask::OnCreated() { m_Mat = GiveOwnMaterial(Owner().Need<Image>("")); }

void PolygonAreaMask::OnFrame(float) {
    // Without a main camera the last polygon stays.
    if (auto camera = Camera::Main()) DrawByWorldPoint(*camera, worldPoints);
}

void PolygonAreaMask::DrawByWorldPoint(const Camera& camera, const std::vector<Vector3>& worldPos) {
    std::vector<Vector4> screenPos;
    for (const Vector3& point : worldPos) {
        auto [x, y, z] = camera.WorldToScreen(point);
        screenPos.push_back({x, y, z, 0});
    }
    DrawByScreenPoint(screenPos);
}

void PolygonAreaMask::DrawByScreenPoint(const std::vector<Vector4>& screenPos) {
    m_Mat->SetInt("PointNum", static_cast<int>(screenPos.size()));
    m_Mat->SetVectorArray("Points", screenPos);
    m_Mat->SetFloat("SoftRange", softRange);
}
