#include "engine/audio/audio_clip.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/sound_file.h"

namespace Engine {
namespace {

constexpr int highestFrequency = 384'000;  // Far beyond what anyone hears.
constexpr float longestInMemory = 5;       // Seconds, which take some milliseconds to read.

// Peaks beyond full scale are cut off.
std::int16_t ToSample(float value) {
    return static_cast<std::int16_t>(std::lround(std::clamp(value, -1.0f, 1.0f) * 32767));
}

// Nothing when it is long after all: what its head tells of its length may be wrong.
std::optional<std::vector<std::int16_t>> ReadShort(SoundReader& sound) {
    std::vector<std::int16_t> samples;
    std::vector<float> second(static_cast<std::size_t>(sound.frequency * sound.channels));
    for (float read = 0; read <= longestInMemory; ++read) {
        const std::size_t count = sound.Read(second);
        std::ranges::transform(std::span(second).first(count), std::back_inserter(samples), ToSample);
        if (count < second.size()) return samples;
    }
    return std::nullopt;
}

}  // namespace

AudioClip::AudioClip(std::vector<std::int16_t> samples, int channels, int frequency)
    : samples_(std::move(samples)),
      channels_(channels),
      frequency_(frequency),
      length_(static_cast<float>(samples_.size()) / static_cast<float>(channels * frequency)) {}

AudioClip::AudioClip(OpenSound open, int channels, int frequency, float length)
    : open_(std::move(open)), channels_(channels), frequency_(frequency), length_(length) {}

Ref<AudioClip> AudioClip::Read(std::string_view bytes, const std::string& name, const AssetFinder&) {
    OpenSound open = [file = std::make_shared<const std::string>(bytes), name] {
        return OpenSoundFile(file, name);
    };
    auto sound = open();
    const int channels = sound->channels, frequency = sound->frequency;
    if (channels > 2) throw ArgumentError(name + " has more than two channels");
    if (frequency > highestFrequency)
        throw ArgumentError(name + " has " + std::to_string(frequency) + " samples a second");

    auto samples = sound->length > longestInMemory ? std::nullopt : ReadShort(*sound);
    if (samples && samples->empty()) throw ArgumentError(name + " is a damaged sound");
    const float length = std::max(sound->length, longestInMemory);
    auto clip = samples ? Asset::Make<AudioClip>(std::move(*samples), channels, frequency)
                        : Asset::Make<AudioClip>(std::move(open), channels, frequency, length);
    clip->name = name;
    if (clip->Open()) clip->fileSize_ = bytes.size();
    return clip;
}

}  // namespace Engine
