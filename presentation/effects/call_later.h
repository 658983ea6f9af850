#pragma once

#include "engine/scene/tween.h"

// Calls back after some seconds of game time, whether or not the owner is switched on by then. Stopping what
// it answers cancels the call.
inline std::shared_ptr<Engine::Tween> CallLater(Engine::Component& owner, float seconds,
                                                const Engine::TweenCallback& callback) {
    auto call = std::make_shared<Engine::Sequence>();
    call->AppendInterval(seconds);
    call->completed.Add(callback);
    call->Play(&owner);
    return call;
}
