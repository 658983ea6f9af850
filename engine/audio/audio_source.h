#pragma once

#include <memory>

#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_group.h"
#include "engine/scene/scene_object.h"

namespace Engine {

class AudioVoice;
struct VoiceSettings;

// Plays one clip at a time. Changed settings are heard from the end of the frame on.
class AudioSource : public Component {
public:
    Ref<AudioClip> clip;
    Ref<AudioGroup> group;
    bool mute = false;
    bool playAtStart = false;
    bool loop = false;
    int priority = 128;  // When too many sounds play, the one with the highest number gives way.
    float volume = 1;
    float pitch = 1;
    float stereoPan = 0;     // From -1, left, to 1, right.
    float spatialBlend = 0;  // 0: heard as it is; 1: heard from where the object stands.
    // The host has no sound effects and no echo; these only travel with the other settings.
    bool bypassEffects = false, bypassListenerEffects = false, bypassReverbZones = false;
    float reverbZoneMix = 1;

    void Fields(auto& io) {
        io("clip", clip);
        io("group", group);
        io("mute", mute);
        io("playAtStart", playAtStart);
        io("loop", loop);
        io("priority", priority);
        io("volume", volume);
        io("pitch", pitch);
        io("stereoPan", stereoPan);
        io("spatialBlend", spatialBlend);
        io("bypassEffects", bypassEffects);
        io("bypassListenerEffects", bypassListenerEffects);
        io("bypassReverbZones", bypassReverbZones);
        io("reverbZoneMix", reverbZoneMix);
    }
    static void Operations(auto& list) {
        list("Play", &AudioSource::Play);
        list("Stop", &AudioSource::Stop);
    }

    void Play();  // From the start, or from the time that was set while nothing played.
    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const;  // Not while it is paused, and no more when it has come to its end.

    float Time() const;  // In seconds into the clip.
    void SetTime(float seconds);

    void OnStart() override;
    void OnLateFrame(float step) override;
    void OnDisabled() override { Stop(); }

private:
    VoiceSettings Settings() const;

    std::shared_ptr<AudioVoice> voice_;
    float startTime_ = 0;
};

}  // namespace Engine
