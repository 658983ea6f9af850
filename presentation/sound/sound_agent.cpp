#include "presentation/sound/sound_agent.h"

#include <algorithm>

#include "engine/scene/pace.h"
#include "frame/packs/resource_mgr.h"
#include "presentation/sound/audio_mgr.h"

namespace DAvevorizi {

void SoundAgent::OnCreated() {
    m_AudioSource = Owner().Get<Engine::AudioSource>();
    if (!m_AudioSource) {
        m_AudioSource = Owner().Add<Engine::AudioSource>();
        m_Volume = m_AudioSource->volume;
    }
    m_AudioSource->playAtStart = false;
}

void SoundAgent::SetVolume(float volume) {
    m_Volume = volume;
    m_AudioSource->volume = m_Volume * m_VolumeRate;
}

void SoundAgent::SetVolumeRate(float rate) {
    m_VolumeRate = std::clamp(rate, 0.0f, 1.0f);
    m_AudioSource->volume = m_Volume * m_VolumeRate;
}

void SoundAgent::SetSoundAsset(const Engine::Ref<Engine::AudioClip>& clip) {
    m_AudioClip = clip;
    m_AudioSource->clip = clip;
}

void SoundAgent::Play(float fadeInSeconds) {
    fade_.Stop();
    isPausing = false;
    const bool fades = fadeInSeconds > 0 && Owner().Active();
    if (fades) m_AudioSource->volume = 0;
    m_AudioSource->Play();
    if (fades) fade_ = StartRoutine(Fade(fadeInSeconds, Then::GoOn));
}

void SoundAgent::Stop(float fadeOutSeconds) {
    fade_.Stop();
    isPausing = false;
    if (fadeOutSeconds > 0 && Owner().Active())
        fade_ = StartRoutine(Fade(fadeOutSeconds, Then::Reset));
    else
        Reset();
}

void SoundAgent::Pause(float fadeOutSeconds) {
    fade_.Stop();
    isPausing = true;
    if (fadeOutSeconds > 0 && Owner().Active())
        fade_ = StartRoutine(Fade(fadeOutSeconds, Then::Pause));
    else
        m_AudioSource->Pause();
}

void SoundAgent::Resume(float fadeInSeconds) {
    fade_.Stop();
    isPausing = false;
    m_AudioSource->Resume();
    if (fadeInSeconds > 0 && Owner().Active())
        fade_ = StartRoutine(Fade(fadeInSeconds, Then::GoOn));
    else
        m_AudioSource->volume = m_Volume;
}

void SoundAgent::Reset() {
    Place().localPosition = {};
    m_AudioSource->Stop();
    m_AudioSource->clip = nullptr;
    if (m_AudioClip) ResourceMgr::Instance()->FreeObj(std::exchange(m_AudioClip, nullptr), false);
    m_Volume = m_AudioSource->volume;
    m_VolumeRate = 1;
    m_AudioSource->pitch = 1;
}

Engine::Routine SoundAgent::Fade(float seconds, Then then) {
    const float start = m_AudioSource->volume;
    // The player may choose another volume meanwhile.
    auto target = [&] { return then == Then::GoOn ? m_Volume : 0; };
    for (float elapsed = 0; elapsed < seconds; co_await Engine::NextFrame()) {
        elapsed += Engine::StepOf(Engine::Pace::Real);
        m_AudioSource->volume = Engine::Lerp(start, target(), elapsed / seconds);
    }
    m_AudioSource->volume = target();
    if (then == Then::Reset) Reset();
    if (then == Then::Pause) m_AudioSource->Pause();
}

void SoundAgent::OnFrame(float) {
    if (!isPausing && m_AudioSource->clip && !m_AudioSource->IsPlaying()) Reset();
}

void SoundAgent::OnDestroyed() {
    if (m_AudioClip) ResourceMgr::Instance()->FreeObj(std::exchange(m_AudioClip, nullptr), false);
}

void PlacedSoundAgent::OnStart() {
    if (auto manager = AudioMgr::Existing()) manager->AddSoundAgent(m_SoundGroupName, *this);
    Play(0);
}

void PlacedSoundAgent::OnDestroyed() {
    if (auto manager = AudioMgr::Existing()) manager->RemoveSoundAgent(m_SoundGroupName, *this);
    SoundAgent::OnDestroyed();
}

}  // namespace DAvevorizi
