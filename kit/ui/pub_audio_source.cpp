#include "kit/ui/pub_audio_source.h"

#include "kit/foundation/pub_log.h"
#include "kit/foundation/public_global_audio_player.h"

namespace BKPublic::UI {
namespace {

const PubLog logger("PubAudioSource");

}  // namespace

void PubAudioSource::OnCreated() {
    if (!clip) logger.Warning("audioClip is null");
}

void PubAudioSource::Play() {
    if (!clip) return logger.Warning("Trying to play null audio source!");
    auto player = PublicGlobalAudioPlayer::Instance();
    player->LoadNewAudio(this);
    player->PlayCurrentAudio();
}

}  // namespace BKPublic::UI
