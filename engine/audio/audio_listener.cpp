#include "engine/audio/audio_listener.h"

#include "engine/audio/audio_output.h"

namespace Engine {
namespace {

Ref<AudioListener> current;

}  // namespace

Ref<AudioListener> AudioListener::Current() { return current && current->Running() ? current : nullptr; }
void AudioListener::OnEnabled() { current = this; }
void AudioListener::OnPause(bool paused) {
    if (AudioOutput::Device()) AudioOutput::Device()->SetPaused(paused);
}

}  // namespace Engine
