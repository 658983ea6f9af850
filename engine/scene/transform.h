/*
 * Keeps where an object stands relative to its parent and derives the world values when asked.
 * Only the three local fields are stored. Setting a world value rewrites the local one for the
 * parent as it stands now, so a later move of the parent carries the object along.
 */
#pragma once

#include "engine/base/matrix.h"

namespace Engine {

class SceneObject;

// Where a scene object stands: position, rotation and scale relative to its parent.
class Transform {
public:
    explicit Transform(SceneObject& owner) : owner_(owner) {}
    Transform(const Transform&) = delete;
    SceneObject& Owner() const { return owner_; }

    Vector3 localPosition;
    Quaternion localRotation;
    // Not 0, which would draw all points of the object and its children together into one.
    Vector3 localScale{1, 1, 1};

    Vector3 Position() const;
    void SetPosition(Vector3 world);
    Quaternion Rotation() const;
    void SetRotation(Quaternion world);
    Vector3 Scale() const;

    // Worked out from the quaternion, so angles read back may differ from those set, as 10 from
    // 370.
    Vector3 LocalAngles() const { return localRotation.ToEuler(); }
    void SetLocalAngles(Vector3 degrees) { localRotation = Quaternion::Euler(degrees); }

    Vector3 ToWorld(Vector3 localPoint) const;
    Vector3 ToLocal(Vector3 worldPoint) const;
    Matrix WorldToLocal() const;  // The same, for shaders.
    // Scale plays no part in these three directions, only rotation.
    Vector3 Forward() const { return Rotation() * Vector3{0, 0, 1}; }
    Vector3 Up() const { return Rotation() * Vector3{0, 1, 0}; }
    Vector3 Right() const { return Rotation() * Vector3{1, 0, 0}; }

private:
    const Transform* Parent() const;

    SceneObject& owner_;
};

}  // namespace Engine
