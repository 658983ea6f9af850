/*
 * Registers the tween callback types: two plain callbacks, then a getter and a setter for each
 * value type that is listed. BindAccess derives both signatures from one type, so a pair can't
 * drift apart.
 */
#include "engine/scene/tween.h"
#include "script/bindings/modules.h"

namespace Bindings {

using namespace Engine;

namespace {

// For T = float this registers float() under the getter's name and void(float) under the setter's.
// The two names are independent strings, so the caller must pass them in this order.
template <class T>
void BindAccess(const Lua::Module& tween, const char* getter, const char* setter) {
    tween.Callback<T()>(getter);
    tween.Callback<void(T)>(setter);
}

}  // namespace

void BindTweenCallbacks(const Lua::Module& tween) {
    tween.Callback<void()>("TweenCallback");
    tween.Callback<void(int)>("TweenCallback_int");
    BindAccess<float>(tween, "Getter_float", "Setter_float");
    BindAccess<double>(tween, "Getter_double", "Setter_double");
    BindAccess<int>(tween, "Getter_int", "Setter_int");
    BindAccess<unsigned>(tween, "Getter_uint", "Setter_uint");
    // The script's long and ulong are fixed at 64 bits here, whatever width the platform's own
    // long has.
    BindAccess<std::int64_t>(tween, "Getter_long", "Setter_long");
    BindAccess<std::uint64_t>(tween, "Getter_ulong", "Setter_ulong");
    BindAccess<std::string>(tween, "Getter_string", "Setter_string");
    BindAccess<Vector2>(tween, "Getter_Vector2", "Setter_Vector2");
    BindAccess<Vector3>(tween, "Getter_Vector3", "Setter_Vector3");
    BindAccess<Vector4>(tween, "Getter_Vector4", "Setter_Vector4");
    BindAccess<Quaternion>(tween, "Getter_Quaternion", "Setter_Quaternion");
    BindAccess<Color>(tween, "Getter_Color", "Setter_Color");
    BindAccess<Rect>(tween, "Getter_Rect", "Setter_Rect");
    BindAccess<Border>(tween, "Getter_Border", "Setter_Border");
}

}  // namespace Bindings
