#include "engine/audio/audio_output.h"

#include <cmath>

namespace Engine {
namespace {

AudioDevice* current = nullptr;

}  // namespace

AudioOutput::AudioOutput(World& world, Loudspeaker loudspeaker) : world_(world) {
    if (current) throw Error("there is a sound output already");
    device_ = std::make_shared<AudioDevice>(loudspeaker);
    current = device_.get();
    world_.drawing.Add({this, &AudioOutput::Mix});
}

AudioOutput::~AudioOutput() {
    world_.drawing.Remove({this, &AudioOutput::Mix});
    current = nullptr;
}

AudioDevice* AudioOutput::Device() { return current; }

void AudioOutput::Mix() {
    device_->NextFrame();
    if (device_->HasLoudspeaker()) return;
    double samples = world_.time.unscaledStep * AudioDevice::frequency + rest_;
    rest_ = samples - std::floor(samples);
    mixed_.assign(static_cast<std::size_t>(samples) * 2, 0);
    device_->Mix(mixed_);
}

}  // namespace Engine
