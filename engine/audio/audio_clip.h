#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/sound_reader.h"
#include "engine/scene/template.h"

namespace Engine {

class AudioBuffer;

// A sound. A short one lies in memory, a long one is read while it plays.
class AudioClip : public Asset {
public:
    // From the bytes of a sound file, "wav" or "ogg" say. Throws an error that names a damaged one.
    static Ref<AudioClip> Read(std::string_view bytes, const std::string& name, const AssetFinder& = {});

    AudioClip(std::vector<std::int16_t> samples, int channels, int frequency);
    AudioClip(OpenSound open, int channels, int frequency, float length);

    // One for each channel, then the next moment's; of a short sound.
    const std::vector<std::int16_t>& Samples() const { return samples_; }
    const OpenSound& Open() const { return open_; }  // Of a long one.
    int Channels() const { return channels_; }
    int Frequency() const { return frequency_; }
    float Length() const { return length_; }  // In seconds.

protected:
    std::size_t DataSize() const override { return samples_.size() * sizeof(std::int16_t) + fileSize_; }

private:
    friend class AudioDevice;

    mutable std::shared_ptr<AudioBuffer> buffer_;  // None before it is played.
    std::vector<std::int16_t> samples_;
    OpenSound open_;
    std::size_t fileSize_ = 0;  // Of a long sound.
    int channels_, frequency_;
    float length_;
};

}  // namespace Engine
