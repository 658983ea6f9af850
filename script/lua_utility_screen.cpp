/*
 * Converts points between the world, the screen and interface rectangles. Results leave through
 * references, and of the queries that return a bool only the plane one can fail, when Meet finds
 * no crossing. The rectangle of "UIRoot" is looked up when first needed and then shared by later
 * calls.
 */
#include "engine/scene/world.h"
#include "script/lua_utility.h"

namespace DAvevorizi {
namespace {

using Engine::Vector2;
using Engine::Vector3;

Engine::Ref<Engine::LayoutRect> uiRoot;

std::optional<Vector3> Meet(const Engine::Ray& ray, Vector3 planeNormal, Vector3 planePoint) {
    float slope = ray.direction.Dot(planeNormal);
    // The ray runs along the plane, and dividing by so small a slope would give a meaningless
    // distance.
    if (std::abs(slope) < 1e-6f) return std::nullopt;
    // From (0, 10, 0) straight down onto the ground with normal (0, 1, 0), the slope is -1 and the
    // product -10, so the distance is 10. The normal may point either way, as its sign cancels
    // out.
    float distance = (planePoint - ray.origin).Dot(planeNormal) / slope;
    // The plane is behind the ray's origin.
    if (distance < 0) return std::nullopt;
    return ray.origin + ray.direction * distance;
}

}  // namespace

Vector2 LuaUtility::WorldToUIPoint(Vector3 point) {
    // The scene must hold "UIRoot" with a layout rectangle by now, and a main camera for the next
    // step.
    if (!uiRoot) uiRoot = Engine::SceneObject::Find("UIRoot")->Get<Engine::LayoutRect>();
    Vector3 screen = Engine::Camera::Main()->WorldToScreen(point);
    return uiRoot->FromScreen({screen.x, screen.y});
}

// Without a camera the point is one of the screen already.
void LuaUtility::RectTransformWorldToScreenPoint(const Engine::Camera* camera, Vector3 point, float& x,
                                                 float& y) {
    Vector3 screen = camera ? camera->WorldToScreen(point) : point;
    x = screen.x, y = screen.y;
}

// Widgets lie on the screen itself, so every point of it meets their plane.
bool LuaUtility::RectTransScreenPointToWorldPointInRectangle(const Engine::LayoutRect& rect, Vector2 point,
                                                             const Engine::Camera* /*camera*/, float& x,
                                                             float& y, float& z) {
    Vector2 local = rect.FromScreen(point);
    // The local point has no depth, so it lies in the rectangle's plane until the owner's
    // transform carries it into the world.
    Vector3 world = rect.Owner().transform.ToWorld({local.x, local.y, 0});
    x = world.x, y = world.y, z = world.z;
    return true;
}

bool LuaUtility::RectTransScreenPointToLocalPointInRectangle(const Engine::LayoutRect& rect, Vector2 point,
                                                             const Engine::Camera* /*camera*/, float& x,
                                                             float& y) {
    Vector2 local = rect.FromScreen(point);
    x = local.x, y = local.y;
    return true;
}

bool LuaUtility::ScreenPosToPlaneIntersection(const Engine::Camera& camera, Vector2 screenPos,
                                              Vector3 planeNormal, Vector3 planePoint,
                                              Vector3& intersection) {
    auto point = Meet(camera.ScreenRay(screenPos), planeNormal, planePoint);
    // A miss leaves the zero point rather than the caller's old value.
    intersection = point.value_or(Vector3());
    return point.has_value();
}

}  // namespace DAvevorizi
