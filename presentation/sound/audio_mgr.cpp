/*
 * Plays sounds through named groups, each with a set of agents that do the playing. OnCreated
 * builds the configured groups, and OnStart adds the agents placed in the scene. PlaySound loads a
 * clip, hands it to a group and returns a serial number, with which the later calls find the agent
 * again. Calls for one group or one sound do nothing if it isn't found.
 */
#include "presentation/sound/audio_mgr.h"

#include "engine/base/log.h"
#include "engine/input/input.h"
#include "engine/ui/event_system.h"
#include "frame/packs/resource_mgr.h"

namespace DAvevorizi {

void AudioMgr::OnCreated() {
    MonoSingleton::OnCreated();
    // Only the first manager builds groups; a further one leaves here with none.
    if (existing) return;
    existing = this;
    for (const auto& [name, mute, volume, agentCount] : m_SoundGroupConfigs)
        if (!AddSoundGroup(name, agentCount, mute, volume))
            Engine::Log::Warning("Add sound group " + name + " failure");
}

// Runs after the configured groups were made. An agent that names an unknown group is passed over
// silently, and agents placed later aren't picked up here.
void AudioMgr::OnStart() {
    for (const auto& agent : Engine::World::Current().FindAll<PlacedSoundAgent>())
        AddSoundAgent(agent->SoundGroupName(), agent);
}

void AudioMgr::OnFrame(float) {
    // The check for Exists comes first, as Current is used below. Keys that the user interface
    // took, P and O included, don't change the sound.
    if (!Engine::Input::Exists() || Engine::EventSystem::Current().TookKeys()) return;
    const Engine::Keyboard& keyboard = Engine::Input::Current().keyboard;
    if (keyboard.State(Engine::Key::P).Pressed()) MuteAll(true);
    if (keyboard.State(Engine::Key::O).Pressed()) MuteAll(false);
}

bool AudioMgr::AddSoundGroup(Name soundGroupName, int agentCount, bool soundGroupMute,
                             float soundGroupVolume) {
    if (soundGroupName.empty()) {
        Engine::Log::Warning("Sound group name is invalid");
        return false;
    }
    if (!m_SoundGroups.Add(soundGroupName, SoundGroup(soundGroupName))) return false;
    // The settings go to the group as stored, not to the temporary that was passed to Add.
    SoundGroup& group = *GetSoundGroup(soundGroupName);
    group.SetMute(soundGroupMute);
    group.SetVolume(soundGroupVolume);
    // The agents become children of this object. With a count of 0 the group exists, but PlaySound
    // refuses it until an agent is added.
    for (int i = 0; i < agentCount; ++i)
        group.AddSoundAgent(
            Engine::SceneObject::Create(soundGroupName + "-SoundAgent", &Owner()).Add<SoundAgent>());
    return true;
}

bool AudioMgr::AddSoundAgent(Name groupName, const Agent& agent) {
    SoundGroup* group = GetSoundGroup(groupName);
    if (group) group->AddSoundAgent(agent);
    return group;
}

// True means that the group exists, not that the agent was in it.
bool AudioMgr::RemoveSoundAgent(Name groupName, const Agent& agent) {
    SoundGroup* group = GetSoundGroup(groupName);
    if (group) group->RemoveSoundAgent(agent);
    return group;
}

// Returns the sound's serial number, or -1 if nothing plays. The group is checked before the clip
// is loaded, so a wrong group name costs no loading.
int AudioMgr::PlaySound(Name abName, Name assetName, Name groupName, float volume, bool loop,
                        float fadeInSeconds, bool isUnique) {
    constexpr int nothing = -1;
    // Refused requests use up a number too, so the numbers of sounds that play may have gaps.
    const int serialID = ++m_SerialID;
    auto refuse = [](const std::string& reason) {
        Engine::Log::Warning(reason);
        return nothing;
    };
    SoundGroup* group = GetSoundGroup(groupName);
    if (!group) return refuse("Sound group " + groupName + " is not exist.");
    if (group->SoundAgentCount() == 0) return refuse("Sound group " + groupName + " is have no sound agent.");
    PlaySoundParams params{
        .fullName = abName + assetName, .loop = loop, .volume = volume, .fadeInSeconds = fadeInSeconds};
    // A sound that is already playing is no error: there is no warning, and the caller gets -1
    // instead of the running sound's number.
    if (isUnique && group->IsPlaying(params.fullName)) return nothing;

    auto resources = ResourceMgr::Instance();
    auto clip = resources->LoadAudio(abName, assetName);
    if (!clip) return refuse("在路径 " + abName + " 下找不到播放音效资源 " + assetName);
    if (group->PlaySound(serialID, clip, params)) return serialID;
    // The group didn't take the clip, so it is handed back to the resources.
    resources->FreeObj(clip, false);
    return nothing;
}

// Asks the groups one after another, as a serial number doesn't tell its group. Null if no agent
// has it, which holds for PlaySound's -1 as well.
AudioMgr::Agent AudioMgr::FindAgent(int serialID) {
    for (auto& [name, group] : m_SoundGroups)
        if (auto agent = group.FindAgent(serialID)) return agent;
    return nullptr;
}

bool AudioMgr::StopSound(int serialID, float fadeOutSeconds) {
    auto agent = FindAgent(serialID);
    if (agent) agent->Stop(fadeOutSeconds);
    // Says whether an agent with this number was found, as do the three methods below.
    return static_cast<bool>(agent);
}
bool AudioMgr::PauseSound(int serialID, float fadeOutSeconds) {
    auto agent = FindAgent(serialID);
    if (agent) agent->Pause(fadeOutSeconds);
    return static_cast<bool>(agent);
}
bool AudioMgr::ResumeSound(int serialID, float fadeInSeconds) {
    auto agent = FindAgent(serialID);
    if (agent) agent->Resume(fadeInSeconds);
    return static_cast<bool>(agent);
}
bool AudioMgr::SetSoundSpeed(int serialID, float speed) {
    auto agent = FindAgent(serialID);
    // The speed is handed on as the agent's pitch.
    if (agent) agent->SetPitch(speed);
    return static_cast<bool>(agent);
}

void AudioMgr::SetSoundAgentRate(int serialID, float rate, Name soundGroupName) {
    SoundGroup* group = GetSoundGroup(soundGroupName);
    Agent agent;
    // AddSoundGroup refuses empty names, so an empty one is free to mean any group. With a name,
    // only that group is searched, and a sound playing in another one stays as it is.
    if (soundGroupName.empty())
        agent = FindAgent(serialID);
    else if (group)
        agent = group->FindAgent(serialID);
    if (agent) agent->SetVolumeRate(rate);
}

void AudioMgr::StopSoundGroup(Name soundGroup, float fadeOutSeconds) {
    if (SoundGroup* group = GetSoundGroup(soundGroup)) group->StopAllSounds(fadeOutSeconds);
}
void AudioMgr::StopAllSound(float fadeOutSeconds) {
    for (auto& [name, group] : m_SoundGroups) group.StopAllSounds(fadeOutSeconds);
}

void AudioMgr::ChangeVolume(Name soundGroupName, float volume) {
    if (SoundGroup* group = GetSoundGroup(soundGroupName)) group->SetVolume(volume);
}
// Overwrites the groups' own levels instead of scaling them: 0.5 and 1 both become 0.3 if that is
// passed.
void AudioMgr::ChangeVolumeAll(float volume) {
    for (auto& [name, group] : m_SoundGroups) group.SetVolume(volume);
}
void AudioMgr::Mute(Name soundGroupName, bool isMute) {
    if (SoundGroup* group = GetSoundGroup(soundGroupName)) group->SetMute(isMute);
}
// The groups' earlier states aren't kept, so MuteAll(false) also brings back a group that was
// muted on its own or by its configuration.
void AudioMgr::MuteAll(bool isMute) {
    for (auto& [name, group] : m_SoundGroups) group.SetMute(isMute);
}

}  // namespace DAvevorizi
