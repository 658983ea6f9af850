#pragma once

#include "engine/audio/audio_source.h"

namespace DAvevorizi {

// Plays one sound after the other for a group. What a request set stays readable after its sound ended.
class SoundAgent : public Engine::Component {
public:
    bool IsPausing() const { return isPausing; }
    const std::string& FullName() const { return m_FullName; }  // Bundle and asset of the last request.
    void SetFullName(std::string name) { m_FullName = std::move(name); }
    int SerialID() const { return m_SerialID; }  // Of the last request; 0 before the first.
    void SetSerialID(int id) { m_SerialID = id; }

    bool IsPlaying() const { return m_AudioSource->IsPlaying(); }
    float Time() const { return m_AudioSource->Time(); }
    void SetTime(float seconds) { m_AudioSource->SetTime(seconds); }
    float Pitch() const { return m_AudioSource->pitch; }
    void SetPitch(float pitch) { m_AudioSource->pitch = pitch; }
    bool Mute() const { return m_AudioSource->mute; }
    void SetMute(bool mute) { m_AudioSource->mute = mute; }
    bool Loop() const { return m_AudioSource->loop; }
    void SetLoop(bool loop) { m_AudioSource->loop = loop; }

    // The rate weakens a sound by where it comes from: what is heard is the volume times the rate.
    float Volume() const { return m_Volume; }
    void SetVolume(float volume);
    float VolumeRate() const { return m_VolumeRate; }
    void SetVolumeRate(float rate);  // From 0 to 1.

    // The clip is given back to the resource manager when its sound ends.
    void SetSoundAsset(const Engine::Ref<Engine::AudioClip>& clip);

    // Each takes the place of a fade that still runs.
    void Play(float fadeInSeconds);
    void Stop(float fadeOutSeconds);
    void Pause(float fadeOutSeconds);
    void Resume(float fadeInSeconds);
    void Reset();

    void OnCreated() override;
    void OnFrame(float step) override;
    void OnDestroyed() override;

private:
    enum class Then { GoOn, Reset, Pause };
    Engine::Routine Fade(float seconds, Then then);  // To silence, unless it goes on.

    Engine::Ref<Engine::AudioSource> m_AudioSource;
    Engine::Ref<Engine::AudioClip> m_AudioClip;  // None for one that was set in the scene.
    std::string m_FullName;
    int m_SerialID = 0;
    bool isPausing = false;
    float m_Volume = 0, m_VolumeRate = 1;
    Engine::RoutineHandle fade_;
};

// One that stands in a scene with its own clip, and plays it from the start.
class PlacedSoundAgent : public SoundAgent {
public:
    const std::string& SoundGroupName() const { return m_SoundGroupName; }

    void Fields(auto& io) { io("m_SoundGroupName", m_SoundGroupName); }
    void OnStart() override;
    void OnDestroyed() override;

private:
    std::string m_SoundGroupName = "SoundEffect";
};

}  // namespace DAvevorizi
