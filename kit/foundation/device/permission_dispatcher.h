#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "kit/foundation/device/android_permission.h"

namespace BKPublic::Permission::Android {

// Brings the phone's answers to the main thread, one of each kind a frame.
class VesselMainThreadDispatcher : public Engine::Component {
public:
    static void CreateInstance();  // On the main thread, before the first answer can come.
    static void Enque(Answer answer, std::shared_ptr<const Answered> callback, std::string permission);

    void OnFrame(float step) override;
};

}  // namespace BKPublic::Permission::Android
