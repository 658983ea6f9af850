#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/template.h"

namespace Engine {

class AudioBuffer;

// A sound in memory.
class AudioClip : public Asset {
public:
    // From the bytes of a sound file, "wav" or "ogg" say. Throws an error that names a damaged one.
    static Ref<AudioClip> Read(std::string_view bytes, const std::string& name, const AssetFinder& = {});

    AudioClip(std::vector<std::int16_t> samples, int channels, int frequency);

    // One for each channel, then the next moment's.
    const std::vector<std::int16_t>& Samples() const { return samples_; }
    int Channels() const { return channels_; }
    int Frequency() const { return frequency_; }
    float Length() const;  // In seconds.

protected:
    std::size_t DataSize() const override { return samples_.size() * sizeof(std::int16_t); }

private:
    friend class AudioDevice;

    mutable std::shared_ptr<AudioBuffer> buffer_;  // None before it is played.
    std::vector<std::int16_t> samples_;
    int channels_, frequency_;
};

}  // namespace Engine
