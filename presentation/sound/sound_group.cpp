#include "presentation/sound/sound_group.h"

#include <algorithm>

#include "engine/base/log.h"

namespace DAvevorizi {

std::vector<SoundGroup::Agent>& SoundGroup::Agents() {
    std::erase_if(m_SoundAgents, [](const Agent& agent) { return !agent; });
    return m_SoundAgents;
}

void SoundGroup::SetMute(bool mute) {
    m_Mute = mute;
    for (const Agent& agent : Agents()) agent->SetMute(mute);
}

void SoundGroup::SetVolume(float volume) {
    m_Volume = volume;
    for (const Agent& agent : Agents()) agent->SetVolume(volume);
}

void SoundGroup::AddSoundAgent(const Agent& agent) {
    if (std::ranges::count(m_SoundAgents, agent) > 0) return;
    m_SoundAgents.push_back(agent);
    agent->SetMute(m_Mute);
}

void SoundGroup::RemoveSoundAgent(const Agent& agent) { std::erase(m_SoundAgents, agent); }

bool SoundGroup::IsPlaying(const std::string& fullName) {
    return std::ranges::any_of(
        Agents(), [&](const Agent& agent) { return agent->FullName() == fullName && agent->IsPlaying(); });
}

SoundGroup::Agent SoundGroup::PlaySound(int serialID, const Engine::Ref<Engine::AudioClip>& clip,
                                        const PlaySoundParams& params) {
    auto& agents = Agents();
    auto free = std::ranges::find_if(agents, [](const Agent& agent) { return !agent->IsPlaying(); });
    if (free == agents.end()) {
        Engine::Log::Warning("Have not sound agent ");
        return nullptr;
    }
    SoundAgent& agent = **free;
    agent.Stop(0);  // Nothing of a paused sound may reach the new one.
    agent.SetSerialID(serialID);
    agent.SetFullName(params.fullName);
    agent.SetTime(params.time);
    agent.SetVolume(params.volume * m_Volume);
    agent.SetLoop(params.loop);
    agent.SetMute(params.mute || m_Mute);
    agent.SetSoundAsset(clip);
    agent.Play(params.fadeInSeconds);
    if (!agent.IsPlaying()) {  // Too many others do.
        agent.SetSoundAsset(nullptr);
        agent.SetSerialID(0);
        return nullptr;
    }
    return agent;
}

SoundGroup::Agent SoundGroup::FindAgent(int serialID) {
    auto has = [serialID](const Agent& agent) { return agent && agent->SerialID() == serialID; };
    auto found = std::ranges::find_if(m_SoundAgents, has);
    return serialID > 0 && found != m_SoundAgents.end() ? *found : nullptr;
}

void SoundGroup::StopAllSounds(float fadeOutSeconds) {
    for (const Agent& agent : Agents())
        if (agent->IsPlaying()) agent->Stop(fadeOutSeconds);
}

}  // namespace DAvevorizi
