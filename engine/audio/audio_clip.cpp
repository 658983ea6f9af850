#include "engine/audio/audio_clip.h"

#include <ogg/ogg.h>
#include <sndfile.h>

#include <algorithm>
#include <cstring>
#include <memory>

namespace Engine {
namespace {

constexpr int highestFrequency = 384'000;  // Far beyond what anyone hears.

struct Reader {
    std::string_view bytes;
    sf_count_t position = 0;

    static sf_count_t Length(void* user) {
        return static_cast<sf_count_t>(static_cast<Reader*>(user)->bytes.size());
    }
    static sf_count_t Seek(sf_count_t offset, int origin, void* user) {
        auto& reader = *static_cast<Reader*>(user);
        sf_count_t start = origin == SEEK_SET ? 0 : origin == SEEK_CUR ? reader.position : Length(user);
        return reader.position = std::clamp<sf_count_t>(start + offset, 0, Length(user));
    }
    static sf_count_t Read(void* to, sf_count_t count, void* user) {
        auto& reader = *static_cast<Reader*>(user);
        auto part =
            reader.bytes.substr(static_cast<std::size_t>(reader.position), static_cast<std::size_t>(count));
        std::memcpy(to, part.data(), part.size());
        reader.position += static_cast<sf_count_t>(part.size());
        return static_cast<sf_count_t>(part.size());
    }
    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
    static sf_count_t Tell(void* user) { return static_cast<Reader*>(user)->position; }
};

// Whether the three packets at the start of an Ogg file fit their checksums. When they don't, libsndfile
// would lose some memory.
bool HasWholeOggHead(std::string_view bytes) {
    ogg_sync_state sync;
    ogg_sync_init(&sync);
    std::memcpy(ogg_sync_buffer(&sync, std::ssize(bytes)), bytes.data(), bytes.size());
    ogg_sync_wrote(&sync, std::ssize(bytes));
    ogg_page page;
    int packets = 0;
    while (packets < 3 && ogg_sync_pageseek(&sync, &page) > 0) packets += ogg_page_packets(&page);
    ogg_sync_clear(&sync);
    return packets >= 3;
}

}  // namespace

AudioClip::AudioClip(std::vector<std::int16_t> samples, int channels, int frequency)
    : samples_(std::move(samples)), channels_(channels), frequency_(frequency) {}

Ref<AudioClip> AudioClip::Read(std::string_view bytes, const std::string& name, const AssetFinder&) {
    if (bytes.starts_with("OggS") && !HasWholeOggHead(bytes))
        throw ArgumentError(name + " is a damaged sound");
    SF_VIRTUAL_IO calls{Reader::Length, Reader::Seek, Reader::Read, Reader::Write, Reader::Tell};
    Reader reader{bytes};
    SF_INFO info{};
    std::unique_ptr<SNDFILE, decltype(&sf_close)> file(sf_open_virtual(&calls, SFM_READ, &info, &reader),
                                                       sf_close);
    if (!file) throw ArgumentError(name + " is no sound: " + sf_strerror(nullptr));
    if (info.channels > 2) throw ArgumentError(name + " has more than two channels");
    if (info.samplerate > highestFrequency)
        throw ArgumentError(name + " has " + std::to_string(info.samplerate) + " samples a second");

    // What the head of the file tells of its length may be wrong, so it is read to its end.
    std::vector<std::int16_t> samples;
    std::int16_t block[4096];
    while (sf_count_t count = sf_read_short(file.get(), block, std::size(block)))
        samples.insert(samples.end(), block, block + count);
    if (sf_error(file.get()) != SF_ERR_NO_ERROR || samples.empty())
        throw ArgumentError(name + " is a damaged sound");
    auto clip = Asset::Make<AudioClip>(std::move(samples), info.channels, info.samplerate);
    clip->name = name;
    return clip;
}

float AudioClip::Length() const {
    return static_cast<float>(samples_.size()) / static_cast<float>(channels_ * frequency_);
}

}  // namespace Engine
