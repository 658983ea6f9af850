/*
 * Works out world positions, rotations and scales by walking up the parents at each call, and
 * turns points from local to world space and back. Nothing is cached, so a change to a parent
 * shows at once. ToWorld scales, rotates and moves a point, then hands it to the parent; ToLocal
 * undoes this in reverse, the parents first.
 */
#include "engine/scene/transform.h"

#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

// An axis scaled to 0 has no way back, so it gives 0 instead of infinity or NaN.
Vector3 Divided(Vector3 a, Vector3 b) {
    auto part = [](float x, float y) { return y == 0 ? 0 : x / y; };
    return {part(a.x, b.x), part(a.y, b.y), part(a.z, b.z)};
}

}  // namespace

const Transform* Transform::Parent() const {
    SceneObject* parent = owner_.Parent();
    return parent ? &parent->transform : nullptr;
}

Vector3 Transform::Position() const { return Parent() ? Parent()->ToWorld(localPosition) : localPosition; }
void Transform::SetPosition(Vector3 world) { localPosition = Parent() ? Parent()->ToLocal(world) : world; }
Quaternion Transform::Rotation() const {
    return Parent() ? Parent()->Rotation() * localRotation : localRotation;
}
void Transform::SetRotation(Quaternion world) {
    localRotation = Parent() ? Parent()->Rotation().Inverse() * world : world;
}
Vector3 Transform::Scale() const { return Parent() ? Parent()->Scale().Scaled(localScale) : localScale; }

Vector3 Transform::ToWorld(Vector3 point) const {
    Vector3 inParent = localPosition + localRotation * point.Scaled(localScale);
    return Parent() ? Parent()->ToWorld(inParent) : inParent;
}

Vector3 Transform::ToLocal(Vector3 point) const {
    Vector3 inParent = Parent() ? Parent()->ToLocal(point) : point;
    // At position 4 with scale 2 and no rotation, 10 becomes (10 - 4) / 2 = 3.
    return Divided(localRotation.Inverse() * (inParent - localPosition), localScale);
}

Matrix Transform::WorldToLocal() const {
    // ToLocal also moves points. Taking away where the origin lands leaves the pure axes for the
    // first three columns, and the move itself is the last.
    const Vector3 origin = ToLocal({});
    return Matrix::FromColumns(
        {ToLocal({1, 0, 0}) - origin, ToLocal({0, 1, 0}) - origin, ToLocal({0, 0, 1}) - origin, origin});
}

}  // namespace Engine
