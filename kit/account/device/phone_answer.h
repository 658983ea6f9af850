#pragma once

#include <string>

#include "engine/scene/scene_object.h"

namespace BKPublic {

// The phone's classes answer with a message to an object that they know by name. This finds the object, or
// makes it, with the component that hears the message.
template <class Answer>
Answer& HearPhoneAnswer(const std::string& objectName) {
    auto object = Engine::SceneObject::Find(objectName);
    if (!object) {
        object = Engine::SceneObject::Create(objectName);
        object->KeepAcrossScenes();
    }
    return object->GetOrAdd<Answer>();
}

}  // namespace BKPublic
