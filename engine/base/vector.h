#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Engine {

struct Vector2 {
    float x = 0, y = 0;
    bool operator==(const Vector2&) const = default;
    Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    Vector2 operator-() const { return {-x, -y}; }
    Vector2 operator*(float f) const { return {x * f, y * f}; }
    Vector2 operator/(float f) const { return {x / f, y / f}; }
    Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    float Length() const { return std::hypot(x, y); }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;
    bool operator==(const Vector3&) const = default;
    Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3 operator-() const { return {-x, -y, -z}; }
    Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    Vector3 Scaled(Vector3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    float Dot(Vector3 o) const { return x * o.x + y * o.y + z * o.z; }
    Vector3 Cross(Vector3 o) const { return {y * o.z - z * o.y, z * o.x - x * o.z, x * o.y - y * o.x}; }
    float Length() const { return std::sqrt(Dot(*this)); }
    Vector3 Normalized() const {
        float length = Length();
        return length > 1e-5f ? *this / length : Vector3{};
    }
};

struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;
    bool operator==(const Vector4&) const = default;
};

// Components from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};

// A rotation. Euler angles are in degrees and apply about z, then x, then y.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;
    bool operator==(const Quaternion&) const = default;

    Quaternion operator*(const Quaternion& o) const {
        return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y + y * o.w + z * o.x - x * o.z,
                w * o.z + z * o.w + x * o.y - y * o.x, w * o.w - x * o.x - y * o.y - z * o.z};
    }
    Vector3 operator*(Vector3 v) const {
        Vector3 axis{x, y, z};
        Vector3 turn = axis.Cross(v) * 2.0f;
        return v + turn * w + axis.Cross(turn);
    }
    Quaternion Inverse() const { return {-x, -y, -z, w}; }

    static Quaternion AngleAxis(float degrees, Vector3 axis);
    static Quaternion Euler(Vector3 degrees);
    Vector3 ToEuler() const;  // Each angle from 0 up to 360.
};

// x and y are the lower left corner.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vector2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    bool Overlaps(const Rect& o) const {
        return o.x < Right() && x < o.Right() && o.y < Top() && y < o.Top();
    }
};

// The edges of a thing inside its frame, as for a picture that stretches only in its middle.
struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const Border&) const = default;
};

inline float Lerp(float a, float b, float t) { return a + (b - a) * std::clamp(t, 0.0f, 1.0f); }

// One step towards the target like a spring that never swings over; it takes about `seconds`. The caller
// keeps the velocity between the steps.
float SmoothDamp(float current, float target, float& velocity, float seconds, float step);

}  // namespace Engine
