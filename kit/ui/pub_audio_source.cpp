/*
 * Plays a panel's clip through the shared PublicGlobalAudioPlayer. Play first loads this source
 * into the player and then starts what is loaded, so the two calls can't be swapped. Without a
 * clip it logs a warning.
 */
#include "kit/ui/pub_audio_source.h"

#include "kit/foundation/device/public_global_audio_player.h"
#include "kit/foundation/log/pub_log.h"

namespace BKPublic::UI {
namespace {

const PubLog soundLog("PubAudioSource");

}  // namespace

void PubAudioSource::OnCreated() {
    if (!clip) soundLog.Warning("audioClip is null");
}

void PubAudioSource::Play() {
    if (!clip) return soundLog.Warning("Trying to play null audio source!");
    auto player = PublicGlobalAudioPlayer::Instance();
    player->LoadNewAudio(this);
    player->PlayCurrentAudio();
}

}  // namespace BKPublic::UI
