/*
 * Publishes the LuaUtility function library to Lua, along with a small data class and two scene
 * components. Nearly all of it is a table of names tied to C++ functions, so a script's call lands
 * directly in LuaUtility. Overloaded functions are listed signature by signature under one script
 * name, and one lambda adapts an optional argument. The strings are the names scripts call, so
 * renaming a C++ function leaves scripts working as long as its string stays.
 */
#include "bindings/modules.h"
#include "script/lua/any_value.h"
#include "script/lua_role_animation_event.h"
#include "script/lua_ui_animation_helper.h"
#include "script/lua_utility.h"

namespace Bindings::Classes {

using namespace DAvevorizi;
using namespace Engine;
using Lua::Pick;
using Text = const std::string&;

void davevorizi_lua_utility(const Lua::Module& global) {
    // davevorizi_language and davevorizi_resources open a module of this same name, so what the
    // three of them add sits side by side under DAvevorizi. A class or library name taken in one
    // of them must not be used again in another.
    const Lua::Module module(global, "DAvevorizi");
    // An overloaded name such as &LuaUtility::Distance stands for a whole set of functions and
    // can't be a template argument by itself, so Pick names the signature that is meant. A new
    // overload in LuaUtility stays out of scripts' reach until it is added to its list here, and a
    // function that gains its first overload needs Pick from then on. Overloads can differ by
    // count, as CheckInPolygon with 2 or 4 arguments, or by type alone: two forms of GetPosAtText
    // take six, and their third is a text or an int.
    module.Library("LuaUtility")
        .Method<&LuaUtility::SetSetting>("SetSetting")
        .Method<&LuaUtility::GetSetting>("GetSetting")
        .Method<&LuaUtility::IsEditor>("IsEditor")
        .Method<&LuaUtility::IsMobilePhone>("IsMobilePhone")
        .Method<&LuaUtility::CalculateSizeOfText>("CalculateSizeOfText")
        .Method<&LuaUtility::CalculateSizeOfTextEnglish>("CalculateSizeOfTextEnglish")
        .Method<&LuaUtility::IsIphone>("IsIphone")
        .Method<&LuaUtility::IsAndroid>("IsAndroid")
        .Method<&LuaUtility::IsDevelopmentBuild>("IsDevelopmentBuild")
        .Method<&LuaUtility::IsReleaseBuild>("IsReleaseBuild")
        .Method<&LuaUtility::SetGameObjectPositionByFloat>("SetGameObjectPositionByFloat")
        .Method<&LuaUtility::SetGameObjectPosition>("SetGameObjectPosition")
        .Method<&LuaUtility::SetGameObjectLocalPosition>("SetGameObjectLocalPosition")
        .Method<&LuaUtility::SetGameObjectLocalPositionByFloat>("SetGameObjectLocalPositionByFloat")
        .Method<&LuaUtility::SetGameObjectLocalScale>("SetGameObjectLocalScale")
        .Method<&LuaUtility::SetGameObjectLocalScaleByFloat>("SetGameObjectLocalScaleByFloat")
        .Method<&LuaUtility::SetGameObjectLocalEulerAngles>("SetGameObjectLocalEulerAngles")
        .Method<&LuaUtility::SetGameObjectLocalEulerAnglesByFloat>("SetGameObjectLocalEulerAnglesByFloat")
        .Method<[](SceneObject& child, std::optional<SceneObject*> parent) {
            // The child is a reference and has to be there, while the parent can be absent in two
            // ways, as an empty optional or as a null pointer. Existing reduces both layers to the
            // one argument that SetGameObjectParent takes.
            LuaUtility::SetGameObjectParent(child, Existing(parent));
        }>("SetGameObjectParent")
        .Method<&LuaUtility::SetTransformLocalPosition>("SetTransformLocalPosition")
        .Method<&LuaUtility::SetTransformPosition>("SetTransformPosition")
        .Method<&LuaUtility::SetTransformLocalRotation>("SetTransformLocalRotation")
        .Method<&LuaUtility::GetInputMouseScrollDelta>("GetInputMouseScrollDelta")
        .Method<&LuaUtility::GetAnimatorStateShortNameHash>("GetAnimatorStateShortNameHash")
        .Method<&LuaUtility::GetAnimatorStateNormalizedTime>("GetAnimatorStateNormalizedTime")
        .Method<&LuaUtility::GetAnimatorState_SN_NT>("GetAnimatorState_SN_NT")
        .Method<&LuaUtility::GetAnimatorNextStateHash>("GetAnimatorNextStateHash")
        .Method<&LuaUtility::GetAnimatorNextStateNormalizedTime>("GetAnimatorNextStateNormalizedTime")
        .Method<&LuaUtility::GetAnimatorNextState_SN_NT>("GetAnimatorNextState_SN_NT")
        .Method<&LuaUtility::LookRotation>("LookRotation")
        .Method<&LuaUtility::Lerp>("Lerp")
        .Method<Pick<float(const Transform&, const Transform&)>(&LuaUtility::Distance),
                Pick<float(const Transform&, Vector3)>(&LuaUtility::Distance)>("Distance")
        .Method<&LuaUtility::DistanceVector3>("DistanceVector3")
        .Method<&LuaUtility::TransformMoveForward>("TransformMoveForward")
        .Method<&LuaUtility::RotateToForwardByPosition>("RotateToForwardByPosition")
        .Method<Pick<float(const Transform&, Vector3)>(&LuaUtility::SignedAngle),
                Pick<float(Vector3, Vector3)>(&LuaUtility::SignedAngle)>("SignedAngle")
        .Method<&LuaUtility::RotateSelfAngle>("RotateSelfAngle")
        .Method<&LuaUtility::PointInTransformDir>("PointInTransformDir")
        .Method<&LuaUtility::WorldToUIPoint>("WorldToUIPoint")
        .Method<&LuaUtility::SetLayer>("SetLayer")
        .Method<&LuaUtility::SetAnimatorSpeedByAgentVelocity>("SetAnimatorSpeedByAgentVelocity")
        .Method<&LuaUtility::SetSorting>("SetSorting")
        .Method<&LuaUtility::SaveData>("SaveData")
        .Method<&LuaUtility::LoadData>("LoadData")
        .Method<&LuaUtility::ClearData>("ClearData")
        .Method<Pick<bool(Vector3, float, bool, Vector3&)>(&LuaUtility::RandomNavMeshPosition),
                Pick<bool(const Transform&, float, bool, Vector3&)>(&LuaUtility::RandomNavMeshPosition)>("RandomNavMeshPosition")
        .Method<&LuaUtility::PointInNavMesh>("PointInNavMesh")
        .Method<Pick<float(Vector3, Vector3)>(&LuaUtility::CalculatePathDistance),
                Pick<float(const Transform&, Vector3)>(&LuaUtility::CalculatePathDistance)>("CalculatePathDistance")
        .Method<Pick<std::optional<std::vector<Vector3>>(Vector3, Vector3)>(&LuaUtility::CalculatePath),
                Pick<std::optional<std::vector<Vector3>>(const Transform&, Vector3)>(&LuaUtility::CalculatePath)>("CalculatePath")
        .Method<&LuaUtility::RandomPosition>("RandomPosition")
        .Method<&LuaUtility::RectTransformWorldToScreenPoint>("RectTransformWorldToScreenPoint")
        .Method<&LuaUtility::RectTransScreenPointToWorldPointInRectangle>("RectTransScreenPointToWorldPointInRectangle")
        .Method<&LuaUtility::RectTransScreenPointToLocalPointInRectangle>("RectTransScreenPointToLocalPointInRectangle")
        .Method<&LuaUtility::GetPosition>("GetPosition")
        .Method<Pick<bool(const Animator&, const std::string&)>(&LuaUtility::AnimatorContainsParameter),
                Pick<bool(const Animator&, int)>(&LuaUtility::AnimatorContainsParameter)>("AnimatorContainsParameter")
        .Method<Pick<bool(const std::vector<Vector3>&, Vector3)>(&LuaUtility::CheckInPolygon),
                Pick<bool(const std::vector<Vector3>&, float, float, float)>(&LuaUtility::CheckInPolygon)>("CheckInPolygon")
        .Method<&LuaUtility::ByteToSprite>("ByteToSprite")
        .Method<&LuaUtility::SendLogFile>("SendLogFile")
        .Method<&LuaUtility::CopyTextToClipboard>("CopyTextToClipboard")
        .Method<Pick<void(Text, Text, Text)>(&LuaUtility::ShowNativePopForm),
                Pick<void(Text, Text, const std::vector<std::string>&, const std::vector<PopFormAction>&)>(&LuaUtility::ShowNativePopForm),
                Pick<void(Text, Text, Text, Text, const PopFormAction&, const PopFormAction&)>(&LuaUtility::ShowNativePopForm)>("ShowNativePopForm")
        .Method<&LuaUtility::LuaTableToByteArray>("LuaTableToByteArray")
        .Method<Pick<Vector3(const Canvas&, Label&, int)>(&LuaUtility::GetPosAtText),
                Pick<bool(const Canvas&, Label&, Text, float&, float&, float&)>(&LuaUtility::GetPosAtText),
                Pick<void(const Canvas&, Label&, int, float&, float&, float&)>(&LuaUtility::GetPosAtText)>("GetPosAtText")
        .Method<&LuaUtility::SetCurrencyPos>("SetCurrencyPos")
        .Method<&LuaUtility::CreateTexture2D>("CreateTexture2D")
        .Method<&LuaUtility::GetDateTimeUTC>("GetDateTimeUTC")
        .Method<&LuaUtility::ScreenPosToPlaneIntersection>("ScreenPosToPlaneIntersection");

    // Scripts build this one themselves, hence New, and then fill in the four members one by one.
    // Nothing here ties charIndex to the length of text or checks count, so the script has to keep
    // them in agreement.
    module.Class<SetCurrencyPosData>("SetCurrencyPosData")
        .New()
        .Variable<&SetCurrencyPosData::count>("count")
        .Variable<&SetCurrencyPosData::go>("go")
        .Variable<&SetCurrencyPosData::text>("text")
        .Variable<&SetCurrencyPosData::charIndex>("charIndex");

    // No New is bound, so a script works with a helper that already exists as a component. The
    // script's own handler goes into onEventNotify, which can be assigned, while EventNotify is a
    // method that can be called from Lua as well. The two names differ by their prefix and must
    // not be mixed up.
    module.Class<LuaUIAnimationHelper, Engine::Component>("LuaUIAnimationHelper")
        .Method<&LuaUIAnimationHelper::OverrideAnimation>("OverrideAnimation")
        .Method<&LuaUIAnimationHelper::SetAnimationEvent>("SetAnimationEvent")
        .Method<&LuaUIAnimationHelper::Play>("Play")
        .Method<&LuaUIAnimationHelper::RePlay>("RePlay")
        .Method<&LuaUIAnimationHelper::EventNotify>("EventNotify")
        .Variable<&LuaUIAnimationHelper::onEventNotify>("onEventNotify")
        .Variable<&LuaUIAnimationHelper::lazy>("lazy");

    // Also a component without New. SetLuaTable is how a script hands over its table; no member
    // gives it back, so a script that needs the table later has to keep its own reference.
    module.Class<LuaRoleAnimationEvent, Engine::Component>("LuaRoleAnimationEvent")
        .Method<&LuaRoleAnimationEvent::SetLuaTable>("SetLuaTable")
        .Method<&LuaRoleAnimationEvent::PlaySound>("PlaySound");
}

}  // namespace Bindings::Classes
