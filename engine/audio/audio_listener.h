#pragma once

#include "engine/scene/scene_object.h"

namespace Engine {

// The ears of the player, on the camera as a rule. Sounds with a place are heard from where the listener that
// was switched on last stands.
class AudioListener : public Component {
public:
    static Ref<AudioListener> Current();

    void OnEnabled() override;
    void OnPause(bool paused) override;  // Nothing is heard while the app is in the background.
};

}  // namespace Engine
