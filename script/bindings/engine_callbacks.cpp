/*
 * Registers on the engine module the callback types that scripts can name, each row pairing a C++
 * signature or handler type with a script name. Rows with equal signatures become separate
 * template instantiations through a tag, the struct given as second argument. BindEngineCallbacks
 * keeps no state and only passes its rows to the module it receives. The script names are plain
 * strings, so the compiler won't notice when one no longer matches its signature.
 */
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/scene/world.h"
#include "engine/ui/event_trigger.h"
#include "kit/net/ktx_records.h"
#include "script/bindings/modules.h"
#include "script/lua/any_value.h"
#include "script/lua_utility.h"

// Callback types of the engine and those that only a signature tells apart. What comes from something that the host
// doesn't have is Any.
namespace Bindings {

using namespace Engine;
using Lua::Any;
using Text = std::string;
using Texts = std::map<std::string, std::string>;
using Objects = std::vector<Ref<Object>>;

void BindEngineCallbacks(const Lua::Module& engine) {
    // Where no type of that name is visible yet, the words "struct ValidateCharacter" declare one
    // on the spot, without a body. A tag therefore needs no definition; it only has to differ
    // between rows whose signatures are equal.
    engine.Callback<char16_t(Text, int, char16_t), struct ValidateCharacter>("ValidateCharacter");
    engine.Callback<void(Ref<LayoutRect>), struct RectDriven>("RectDriven");

    // Most of this group takes the handler type from Event itself, so a change there carries over
    // without an edit here. The Scene and Scene_Scene rows spell out their signatures instead.
    engine.Callback<Event<>::Handler>("WidgetAction");
    engine.Callback<Event<float>::Handler>("WidgetAction_float");
    engine.Callback<Event<Vector2>::Handler>("WidgetAction_Vector2");
    engine.Callback<Event<const Scene&, LoadMode>::Handler>("WidgetAction_Scene_LoadMode");
    engine.Callback<void(const Scene&)>("WidgetAction_Scene");
    engine.Callback<void(const Scene&, const Scene&)>("WidgetAction_Scene_Scene");
    engine.Callback<Event<int>::Handler>("WidgetAction_int");
    engine.Callback<Event<bool>::Handler>("WidgetAction_bool");
    engine.Callback<Event<SharedPointerEvent>::Handler>("WidgetAction_PointerEvent");

    // The first argument is Any in all four video rows, so only the tag records what the callback
    // is about. Without it, VideoEvent would be the same instantiation as Action_object below,
    // which is also void(Any).
    engine.Callback<void(Any), struct VideoEvent>("VideoEvent");
    engine.Callback<void(Any, Text), struct VideoError>("VideoError");
    engine.Callback<void(Any, double), struct VideoTime>("VideoTime");
    engine.Callback<void(Any, std::int64_t), struct VideoFrameReady>("VideoFrameReady");

    engine.Callback<void(), struct CanvasesDrawing>("CanvasesDrawing");
    engine.Callback<void(Ref<Camera>), struct CameraEvent>("CameraEvent");
    engine.Callback<void(), struct LowMemory>("LowMemory");
    engine.Callback<void(Text, bool, Text), struct AdvertisingIdentifier>("AdvertisingIdentifier");
    engine.Callback<void(Text, Text, LogKind), struct LogReceived>("LogReceived");
    engine.Callback<void(std::vector<float>), struct ReadSamples>("ReadSamples");
    engine.Callback<void(int), struct SamplePosition>("SamplePosition");

    engine.Callback<void()>("Action");
    engine.Callback<void(Ref<Object>)>("Action_Object");
    // The names follow a pattern: Predicate is bool(T), Comparison is int(T, T), and Action
    // returns nothing. For Function the last part is the result, so Function_int_int is int(int)
    // and Function_LogKind_object_bool is bool(LogKind, Any).
    engine.Callback<bool(int)>("Predicate_int");
    engine.Callback<void(int)>("Action_int");
    engine.Callback<void(Text)>("Action_string");
    engine.Callback<void(Text, Text)>("Action_string_string");
    engine.Callback<int(int, int)>("Comparison_int");
    engine.Callback<int(int)>("Function_int_int");
    // One tag can serve these three rows because their signatures already differ. It sets them
    // apart from Predicate_object, Action_object and Comparison_object, which have the same three
    // signatures and no tag.
    engine.Callback<bool(Any), struct TriggerEntry>("Predicate_TriggerEntry");
    engine.Callback<void(Any), struct TriggerEntry>("Action_TriggerEntry");
    engine.Callback<int(Any, Any), struct TriggerEntry>("Comparison_TriggerEntry");
    engine.Callback<bool(Vector3)>("Predicate_Vector3");
    engine.Callback<void(Vector3)>("Action_Vector3");
    engine.Callback<int(Vector3, Vector3)>("Comparison_Vector3");
    engine.Callback<bool(Text)>("Predicate_string");
    engine.Callback<int(Text, Text)>("Comparison_string");
    engine.Callback<bool(Any)>("Predicate_object");
    engine.Callback<void(Any)>("Action_object");
    engine.Callback<int(Any, Any)>("Comparison_object");
    engine.Callback<bool(Objects)>("Predicate_Objects");
    engine.Callback<void(Objects)>("Action_Objects");
    engine.Callback<int(Objects, Objects)>("Comparison_Objects");
    engine.Callback<void(std::shared_ptr<SceneLoad>)>("Action_SceneLoad");
    engine.Callback<void(Any), struct VideoClip>("Action_VideoClip");
    engine.Callback<void(int, Text)>("Action_int_string");
    // The signature void(int) is written four times in this function: SamplePosition, Action_int,
    // this row and Action_CredentialState. Three tags and one untagged row keep them distinct, so
    // a further void(int) row needs a tag of its own.
    engine.Callback<void(int), struct LocationResult>("Action_LocationResult");
    engine.Callback<bool()>("Function_bool");
    engine.Callback<void(bool)>("Action_bool");
    engine.Callback<void(Any), struct GuestAccountData>("Action_GuestAccountData");
    engine.Callback<void(int, Text, Text)>("Action_int_string_string");
    engine.Callback<void(Texts)>("Action_Texts");
    engine.Callback<void(int, int, Text)>("Action_int_int_string");
    engine.Callback<void(Any, Any), struct ErrorEvent>("ErrorEvent");
    engine.Callback<void(bool, Text, Text)>("Action_bool_string_string");
    // The argument is itself a delegate: the callback is handed something that it can call in
    // turn.
    engine.Callback<void(Delegate<void()>)>("Action_Action");
    engine.Callback<void(std::vector<Any>), struct Roles>("Action_Roles");
    engine.Callback<void(std::vector<int>)>("Action_ints");
    engine.Callback<void(int, int)>("Action_int_int");
    engine.Callback<void(std::shared_ptr<BKPublic::KTX::KtxInfo>)>("Action_KtxInfo");
    engine.Callback<void(std::shared_ptr<BKPublic::KTX::KtxDelayInfo>)>("Action_KtxDelayInfo");
    engine.Callback<void(std::shared_ptr<BKPublic::KTX::KtxSwitchChannelInfo>)>("Action_KtxSwitchChannelInfo");
    engine.Callback<void(bool, Text)>("Action_bool_string");
    engine.Callback<void(int), struct CredentialState>("Action_CredentialState");
    engine.Callback<void(Text, Text, Text)>("Action_string_string_string");
    engine.Callback<void(Any), struct Playable>("Action_Playable");
    // Shares its tag with the row above, as the second Any already makes the signature different.
    // FrameData appears in the script name alone.
    engine.Callback<void(Any, Any), struct Playable>("Action_Playable_FrameData");
    engine.Callback<void(Text, Texts)>("Action_string_Texts");
    engine.Callback<bool(LogKind, Any)>("Function_LogKind_object_bool");

    engine.Callback<void(bool), struct GameHidden>("GameHidden");
    engine.Callback<void(), struct SocialReady>("SocialReady");
    engine.Callback<void(Ref<SceneObject>, SharedPointerEvent), struct PointerListener>("PointerListener");
    engine.Callback<void(Ref<SceneObject>, Any), struct WidgetListener>("WidgetListener");
    engine.Callback<void(Ref<SceneObject>, Any), struct AxisListener>("AxisListener");
    engine.Callback<void(Any), struct BonesUpdated>("BonesUpdated");
    engine.Callback<void(Any), struct SkeletonMeshMade>("SkeletonMeshMade");
    engine.Callback<void(Any), struct SkeletonDrawn>("SkeletonDrawn");
    engine.Callback<void(Any), struct SkeletonInstruction>("SkeletonInstruction");
    engine.Callback<void(Any), struct TrackEvent>("TrackEvent");
    engine.Callback<void(Any, Any), struct TrackEvent>("TrackEvent_event");
    // Passes an existing type instead of a signature, so it follows that type's own declaration.
    engine.Callback<DAvevorizi::PopFormAction>("PopFormAction");
}

}  // namespace Bindings
