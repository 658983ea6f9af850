#include "presentation/sound/sound_components.h"

#include <cmath>

#include "engine/device/screen.h"
#include "engine/draw/camera.h"
#include "presentation/sound/audio_mgr.h"

using DAvevorizi::AudioMgr;
using Engine::Screen;

void DAvevorizi::AnimationSoundEvent::PlaySound(std::string soundName) {
    if (auto& manager = AudioMgr::Existing()) manager->PlaySound(m_Path, soundName, m_SoundGroupName);
}

void GameObjectSound::OnEnabled() {
    if (auto& manager = AudioMgr::Existing()) audioId = manager->PlaySound(path, soundName, SoundGroup);
}

void GameObjectSound::OnDisabled() {
    if (auto& manager = AudioMgr::Existing()) manager->StopSound(audioId, 0);
}

void GameObject3DSound::OnStart() {
    const auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
    r1 = curve.Length() * std::max(width, height);
    r2 = curve.Length() * std::min(width, height);
    m_screenCenter = {width / 2, height / 2};
    Play();
}

void GameObject3DSound::Play() {
    auto& manager = AudioMgr::Existing();
    if (!manager) return;
    m_audioId = manager->PlaySound(path, soundName, SoundGroup, 1, true);
    manager->SetSoundAgentRate(m_audioId, 0, SoundGroup);  // Until the next frame knows how far it is.
}

void GameObject3DSound::OnFrame(float) {
    auto camera = Engine::Camera::Main();
    if (m_audioId <= 0 || !camera) return;
    const Engine::Vector3 point = camera->WorldToScreen(Place().Position());
    const Engine::Vector2 away = Engine::Vector2{point.x, point.y} - m_screenCenter;
    // The angle is measured from the direction (2, 1).
    const float angle = std::abs(std::atan2(away.y * 2 - away.x, away.x * 2 + away.y));
    const float edge = std::hypot(r1 * std::cos(angle), r2 * std::sin(angle));
    SetRate(edge > 0 ? away.Length() / edge : 0);
}

void GameObject3DSound::SetRate(float rate) {
    if (auto& manager = AudioMgr::Existing())
        manager->SetSoundAgentRate(m_audioId, curve.At(rate), SoundGroup);
}

void GameObject3DSound::Stop(float fadeOutSeconds) {
    if (auto& manager = AudioMgr::Existing()) manager->StopSound(m_audioId, fadeOutSeconds);
    m_audioId = 0;
}
