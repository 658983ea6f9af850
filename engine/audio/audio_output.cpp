/*
 * Owns the one device of the game and moves it on with each drawn frame, mixing the samples itself
 * when there is no loudspeaker.
 */
#include "engine/audio/audio_output.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

AudioDevice* currentDevice = nullptr;

}  // namespace

AudioOutput::AudioOutput(World& world, Loudspeaker loudspeaker) : world_(world) {
    if (currentDevice) throw Error("there is a sound output already");
    device_ = std::make_shared<AudioDevice>(loudspeaker);
    currentDevice = device_.get();
    world_.drawing.Add({this, &AudioOutput::Mix});
}

AudioOutput::~AudioOutput() {
    world_.drawing.Remove({this, &AudioOutput::Mix});
    currentDevice = nullptr;
}

AudioDevice* AudioOutput::Device() { return currentDevice; }

void AudioOutput::Mix() {
    device_->NextFrame();
    if (device_->HasLoudspeaker()) return;
    const FrameTime& time = world_.time;
    // At 44100 a second, a step of 0.0167 s makes 736.47 samples: 736 are mixed and 0.47 waits for
    // the next frame.
    double samples = std::min(time.unscaledStep, time.longestStep) * AudioDevice::frequency + rest_;
    rest_ = samples - std::floor(samples);
    mixed_.assign(static_cast<std::size_t>(samples) * 2, 0);
    device_->Mix(mixed_);
}

}  // namespace Engine
