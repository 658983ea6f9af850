#include "kit/foundation/device/public_global_audio_player.h"

#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/log/pub_log.h"

namespace BKPublic {
namespace {

const PubLog playerLog("PublicSoundPlayer");

constexpr const char* playerName = "prefab/PublicSoundPlayer";

}  // namespace

void PublicGlobalAudioPlayer::Init() {
    soundPlayer = Engine::SceneObject::Find(playerName);
    if (soundPlayer) return;
    soundPlayer = PubABManager::Load<Engine::Template>("com.brasko.baselogic", playerName)->Root().Clone();
    soundPlayer->SetName(playerName);
    soundPlayer->KeepAcrossScenes();
    soundPlayer->SetActive(true);
}

Engine::Ref<Engine::AudioSource> PublicGlobalAudioPlayer::Source() const {
    return soundPlayer ? soundPlayer->Get<Engine::AudioSource>() : nullptr;
}

bool PublicGlobalAudioPlayer::LoadNewAudio(const Engine::Ref<Engine::AudioSource>& audio2Load) {
    if (!audio2Load) {
        playerLog.Warning("Global sound player is loading a null audio source");
        return false;
    }
    auto source = Source();
    if (!source) {
        playerLog.Warning("missing audio source component");
        return false;
    }
    Engine::ComponentClass::Of<Engine::AudioSource>().Copy(*audio2Load, *source, {});
    return true;
}

void PublicGlobalAudioPlayer::PlayCurrentAudio() {
    if (auto source = Source())
        source->Play();
    else
        playerLog.Warning("Cannot play null audio source, please LoadNewAudio before PlayCurrentAudio");
}

}  // namespace BKPublic
