#include "kit/foundation/device/permission_dispatcher.h"

#include "engine/scene/world.h"
#include "kit/foundation/hand_off.h"

namespace BKPublic::Permission::Android {
namespace {

struct Entry {
    std::shared_ptr<const Answered> callback;
    std::string permission;
};
HandOff<Entry> queues[3];  // By answer.

Engine::Ref<VesselMainThreadDispatcher> dispatcher;

}  // namespace

void VesselMainThreadDispatcher::CreateInstance() {
    if (dispatcher) return;
    auto& object = Engine::SceneObject::Create("PermissionAndroidVesselMainThreadDispatcher");
    object.KeepAcrossScenes();
    dispatcher = object.Add<VesselMainThreadDispatcher>();
}

void VesselMainThreadDispatcher::Enque(Answer answer, std::shared_ptr<const Answered> callback,
                                       std::string permission) {
    queues[static_cast<int>(answer)].Add({std::move(callback), std::move(permission)});
}

void VesselMainThreadDispatcher::OnFrame(float) {
    for (auto answer : {Answer::Granted, Answer::Denied, Answer::DeniedAndNotAsk})
        if (auto entry = queues[static_cast<int>(answer)].Take(); entry && *entry->callback)
            (*entry->callback)(answer, entry->permission);
}

}  // namespace BKPublic::Permission::Android
