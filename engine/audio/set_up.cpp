/*
 * Registers the audio components with the scene and AudioClip::Read as the reader of assets of the
 * kind "AudioClip".
 */
#include "engine/assets/asset_kinds.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"

namespace SetUp {

void engine_audio() {
    Engine::ComponentClass::Register<Engine::AudioListener, Engine::AudioSource>();
    Engine::AssetKinds::Register("AudioClip", &Engine::AudioClip::Read);
}

}  // namespace SetUp
