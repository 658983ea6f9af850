#include <cmath>

#include "bindings/components_by_name.h"
#include "bindings/modules.h"
#include "engine/base/log.h"
#include "engine/scene/layers.h"
#include "engine/scene/world.h"

namespace Bindings::Classes {

using namespace Engine;

namespace {

std::size_t ChildNumber(int index) {
    if (index < 0) throw ArgumentError("there is no child number " + std::to_string(index));
    return static_cast<std::size_t>(index);
}

// A time that is infinite or none could never be put right again, and no wait would end.
void SetTimeScale(float scale) {
    if (!(scale >= 0 && std::isfinite(scale))) throw ArgumentError("the time's scale must be 0 or more");
    World::Current().time.scale = scale;
}

}  // namespace

void engine_scene(const Lua::Module& global) {
    const Lua::Module engine(global, "Engine");
    // A script can keep an object that is gone; only this tells.
    engine.Class<Object>("Object").Method<[](const Object* object) { return object != nullptr; }>("IsAlive");

    engine.Class<SceneObject, Object>("SceneObject")
        .Method<[](const std::string& name, std::optional<SceneObject*> parent) -> SceneObject& {
            return SceneObject::Create(name, Existing(parent));
        }>("Create", nullptr)
        .Method<&SceneObject::Find>("Find")
        .Variable<&SceneObject::Name, &SceneObject::SetName>("Name")
        .Variable<&SceneObject::layer>("layer")
        .Variable<&SceneObject::tag>("tag")
        .ReadOnly<&SceneObject::transform>("transform")
        .Variable<&SceneObject::ActiveSelf>("ActiveSelf")
        .Variable<&SceneObject::Active>("Active")
        .Method<&SceneObject::SetActive>("SetActive")
        .Variable<&SceneObject::Parent>("Parent")
        .Method<[](SceneObject& object, std::optional<SceneObject*> parent, bool keepPlace) {
            object.SetParent(Existing(parent), keepPlace ? KeepPlace::Yes : KeepPlace::No);
        }>("SetParent", true)
        .Variable<[](SceneObject& object) { return static_cast<int>(object.ChildCount()); }>("ChildCount")
        .Method<[](SceneObject& object, int index) -> SceneObject& { return object.Child(ChildNumber(index)); },
                [](SceneObject& object, const std::string& path) { return object.Child(path); }>("Child")
        .Method<&SceneObject::Children>("Children")
        .Variable<[](SceneObject& object) { return static_cast<int>(object.SiblingIndex()); },
                  [](SceneObject& object, int index) { object.SetSiblingIndex(ChildNumber(index)); }>("SiblingIndex")
        .Method<&SceneObject::IsInside>("IsInside")
        .Method<&Add>("Add")
        .Method<&Get>("Get")
        .Method<&GetAll>("GetAll")
        .Method<&GetInside>("GetInside", false)
        .Method<&GetAllInside>("GetAllInside", false)
        .Method<&GetAbove>("GetAbove")
        .Method<[](SceneObject& object, const std::string& operation, const std::string& argument) {
            return object.Send(operation, argument);
        }>("Send", "")
        .Method<[](SceneObject& object, std::optional<SceneObject*> parent) -> SceneObject& {
            return object.Clone(Existing(parent));
        }>("Clone", nullptr)
        .Method<&SceneObject::KeepAcrossScenes>("KeepAcrossScenes")
        .Method<&SceneObject::Destroy>("Destroy")
        .Method<&SceneObject::DestroyNow>("DestroyNow");

    engine.Class<Transform>("Transform")
        .Variable<&Transform::Owner>("Owner")
        .Variable<&Transform::localPosition>("localPosition")
        .Variable<&Transform::localRotation>("localRotation")
        .Variable<&Transform::localScale>("localScale")
        .Variable<&Transform::LocalAngles, &Transform::SetLocalAngles>("LocalAngles")
        .Variable<&Transform::Position, &Transform::SetPosition>("Position")
        .Variable<&Transform::Rotation, &Transform::SetRotation>("Rotation")
        .Variable<&Transform::Scale>("Scale")
        .Variable<&Transform::Forward>("Forward")
        .Variable<&Transform::Up>("Up")
        .Variable<&Transform::Right>("Right")
        .Method<&Transform::ToWorld>("ToWorld")
        .Method<&Transform::ToLocal>("ToLocal");

    engine.Class<Component, Object>("Component")
        .Variable<&Component::Owner>("Owner")
        .Variable<&Component::Place>("Place")
        .Variable<&Component::ClassName>("ClassName")
        .Variable<&Component::Enabled, &Component::SetEnabled>("Enabled")
        .Variable<&Component::Running>("Running")
        .Method<&Component::StopAllRoutines>("StopAllRoutines")
        .Method<&Component::Destroy>("Destroy");

    engine.Enum<LoadMode>("LoadMode");
    engine.Class<SceneLoad>("SceneLoad")
        .Variable<&SceneLoad::Progress>("Progress")
        .Method<&SceneLoad::Done>("Done");

    engine.Library("World")
        .Method<[](const std::string& scene, bool add) {
            return World::Current().LoadScene(scene, add ? LoadMode::Add : LoadMode::Replace);
        }>("LoadScene", false)
        .Method<[](const std::string& scene) { World::Current().UnloadScene(scene); }>("UnloadScene")
        .Variable<[] { return World::Current().ActiveScene().name; }>("ActiveScene")
        .Variable<[] { return World::Current().ActiveScene().Roots(); }>("Roots");

    engine.Library("Time")
        .Variable<[] { return World::Current().time.scale; }, &SetTimeScale>("scale")
        .Variable<[] { return World::Current().time.step; }>("step")
        .Variable<[] { return World::Current().time.unscaledStep; }>("unscaledStep")
        .Variable<[] { return World::Current().time.fixedStep; }>("fixedStep")
        .Variable<[] { return World::Current().time.sinceStart; }>("sinceStart")
        .Variable<[] { return World::Current().time.unscaledSinceStart; }>("unscaledSinceStart")
        .Variable<[] { return static_cast<double>(World::Current().time.frame); }>("frame");

    engine.Library("Layers").Method<&Layers::Find>("Find");
    engine.Library("Log").Method<&Log::Info>("Info").Method<&Log::Warning>("Warning").Method<&Log::Error>("Error");
}

}  // namespace Bindings::Classes
