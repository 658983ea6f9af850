#pragma once

#include "engine/audio/audio_source.h"

namespace BKPublic::UI {

// A panel's sound, to be played by the events of its controls. It is heard to its end when the panel is gone.
class PubAudioSource : public Engine::AudioSource {
public:
    void Play();
    static void Operations(auto& list) { list("Play", &PubAudioSource::Play); }

    void OnCreated() override;
};

}  // namespace BKPublic::UI
