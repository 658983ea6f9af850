#include "bindings/callbacks/rows.h"
#include "engine/scene/tween.h"
#include "engine/ui/layout_rect.h"

using namespace Engine;

namespace CallbackTypes {

void tweens(Rows& rows) {
    rows.Add<TweenCallback>("Engine", "TweenCallback");
    rows.Add<TweenGetter<float>>("Engine", "Getter_float");
    rows.Add<TweenSetter<float>>("Engine", "Setter_float");
    rows.Add<TweenGetter<double>>("Engine", "Getter_double");
    rows.Add<TweenSetter<double>>("Engine", "Setter_double");
    rows.Add<TweenGetter<int>>("Engine", "Getter_int");
    rows.Add<TweenSetter<int>>("Engine", "Setter_int");
    rows.Add<TweenGetter<unsigned>>("Engine", "Getter_uint");
    rows.Add<TweenSetter<unsigned>>("Engine", "Setter_uint");
    rows.Add<TweenGetter<std::int64_t>>("Engine", "Getter_long");
    rows.Add<TweenSetter<std::int64_t>>("Engine", "Setter_long");
    rows.Add<TweenGetter<std::uint64_t>>("Engine", "Getter_ulong");
    rows.Add<TweenSetter<std::uint64_t>>("Engine", "Setter_ulong");
    rows.Add<TweenGetter<std::optional<Text>>>("Engine", "Getter_string");
    rows.Add<TweenSetter<Text>>("Engine", "Setter_string");
    rows.Add<TweenGetter<Vector2>>("Engine", "Getter_Vector2");
    rows.Add<TweenSetter<Vector2>>("Engine", "Setter_Vector2");
    rows.Add<TweenGetter<Vector3>>("Engine", "Getter_Vector3");
    rows.Add<TweenSetter<Vector3>>("Engine", "Setter_Vector3");
    rows.Add<TweenGetter<Vector4>>("Engine", "Getter_Vector4");
    rows.Add<TweenSetter<Vector4>>("Engine", "Setter_Vector4");
    rows.Add<TweenGetter<Quaternion>>("Engine", "Getter_Quaternion");
    rows.Add<TweenSetter<Quaternion>>("Engine", "Setter_Quaternion");
    rows.Add<TweenGetter<Color>>("Engine", "Getter_Color");
    rows.Add<TweenSetter<Color>>("Engine", "Setter_Color");
    rows.Add<TweenGetter<Rect>>("Engine", "Getter_Rect");
    rows.Add<TweenSetter<Rect>>("Engine", "Setter_Rect");
    rows.Add<TweenGetter<shared_ptr<Border>>>("Engine", "Getter_Border");
    rows.Add<TweenSetter<shared_ptr<Border>>>("Engine", "Setter_Border");
    rows.Add<void(int), struct TweenCallbackName>("Engine", "TweenCallback_int");
}

}  // namespace CallbackTypes
