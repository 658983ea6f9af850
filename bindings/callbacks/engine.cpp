#include "bindings/callbacks/rows.h"
#include "engine/audio/audio_clip.h"
#include "engine/base/log.h"
#include "engine/device/advertising_id.h"
#include "engine/draw/camera.h"
#include "engine/scene/world.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/layout_rect.h"
#include "kit/foundation/text_map.h"

using namespace Engine;
using BKPublic::TextMap;
using Objects = std::vector<Ref<Object>>;

namespace CallbackTypes {

void engine(Rows& rows) {
    rows.Add<void()>("Engine", "Action");
    rows.Add<Bindings::ObjectLoaded>("Engine", "Action_Object");
    rows.Add<Event<>::Handler>("Engine", "WidgetAction");
    rows.Add<bool(int)>("Engine", "Predicate_int");
    rows.Add<void(int)>("Engine", "Action_int");
    rows.Add<void(Text)>("Engine", "Action_string");
    rows.Add<void(Text, Text)>("Engine", "Action_string_string");
    rows.Add<int(int, int)>("Engine", "Comparison_int");
    rows.Add<int(int)>("Engine", "Function_int_int");
    rows.Add<Event<float>::Handler>("Engine", "WidgetAction_float");
    rows.Add<Event<Vector2>::Handler>("Engine", "WidgetAction_Vector2");
    rows.Add<Event<const Scene&, LoadMode>::Handler>("Engine", "WidgetAction_Scene_LoadMode");
    rows.Add<Event<const Scene&>::Handler>("Engine", "WidgetAction_Scene");
    rows.Add<Event<const Scene&, const Scene&>::Handler>("Engine", "WidgetAction_Scene_Scene");
    rows.Add<Event<int>::Handler>("Engine", "WidgetAction_int");
    rows.Add<void(), struct CanvasesDrawing>("Engine", "CanvasesDrawing");
    rows.Add<Event<bool>::Handler>("Engine", "WidgetAction_bool");
    rows.Add<Event<SharedPointerEvent>::Handler>("Engine", "WidgetAction_PointerEvent");
    rows.Add<bool(Any), struct TriggerEntry>("Engine", "Predicate_TriggerEntry");
    rows.Add<void(Any), struct TriggerEntry>("Engine", "Action_TriggerEntry");
    rows.Add<int(Any, Any), struct TriggerEntry>("Engine", "Comparison_TriggerEntry");
    rows.Add<bool(Vector3)>("Engine", "Predicate_Vector3");
    rows.Add<void(Vector3)>("Engine", "Action_Vector3");
    rows.Add<int(Vector3, Vector3)>("Engine", "Comparison_Vector3");
    rows.Add<bool(Text)>("Engine", "Predicate_string");
    rows.Add<int(Text, Text)>("Engine", "Comparison_string");
    rows.Add<bool(Any)>("Engine", "Predicate_object");
    rows.Add<void(Any)>("Engine", "Action_object");
    rows.Add<int(Any, Any)>("Engine", "Comparison_object");
    rows.Add<bool(Objects)>("Engine", "Predicate_Objects");
    rows.Add<void(Objects)>("Engine", "Action_Objects");
    rows.Add<int(Objects, Objects)>("Engine", "Comparison_Objects");
    rows.Add<char16_t(Text, int, char16_t), struct ValidateCharacter>("Engine", "ValidateCharacter");
    rows.Add<void(shared_ptr<SceneLoad>)>("Engine", "Action_SceneLoad");
    rows.Add<void(int, Text)>("Engine", "Action_int_string");
    rows.Add<void(Ref<SceneObject>, SharedPointerEvent), struct PointerListener>("Engine", "PointerListener");
    rows.Add<void(Ref<SceneObject>, Any), struct WidgetListener>("Engine", "WidgetListener");
    rows.Add<void(Ref<SceneObject>, Any), struct AxisListener>("Engine", "AxisListener");
    rows.Add<bool()>("Engine", "Function_bool");
    rows.Add<void(bool)>("Engine", "Action_bool");
    rows.Add<void(int, Text, Text)>("Engine", "Action_int_string_string");
    rows.Add<void(TextMap)>("Engine", "Action_Texts");
    rows.Add<void(int, int, Text)>("Engine", "Action_int_int_string");
    rows.Add<void(bool, Text, Text)>("Engine", "Action_bool_string_string");
    rows.Add<void(Delegate<void()>)>("Engine", "Action_Action");
    rows.Add<void(std::vector<int>)>("Engine", "Action_ints");
    rows.Add<void(int, int)>("Engine", "Action_int_int");
    rows.Add<void(bool, Text)>("Engine", "Action_bool_string");
    rows.Add<void(Text, Text, Text)>("Engine", "Action_string_string_string");
    rows.Add<void(Text, std::optional<TextMap>)>("Engine", "Action_string_Texts");
    rows.Add<bool(LogKind, Any)>("Engine", "Function_LogKind_object_bool");
    rows.Add<void(Ref<Camera>), struct CameraEvent>("Engine", "CameraEvent");
    rows.Add<void(Ref<LayoutRect>), struct RectDriven>("Engine", "RectDriven");
    rows.Add<void(), struct LowMemory>("Engine", "LowMemory");
    rows.Add<AdvertisingIdAnswer>("Engine", "AdvertisingIdentifier");
    rows.Add<void(Text, Text, LogKind), struct LogReceived>("Engine", "LogReceived");
    rows.Add<void(std::vector<float>), struct ReadSamples>("Engine", "ReadSamples");
    rows.Add<void(int), struct SamplePosition>("Engine", "SamplePosition");
}

}  // namespace CallbackTypes
