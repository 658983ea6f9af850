/*
 * Turns the settings of a component into a voice of the device. Play() drops the old voice and
 * asks for a new one, which may be refused. From then on OnLateFrame() hands it the current
 * settings, and lets it go once it neither plays nor is paused.
 */
#include "engine/audio/audio_source.h"

#include <cmath>

#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_output.h"
#include "engine/base/log.h"

namespace Engine {

void AudioSource::Play() {
    Stop();
    if (!clip || !Running() || !AudioOutput::Device()) return;
    voice_ = AudioOutput::Device()->NewVoice(*clip, priority);
    if (!voice_) return Log::Warning("too many sounds for " + clip->name);
    voice_->Apply(Settings());
    // The time that was set serves one start; the next Play() begins at 0 again.
    voice_->SetTime(std::exchange(startTime_, 0));
    voice_->Play();
}

void AudioSource::Stop() { voice_ = nullptr; }

void AudioSource::Pause() {
    if (IsPlaying()) voice_->Pause();
}
void AudioSource::Resume() {
    if (voice_ && voice_->Paused()) voice_->Play();
}
bool AudioSource::IsPlaying() const { return voice_ && voice_->Playing(); }

float AudioSource::Time() const { return voice_ ? voice_->Time() : startTime_; }
void AudioSource::SetTime(float seconds) {
    if (IsPlaying() || (voice_ && voice_->Paused()))
        voice_->SetTime(seconds);
    else
        startTime_ = seconds;
}

void AudioSource::OnStart() {
    if (playAtStart) Play();
}

void AudioSource::OnLateFrame(float) {
    if (!voice_) return;
    if (voice_->Playing() || voice_->Paused())
        voice_->Apply(Settings());
    else
        voice_ = nullptr;
}

VoiceSettings AudioSource::Settings() const {
    float pan = std::clamp(stereoPan, -1.0f, 1.0f);
    // A pan of 0.6 gives (0.6, 0, 0.8), which is at distance 1, so panning keeps the full volume.
    Vector3 flat{pan, 0, std::sqrt(1 - pan * pan)}, heard = flat;
    if (spatialBlend > 0) {
        heard = Place().Position();
        // Without a listener the place in the world is taken as heard from the origin.
        if (auto listener = AudioListener::Current()) heard = listener->Place().ToLocal(heard);
    }
    return {.volume = mute ? 0 : volume * (group ? group->volume : 1),
            .pitch = pitch,
            .loop = loop,
            .place = flat + (heard - flat) * std::clamp(spatialBlend, 0.0f, 1.0f),
            .placed = stereoPan != 0 || spatialBlend > 0};
}

}  // namespace Engine
