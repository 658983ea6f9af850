/*
 * Keeps the listener that was enabled last, gives it out only while it runs, and passes the
 * pausing of the app on to the device.
 */
#include "engine/audio/audio_listener.h"

#include "engine/audio/audio_output.h"

namespace Engine {
namespace {

Ref<AudioListener> currentListener;

}  // namespace

Ref<AudioListener> AudioListener::Current() {
    return currentListener && currentListener->Running() ? currentListener : nullptr;
}
void AudioListener::OnEnabled() { currentListener = this; }
void AudioListener::OnPause(bool paused) {
    if (AudioOutput::Device()) AudioOutput::Device()->SetPaused(paused);
}

}  // namespace Engine
