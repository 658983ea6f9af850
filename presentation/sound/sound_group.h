#pragma once

#include <string>
#include <vector>

#include "presentation/sound/sound_agent.h"

namespace DAvevorizi {

// What one request for a sound wants.
struct PlaySoundParams {
    std::string fullName;
    float time = 0;  // Where in the clip to begin, in seconds.
    bool loop = false;
    float volume = 1;
    float fadeInSeconds = 0;
    bool mute = false;
};

// The sounds that share a volume and a mute switch, and the agents that play them.
class SoundGroup {
public:
    using Agent = Engine::Ref<SoundAgent>;

    explicit SoundGroup(std::string name) : m_Name(std::move(name)) {}
    const std::string& Name() const { return m_Name; }
    int SoundAgentCount() { return static_cast<int>(Agents().size()); }

    // Both count for all that sounds now, whatever its request wanted.
    bool Mute() const { return m_Mute; }
    void SetMute(bool mute);
    float Volume() const { return m_Volume; }
    void SetVolume(float volume);

    void AddSoundAgent(const Agent& agent);  // It joins only once.
    void RemoveSoundAgent(const Agent& agent);

    bool IsPlaying(const std::string& fullName);
    // Takes the first agent that doesn't play, also a paused one. None when all play.
    Agent PlaySound(int serialID, const Engine::Ref<Engine::AudioClip>& clip, const PlaySoundParams& params);
    Agent FindAgent(int serialID);  // None unless it was its last request.
    void StopAllSounds(float fadeOutSeconds);

private:
    std::vector<Agent>& Agents();  // Without those that went with their scene.

    std::string m_Name;
    std::vector<Agent> m_SoundAgents;
    bool m_Mute = false;
    float m_Volume = 1;
};

}  // namespace DAvevorizi
