#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "frame/base/mono_singleton.h"
#include "presentation/sound/sound_group.h"

namespace DAvevorizi {

// A group to begin with, as the scene tells it.
struct SoundGroupConfig {
    std::string name;
    bool mute = false;
    float volume = 1;
    int soundAgentCount = 0;

    void Fields(auto& io) {
        io("name", name);
        io("mute", mute);
        io("volume", volume);
        io("soundAgentCount", soundAgentCount);
    }
};

// Plays the game's sounds. Each request gets a number, by which its sound can be changed while it plays.
//
//     int song = AudioMgr::Instance()->PlaySound("Sounds", "song", "Music", 1, true, 2);
//     ...
//     AudioMgr::Instance()->StopSound(song, 2);
class AudioMgr : public MonoSingleton<AudioMgr> {
public:
    using Name = const std::string&;
    using Agent = Engine::Ref<SoundAgent>;

    static const Engine::Ref<AudioMgr>& Existing() { return existing; }  // Maybe none.

    // -1 when nothing started: for a missing group or clip, when all agents of the group play, and for a
    // unique sound that plays already.
    int PlaySound(Name abName, Name assetName, Name groupName, float volume = 1, bool loop = false,
                  float fadeInSeconds = 0, bool isUnique = false);
    int PlaySoundUnique(Name abName, Name assetName, Name groupName) {
        return PlaySound(abName, assetName, groupName, 1, false, 0, true);
    }

    // False when no agent had that request last.
    bool StopSound(int serialID, float fadeOutSeconds);
    bool PauseSound(int serialID, float fadeOutSeconds);
    bool ResumeSound(int serialID, float fadeInSeconds);
    bool SetSoundSpeed(int serialID, float speed);
    void SetSoundAgentRate(int serialID, float rate, Name soundGroupName = "");  // Empty for any group.

    void StopSoundGroup(Name soundGroup, float fadeOutSeconds);
    void StopAllSound(float fadeOutSeconds);  // Paused ones stay paused.

    // False for an empty name and for one that exists.
    bool AddSoundGroup(Name soundGroupName, int agentCount, bool soundGroupMute, float soundGroupVolume);
    bool HasSoundGroup(Name soundGroupName) const { return m_SoundGroups.Contains(soundGroupName); }
    bool AddSoundAgent(Name groupName, const Agent& agent);
    bool RemoveSoundAgent(Name groupName, const Agent& agent);

    void ChangeVolume(Name soundGroupName, float volume);
    void ChangeVolumeAll(float volume);
    void Mute(Name soundGroupName, bool isMute);
    void MuteAll(bool isMute);

    void Fields(auto& io) { io("m_SoundGroupConfigs", m_SoundGroupConfigs); }
    void OnCreated() override;
    void OnStart() override;
    void OnFrame(float step) override;

private:
    SoundGroup* GetSoundGroup(Name name) { return m_SoundGroups.Find(name); }
    Agent FindAgent(int serialID);

    static inline Engine::Ref<AudioMgr> existing;

    std::vector<SoundGroupConfig> m_SoundGroupConfigs;
    int m_SerialID = 0;
    Engine::OrderedMap<std::string, SoundGroup> m_SoundGroups;
};

}  // namespace DAvevorizi
