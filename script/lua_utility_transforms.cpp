#include <numbers>

#include "engine/base/random.h"
#include "engine/draw/renderer.h"
#include "engine/input/input.h"
#include "engine/scene/layers.h"
#include "script/lua_utility.h"

namespace DAvevorizi {
namespace {

using Engine::Quaternion;
using Engine::Vector3;

constexpr Vector3 up{0, 1, 0};

float Angle(Vector3 a, Vector3 b) {
    a = a.Normalized(), b = b.Normalized();
    if (a == Vector3() || b == Vector3()) return 0;  // What has no direction has no angle to anything.
    const float cosine = a.Dot(b);
    return std::acos(std::clamp(cosine, -1.0f, 1.0f)) * 180 / std::numbers::pi_v<float>;
}

// Looks along the direction with its head up.
Quaternion Look(Vector3 direction) {
    Vector3 forward = direction.Normalized();
    if (forward == Vector3()) return {};
    float yaw = std::atan2(forward.x, forward.z), pitch = -std::asin(std::clamp(forward.y, -1.0f, 1.0f));
    constexpr float degrees = 180 / std::numbers::pi_v<float>;
    return Quaternion::Euler({pitch * degrees, yaw * degrees, 0});
}

}  // namespace

void LuaUtility::SetGameObjectPosition(SceneObject& go, Vector3 position) {
    go.transform.SetPosition(position);
}
void LuaUtility::SetGameObjectPositionByFloat(SceneObject& go, float x, float y, float z) {
    go.transform.SetPosition({x, y, z});
}
void LuaUtility::SetGameObjectLocalPosition(SceneObject& go, Vector3 position) {
    go.transform.localPosition = position;
}
void LuaUtility::SetGameObjectLocalPositionByFloat(SceneObject& go, float x, float y, float z) {
    go.transform.localPosition = {x, y, z};
}
void LuaUtility::SetGameObjectLocalScale(SceneObject& go, Vector3 scale) { go.transform.localScale = scale; }
void LuaUtility::SetGameObjectLocalScaleByFloat(SceneObject& go, float x, float y, float z) {
    go.transform.localScale = {x, y, z};
}
void LuaUtility::SetGameObjectLocalEulerAngles(SceneObject& go, Vector3 degrees) {
    go.transform.SetLocalAngles(degrees);
}
void LuaUtility::SetGameObjectLocalEulerAnglesByFloat(SceneObject& go, float x, float y, float z) {
    go.transform.SetLocalAngles({x, y, z});
}
void LuaUtility::SetGameObjectParent(SceneObject& child, SceneObject* parent) { child.SetParent(parent); }
void LuaUtility::SetTransformPosition(Transform& transform, Vector3 position) {
    transform.SetPosition(position);
}
void LuaUtility::SetTransformLocalPosition(Transform& transform, Vector3 position) {
    transform.localPosition = position;
}
void LuaUtility::SetTransformLocalRotation(Transform& transform, float x, float y, float z) {
    transform.SetLocalAngles({x, y, z});
}

void LuaUtility::TransformMoveForward(Transform& transform, float speed) {
    transform.SetPosition(transform.Position() + transform.Forward() * speed);
}
void LuaUtility::RotateSelfAngle(Transform& transform, float angle) {
    transform.SetRotation(transform.Rotation() * Quaternion::AngleAxis(angle, up));
}
// A turn about the up axis can't lead to what lies higher or lower, so only the way along the ground counts.
void LuaUtility::RotateToForwardByPosition(Transform& transform, Vector3 pos) {
    Vector3 forward = transform.Forward(), way = pos - transform.Position();
    forward.y = way.y = 0;
    RotateSelfAngle(transform, SignedAngle(forward, way));
}

void LuaUtility::SetLayer(SceneObject& go, const std::string& layerName, bool setInChildren) {
    int layer = Engine::Layers::Find(layerName);
    go.layer = layer;
    if (!setInChildren) return;
    for (const auto& child : go.Children()) SetLayer(*child, layerName, true);
}

void LuaUtility::SetSorting(SceneObject& go, const std::string& sortingLayerName, int sortingOrder) {
    for (const auto& renderer : go.GetAllInside<Engine::Renderer>(Engine::Inactive::Include)) {
        renderer->sortingLayerName = sortingLayerName;
        renderer->sortingOrder = sortingOrder;
    }
}

void LuaUtility::GetPosition(const Transform& transform, float& x, float& y, float& z) {
    Vector3 position = transform.Position();
    x = position.x, y = position.y, z = position.z;
}

void LuaUtility::GetInputMouseScrollDelta(float& x, float& y) {
    Vector2 wheel = Engine::Input::Current().pointer.Wheel();
    x = wheel.x, y = wheel.y;
}

Quaternion LuaUtility::LookRotation(const Transform& first, const Transform& second) {
    return Look(first.Position() - second.Position());
}

Quaternion LuaUtility::Lerp(const Transform& transform, Quaternion to, float speed) {
    Quaternion from = transform.Rotation();
    float t = std::clamp(speed, 0.0f, 1.0f);
    // The shorter way round.
    float sign = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w < 0 ? -1 : 1;
    auto part = [&](float a, float b) { return a * (1 - t) + b * sign * t; };
    Quaternion mixed{part(from.x, to.x), part(from.y, to.y), part(from.z, to.z), part(from.w, to.w)};
    float length = std::sqrt(mixed.x * mixed.x + mixed.y * mixed.y + mixed.z * mixed.z + mixed.w * mixed.w);
    return {mixed.x / length, mixed.y / length, mixed.z / length, mixed.w / length};
}

float LuaUtility::Distance(const Transform& first, const Transform& second) {
    return Distance(first, second.Position());
}
float LuaUtility::Distance(const Transform& first, Vector3 second) {
    return DistanceVector3(first.Position(), second);
}
float LuaUtility::DistanceVector3(Vector3 first, Vector3 second) { return (first - second).Length(); }

float LuaUtility::SignedAngle(Vector3 from, Vector3 to) {
    float angle = Angle(from, to);
    return from.Cross(to).y < 0 ? -angle : angle;
}
float LuaUtility::SignedAngle(const Transform& transform, Vector3 pos) {
    return SignedAngle(transform.Forward(), pos - transform.Position());
}

void LuaUtility::PointInTransformDir(const Transform& transform, Vector3 position, float& angle, int& dir) {
    Vector3 forward = transform.Forward(), to = position - transform.Position();
    angle = Angle(forward, to);
    dir = forward.Cross(to).y < 0 ? -1 : 1;
}

// Each edge that lies to the right of the point changes sides once.
bool LuaUtility::CheckInPolygon(const std::vector<Vector3>& vertices, Vector3 point) {
    bool inside = false;
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        const Vector3 &a = vertices[i], &b = vertices[i ? i - 1 : vertices.size() - 1];
        if ((point.z < a.z) == (point.z < b.z)) continue;
        if (point.x < a.x + (point.z - a.z) * (b.x - a.x) / (b.z - a.z)) inside = !inside;
    }
    return inside;
}
bool LuaUtility::CheckInPolygon(const std::vector<Vector3>& vertices, float x, float y, float z) {
    return CheckInPolygon(vertices, {x, y, z});
}

Vector3 LuaUtility::RandomPosition(Vector3 pos, float range, bool ignoreY) {
    if (!ignoreY) return pos + Engine::Random::InsideUnitSphere() * range;
    Vector2 offset = Engine::Random::InsideUnitCircle() * range;
    return pos + Vector3{offset.x, 0, offset.y};
}

}  // namespace DAvevorizi
