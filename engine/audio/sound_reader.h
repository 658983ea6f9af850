#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <span>
#include <vector>

namespace Engine {

// Reads a sound piece by piece, on any thread.
class SoundReader {
public:
    virtual ~SoundReader() = default;

    int channels = 0, frequency = 0;
    float length = 0;  // In seconds, as far as it is known before the end.

    // One for each channel, then the next moment's: from -1 to 1, and beyond where the sound is too loud.
    // Fewer than asked come only at the end.
    virtual std::size_t Read(std::span<float> to) = 0;
    // Goes on so many seconds further.
    virtual void Skip(float seconds) {
        auto left = static_cast<std::size_t>(seconds * static_cast<float>(frequency)) *
                    static_cast<std::size_t>(channels);
        for (std::vector<float> heard(16384); left > 0;) {
            const std::size_t count = Read(std::span(heard).first(std::min(left, heard.size())));
            if (count == 0) return;
            left -= count;
        }
    }
};

// Begins to read a sound from its start; nothing when it can't. On any thread.
using OpenSound = std::function<std::unique_ptr<SoundReader>()>;

}  // namespace Engine
