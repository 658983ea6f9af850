/*
 * Decodes sounds that lie in memory into float samples, piece by piece. OpenSoundFile() chooses by
 * the first bytes: Mp3File works with mpg123, SoundFile with libsndfile. Both constructors give
 * their library callbacks on a SoundBytes, fill in channels, frequency and length, and throw
 * ArgumentError when the file can't be opened. Read() and Skip() then go on from where the last
 * call ended. The libraries keep a pointer to the reader's own bytes_, so a reader has to stay at
 * its address while it is open.
 */
#include "engine/audio/sound_file.h"

#include <mpg123.h>
#include <ogg/ogg.h>
#include <sndfile.h>

#include <algorithm>
#include <cstring>
#include <string_view>

#include "engine/base/error.h"

namespace Engine {
namespace {

// The file in memory, as the libraries want to read it.
struct SoundBytes {
    // Shared, so that the file stays in memory as long as a reader needs it.
    std::shared_ptr<const std::string> bytes;
    std::int64_t position = 0;

    std::int64_t Length() const { return std::ssize(*bytes); }
    std::int64_t Seek(std::int64_t offset, int origin) {
        std::int64_t start = origin == SEEK_SET ? 0 : origin == SEEK_CUR ? position : Length();
        // Kept within the file, so that the count in Read() can't become negative: from 90 in a
        // file of 100 bytes, a step of 20 ends at 100.
        return position = std::clamp<std::int64_t>(start + offset, 0, Length());
    }
    std::int64_t Read(void* to, std::int64_t count) {
        // At the end this gives 0, which tells the libraries that the file is over.
        count = std::min(count, Length() - position);
        std::memcpy(to, bytes->data() + position, static_cast<std::size_t>(count));
        position += count;
        return count;
    }
    static SoundBytes& Of(void* user) { return *static_cast<SoundBytes*>(user); }
};

// Whether the three packets at the start of an Ogg file fit their checksums. When they don't, libsndfile
// would lose some memory.
bool HasWholeOggHead(std::string_view bytes) {
    ogg_sync_state sync;
    ogg_sync_init(&sync);
    std::memcpy(ogg_sync_buffer(&sync, std::ssize(bytes)), bytes.data(), bytes.size());
    ogg_sync_wrote(&sync, std::ssize(bytes));
    ogg_page page;
    // ogg_sync_pageseek() gives a positive number only for a whole page with the right checksum,
    // so a damaged or cut page ends the loop. In a Vorbis file the first page has one packet and
    // the next ones the other two.
    int packets = 0;
    while (packets < 3 && ogg_sync_pageseek(&sync, &page) > 0) packets += ogg_page_packets(&page);
    ogg_sync_clear(&sync);
    return packets >= 3;
}

class SoundFile : public SoundReader {
public:
    SoundFile(std::shared_ptr<const std::string> bytes, std::string name)
        : name_(std::move(name)), bytes_{std::move(bytes)} {
        if (bytes_.bytes->starts_with("OggS") && !HasWholeOggHead(*bytes_.bytes))
            throw ArgumentError(name_ + " is a damaged sound");
        // In the order of the struct: length, seek, read, write, tell. Writing takes nothing, as
        // the file is only read.
        SF_VIRTUAL_IO calls{
            [](void* user) { return SoundBytes::Of(user).Length(); },
            [](sf_count_t offset, int origin, void* user) {
                return SoundBytes::Of(user).Seek(offset, origin);
            },
            [](void* to, sf_count_t count, void* user) { return SoundBytes::Of(user).Read(to, count); },
            [](const void*, sf_count_t, void*) { return sf_count_t{0}; },
            [](void* user) { return SoundBytes::Of(user).position; }};
        SF_INFO info{};
        file_.reset(sf_open_virtual(&calls, SFM_READ, &info, &bytes_));
        // There is no handle after a failed opening; with null the library tells its last error.
        if (!file_) throw ArgumentError(name_ + " is no sound: " + sf_strerror(nullptr));
        channels = info.channels;
        frequency = info.samplerate;
        // Divided as double, since a float counts exactly only up to 16,777,216 frames, about 380
        // s at 44100.
        length = static_cast<float>(static_cast<double>(info.frames) / info.samplerate);
    }

    std::size_t Read(std::span<float> to) override {
        // The library wants whole frames: for stereo, room for 5 samples is filled with 4. The
        // result counts the samples of all channels.
        auto count = sf_read_float(file_.get(), to.data(), std::ssize(to) / channels * channels);
        // Fewer samples than asked for may just be the end, so damage has to be asked for
        // separately.
        if (sf_error(file_.get()) != SF_ERR_NO_ERROR) throw ArgumentError(name_ + " is a damaged sound");
        return static_cast<std::size_t>(count);
    }
    void Skip(float seconds) override {
        // Counted in frames, not samples: half a second at 8000 is 4000, whatever the number of
        // channels.
        sf_seek(file_.get(), static_cast<sf_count_t>(seconds * static_cast<float>(frequency)), SEEK_CUR);
    }

private:
    std::string name_;
    SoundBytes bytes_;
    // Declared after bytes_, so it is closed while the bytes are still there.
    std::unique_ptr<SNDFILE, decltype(&sf_close)> file_{nullptr, sf_close};
};

// The library above believes the length that an MP3 file seems to have and stops there.
class Mp3File : public SoundReader {
public:
    Mp3File(std::shared_ptr<const std::string> bytes, const std::string& name) : bytes_{std::move(bytes)} {
        mpg123_handle* file = file_.get();
        // Read() counts in floats, so the library has to deliver them.
        mpg123_param(file, MPG123_ADD_FLAGS, MPG123_FORCE_FLOAT | MPG123_QUIET, 0);
        mpg123_replace_reader_handle(
            file,
            [](void* user, void* to, std::size_t count) -> ssize_t {
                return SoundBytes::Of(user).Read(to, static_cast<std::int64_t>(count));
            },
            [](void* user, off_t offset, int origin) -> off_t {
                return SoundBytes::Of(user).Seek(offset, origin);
            },
            nullptr);
        long rate = 0;
        int encoding = 0;
        // The first step that fails ends the chain. The scan goes through all frames, so that
        // mpg123_length() below counts them instead of estimating.
        if (mpg123_open_handle(file, &bytes_) || mpg123_scan(file) ||
            mpg123_getformat(file, &rate, &channels, &encoding) || rate <= 0)
            throw ArgumentError(name + " is a damaged sound: " + mpg123_strerror(file));
        mpg123_format_none(file);  // It stays as it began.
        // The caller learns channels and frequency once, so a later part of the file must not
        // bring others.
        mpg123_format(file, rate, channels, encoding);
        frequency = static_cast<int>(rate);
        length = static_cast<float>(mpg123_length(file)) / static_cast<float>(rate);
    }

    std::size_t Read(std::span<float> to) override {
        // One call may give less than was asked for, so the loop goes on behind what is filled.
        // done is in bytes: 4096 are 1024 samples. It is added before the result is checked, so
        // samples that come with the last call count too.
        std::size_t filled = 0, done = 0;
        for (int result = MPG123_OK; result == MPG123_OK && filled < to.size();
             filled += done / sizeof(float))
            result =
                mpg123_read(file_.get(), to.data() + filled, (to.size() - filled) * sizeof(float), &done);
        return filled;
    }
    void Skip(float seconds) override {
        mpg123_seek(file_.get(), static_cast<off_t>(seconds * static_cast<float>(frequency)), SEEK_CUR);
    }

private:
    SoundBytes bytes_;
    // Made before the constructor's body runs, and deleted before bytes_ goes.
    std::unique_ptr<mpg123_handle, decltype(&mpg123_delete)> file_{mpg123_new(nullptr, nullptr),
                                                                   mpg123_delete};
};

}  // namespace

std::unique_ptr<SoundReader> OpenSoundFile(std::shared_ptr<const std::string> bytes,
                                           const std::string& name) {
    // An MP3 file starts with an ID3 tag or with a frame, whose first 11 bits are set: 0xff 0xfb
    // passes, as 0xfb & 0xe0 is 0xe0. The size is checked before the second byte is read.
    const bool isMp3 = bytes->starts_with("ID3") ||
                       (bytes->starts_with('\xff') && bytes->size() > 1 && ((*bytes)[1] & 0xe0) == 0xe0);
    if (isMp3) return std::make_unique<Mp3File>(std::move(bytes), name);
    // Bytes of an unknown kind end up here too, and the constructor refuses them.
    return std::make_unique<SoundFile>(std::move(bytes), name);
}

}  // namespace Engine
