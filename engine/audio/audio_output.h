#pragma once

#include <memory>
#include <vector>

#include "engine/audio/audio_device.h"
#include "engine/scene/world.h"

namespace Engine {

// Where the sounds of the game are mixed. There is one beside the world; without it no source plays. With the
// loudspeaker off each frame mixes just its own time, so that a sound lasts as long in a test as in the game.
class AudioOutput {
public:
    explicit AudioOutput(World& world, Loudspeaker loudspeaker = Loudspeaker::Off);
    AudioOutput(const AudioOutput&) = delete;
    ~AudioOutput();
    static AudioDevice* Device();  // None without an output.

    // What the last frame mixed while the loudspeaker is off: left and right in turn, from -1 to 1.
    const std::vector<float>& Mixed() const { return mixed_; }

private:
    void Mix();

    World& world_;
    std::shared_ptr<AudioDevice> device_;
    std::vector<float> mixed_;
    double rest_ = 0;  // The part of a sample that the frames so far left over.
};

}  // namespace Engine
