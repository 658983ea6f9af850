#pragma once

#include "engine/audio/audio_source.h"
#include "kit/foundation/mono_singleton.h"

namespace BKPublic {

// Plays the sounds of buttons and the like from one source that outlives their panels and scenes. A new sound
// cuts off the last one.
class PublicGlobalAudioPlayer : public MonoSingleton<PublicGlobalAudioPlayer> {
public:
    void Init() override;

    // Takes over another source's clip and settings; false without a source.
    bool LoadNewAudio(const Engine::Ref<Engine::AudioSource>& audio2Load);
    void PlayCurrentAudio();

    Engine::Ref<Engine::SceneObject> soundPlayer;

private:
    Engine::Ref<Engine::AudioSource> Source() const;
};

}  // namespace BKPublic
