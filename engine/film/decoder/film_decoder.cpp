/*
 * Decodes a film held in memory with FFmpeg. OpenFilm makes a Decoder, and Open finds the picture
 * stream and settles the shape before anything is read. Pictures go from NextFrame through
 * Convert, which scales them and makes them RGBA, to Place, which turns them; sound goes from
 * NextFrame through the resampler and KeepTime into part_, from which Read copies. Both ways take
 * packets from the same file and drop those of other streams, so one Decoder serves for pictures
 * or for sound, not for both.
 */
#include "engine/film/decoder/film_decoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/display.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>

namespace Engine {
namespace {

// Each object of the library by a pointer that frees it.
template <auto release>
struct Release {
    // Some of the library's functions take the address of the pointer, as avcodec_free_context
    // does, and others the pointer itself, as sws_freeContext does. The form that compiles is
    // chosen.
    void operator()(auto* object) const {
        if constexpr (requires { release(&object); })
            release(&object);
        else
            release(object);
    }
};
template <class T, auto release>
using Held = std::unique_ptr<T, Release<release>>;

constexpr int readBlock = 32768;
constexpr std::int64_t mostPixels = 4096 * 4096;  // Of one picture. Several are in memory at a time.
constexpr int longestSide = 16384;                // As of any texture.
constexpr int stereo = 2;
constexpr std::int64_t unheardGap = 4410;  // Samples: a tenth of a second.

// Films are read from memory.
struct Reader {
    std::shared_ptr<const std::string> bytes;
    std::size_t at = 0;

    static int Read(void* self, std::uint8_t* to, int size) {
        auto& reader = *static_cast<Reader*>(self);
        std::size_t count = std::min(static_cast<std::size_t>(size), reader.bytes->size() - reader.at);
        if (count == 0) return AVERROR_EOF;
        std::memcpy(to, reader.bytes->data() + reader.at, count);
        reader.at += count;
        return static_cast<int>(count);
    }
    static std::int64_t Seek(void* self, std::int64_t offset, int whence) {
        auto& reader = *static_cast<Reader*>(self);
        const auto size = static_cast<std::int64_t>(reader.bytes->size());
        if (whence == AVSEEK_SIZE) return size;
        if (whence == SEEK_CUR) offset += static_cast<std::int64_t>(reader.at);
        if (whence == SEEK_END) offset += size;
        // The very end is allowed, and Read then reports it. Keeping the place within the size
        // also keeps the subtraction in Read from wrapping.
        if (offset < 0 || offset > size) return -1;
        reader.at = static_cast<std::size_t>(offset);
        return offset;
    }
};

// Where a picture's pixels go: phones hold them as the camera did, and tell how it was turned or mirrored.
struct Turn {
    // Steps in a seen picture whose y grows downward. A quarter turn clockwise is 0, 1, -1, 0: the
    // film's right points down and its down points left.
    int rightX = 1, rightY = 0, downX = 0, downY = 1;  // Where the film's right and its down are, seen.

    static Turn Of(const AVStream& stream) {
        const auto* matrix = reinterpret_cast<const std::int32_t*>(
            av_stream_get_side_data(&stream, AV_PKT_DATA_DISPLAYMATRIX, nullptr));
        if (!matrix) return {};
        auto sign = [&](int at) { return (matrix[at] > 0) - (matrix[at] < 0); };
        const Turn told{sign(0), sign(1), sign(3), sign(4)};
        // Each direction may follow one axis, and the two may not share it. Half of a quarter turn
        // has the signs 1, 1, -1, 1 and is shown as it was stored.
        const bool square = !(told.rightX && told.rightY) && !(told.downX && told.downY) &&
                            told.rightX * told.downY != told.rightY * told.downX;
        return square ? told : Turn{};  // No picture hangs askew.
    }
    bool IsSideways() const { return rightX == 0; }
};

class Decoder : public FilmDecoder {
public:
    explicit Decoder(std::shared_ptr<const std::string> bytes) : reader_{std::move(bytes)} {}
    ~Decoder() override {
        // Closing the file doesn't free a reader that was handed to it. The buffer is taken from
        // io because the library may have replaced the one that Open made.
        AVIOContext* io = io_;
        file_.reset();
        if (!io) return;
        av_freep(&io->buffer);
        avio_context_free(&io);
    }

    bool Open() {
        auto* buffer = static_cast<unsigned char*>(av_malloc(readBlock));
        io_ = avio_alloc_context(buffer, readBlock, 0, &reader_, &Reader::Read, nullptr, &Reader::Seek);
        AVFormatContext* file = avformat_alloc_context();
        file->pb = io_;
        if (avformat_open_input(&file, nullptr, nullptr, nullptr) < 0) return false;  // It freed the file.
        file_.reset(file);
        if (avformat_find_stream_info(file, nullptr) < 0) return false;
        pictures_ = OpenStream(AVMEDIA_TYPE_VIDEO, pictureStream_);
        if (!pictures_ || pictures_->width <= 0 || pictures_->height <= 0) return false;
        SetShape(*file->streams[pictureStream_]);
        if (std::max(width, height) > longestSide) return false;
        // An unknown duration is a negative number and becomes 0.
        length = static_cast<float>(std::max<std::int64_t>(file->duration, 0)) / AV_TIME_BASE;
        start_ =
            file->start_time == AV_NOPTS_VALUE ? 0 : static_cast<double>(file->start_time) / AV_TIME_BASE;
        hasSound = av_find_best_stream(file, AVMEDIA_TYPE_AUDIO, -1, -1, nullptr, 0) >= 0;
        channels = stereo;
        frequency = 44100;
        return true;
    }

    void Skip(float seconds) override {
        const auto time = static_cast<std::int64_t>((start_ + seconds) * AV_TIME_BASE);
        if (av_seek_frame(file_.get(), -1, time, AVSEEK_FLAG_BACKWARD) < 0) return;
        // The seek may land earlier than asked. Counting from the asked time lets KeepTime cut the
        // parts that lie more than a tenth of a second before it.
        heardSamples_ = std::llround(seconds * static_cast<float>(frequency));
    }

    std::size_t Read(std::span<float> to) override {
        std::size_t filled = 0;
        while (filled < to.size()) {
            // New sound is decoded only after the last silence and part were used up, since part_
            // points into a buffer that the next frame replaces.
            if (part_.empty() && silence_ == 0 && !ReadSoundPart()) break;
            auto rest = to.subspan(filled);
            if (silence_ > 0) {
                const std::size_t count = std::min(rest.size(), silence_);
                std::ranges::fill(rest.first(count), 0.0f);
                silence_ -= count;
                filled += count;
            } else {
                const std::size_t count = std::min(rest.size(), part_.size());
                std::ranges::copy(part_.first(count), rest.begin());
                part_ = part_.subspan(count);
                filled += count;
            }
        }
        return filled;
    }

    bool ReadPicture(FilmPicture& picture) override {
        if (!NextFrame(*pictures_, pictureStream_)) return false;
        // begun_ is false just for the first picture, which gets time 0 whatever its own stamp
        // says.
        picture.time = std::exchange(begun_, true) ? static_cast<float>(FrameTime(pictureStream_)) : 0;
        picture.pixels.resize(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
        Convert(picture.pixels);
        return true;
    }

private:
    using Codec = Held<AVCodecContext, avcodec_free_context>;

    Codec OpenStream(AVMediaType kind, int& stream) const {
        const AVCodec* codec = nullptr;
        stream = av_find_best_stream(file_.get(), kind, -1, -1, &codec, 0);
        if (stream < 0 || !codec) return nullptr;
        Codec decoder(avcodec_alloc_context3(codec));
        avcodec_parameters_to_context(decoder.get(), file_->streams[stream]->codecpar);
        decoder->thread_count = 1;
        decoder->max_pixels = mostPixels;
        return avcodec_open2(decoder.get(), codec, nullptr) < 0 ? nullptr : std::move(decoder);
    }

    // With square pixels, and the right side up.
    void SetShape(AVStream& stream) {
        flatWidth_ = pictures_->width;
        flatHeight_ = pictures_->height;
        // Wide pixels stretch the width: 1440 x 1080 with pixels of 4:3 becomes 1920 x 1080, and
        // 1080 x 1920 if it lies on its side. An unknown ratio, or a result that is too large,
        // leaves the stored width.
        const AVRational pixel = av_guess_sample_aspect_ratio(file_.get(), &stream, nullptr);
        const std::int64_t square = pixel.num > 0 ? av_rescale(flatWidth_, pixel.num, pixel.den) : 0;
        if (square > 0 && square <= longestSide && square * flatHeight_ <= mostPixels)
            flatWidth_ = static_cast<int>(square);
        turn_ = Turn::Of(stream);
        width = turn_.IsSideways() ? flatHeight_ : flatWidth_;
        height = turn_.IsSideways() ? flatWidth_ : flatHeight_;
    }

    // A damaged part of the film is passed over.
    bool NextFrame(AVCodecContext& decoder, int stream) {
        for (;;) {
            // A codec may need several packets for one frame, or give several frames for one
            // packet, so it is asked first and fed when it says EAGAIN. After the file's end it is
            // fed null, hands out the rest and then reports its own end, which returns false.
            const int result = avcodec_receive_frame(&decoder, frame_.get());
            if (result == 0) return true;
            if (result != AVERROR(EAGAIN)) return false;
            if (av_read_frame(file_.get(), packet_.get()) < 0) {
                avcodec_send_packet(&decoder, nullptr);  // It hands out what it still holds.
                continue;
            }
            // The result is ignored: a packet that the codec can't read costs its frame, and the
            // loop goes on to the next.
            if (packet_->stream_index == stream) avcodec_send_packet(&decoder, packet_.get());
            av_packet_unref(packet_.get());
        }
    }

    // Of the frame that was read last, in seconds from the film's start.
    double FrameTime(int stream) const {
        return static_cast<double>(frame_->best_effort_timestamp) *
                   av_q2d(file_->streams[stream]->time_base) -
               start_;
    }

    bool ReadSoundPart() {
        if (!sound_) {
            sound_ = OpenStream(AVMEDIA_TYPE_AUDIO, soundStream_);
            // Picture packets needn't be read for the sound. ReadPicture can't count on getting
            // any after this.
            file_->streams[pictureStream_]->discard = AVDISCARD_ALL;
        }
        while (sound_ && NextFrame(*sound_, soundStream_)) {
            // Clearing the frame drops its buffer and its format, so the format is told again and
            // the library allocates a buffer that fits.
            av_frame_unref(heard_.get());
            heard_->ch_layout = AV_CHANNEL_LAYOUT_STEREO;
            heard_->format = AV_SAMPLE_FMT_FLT;
            heard_->sample_rate = frequency;
            int result = swr_convert_frame(resampler_.get(), heard_.get(), frame_.get());
            if (result == AVERROR_INPUT_CHANGED) {  // From here on it has other channels, say.
                swr_close(resampler_.get());
                result = swr_convert_frame(resampler_.get(), heard_.get(), frame_.get());
            }
            if (result < 0) continue;
            part_ = {reinterpret_cast<const float*>(heard_->data[0]),
                     static_cast<std::size_t>(heard_->nb_samples) * stereo};
            KeepTime();
            if (!part_.empty()) return true;
        }
        return false;
    }

    // A track may begin late, and damaged parts of it are missing.
    void KeepTime() {
        const double time = FrameTime(soundStream_);
        // Times outside the film aren't believed. Without a stamp the time is far below zero, and
        // the part just follows the last one.
        if (time >= 0 && time <= length) {
            // A track that begins at 0.5 s has a gap of 22050 - 0 samples, so 44100 zeros for both
            // channels go before its part.
            const std::int64_t gap = std::llround(time * frequency) - heardSamples_;
            if (gap > unheardGap) {
                silence_ = static_cast<std::size_t>(gap) * stereo;
                heardSamples_ += gap;
            } else if (gap < -unheardGap) {
                // What overlaps sound already given is cut: 8820 samples too early takes up to
                // 17640 floats. A shorter part vanishes, and ReadSoundPart goes on to the next.
                part_ = part_.subspan(std::min(part_.size(), static_cast<std::size_t>(-gap) * stereo));
            }
        }
        heardSamples_ += std::ssize(part_) / stereo;
    }

    void Convert(std::vector<Pixel>& pixels) {
        const auto format = static_cast<AVPixelFormat>(frame_->format);
        // sws_getCachedContext keeps the old scaler if nothing changed, or else frees it and makes
        // another, so it has to take over the pointer.
        scaler_.reset(sws_getCachedContext(scaler_.release(), frame_->width, frame_->height, format,
                                           flatWidth_, flatHeight_, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr,
                                           nullptr, nullptr));
        if (!scaler_) return;
        // Large films mix their colours in another way than small ones.
        const bool large = frame_->colorspace == AVCOL_SPC_BT709 ||
                           (frame_->colorspace == AVCOL_SPC_UNSPECIFIED && frame_->height >= 720);
        sws_setColorspaceDetails(scaler_.get(), sws_getCoefficients(large ? SWS_CS_ITU709 : SWS_CS_ITU601),
                                 frame_->color_range == AVCOL_RANGE_JPEG, sws_getCoefficients(SWS_CS_DEFAULT),
                                 1, 0, 1 << 16, 1 << 16);
        if (!shown_->data[0]) {
            // The library writes in steps of several pixels, beyond the end of a row.
            constexpr int room = 64;
            shown_->format = AV_PIX_FMT_RGBA;
            shown_->width = flatWidth_ + room;
            shown_->height = flatHeight_;
            if (av_frame_get_buffer(shown_.get(), 0) < 0) return;
        }
        sws_scale(scaler_.get(), frame_->data, frame_->linesize, 0, frame_->height, shown_->data,
                  shown_->linesize);
        Place(pixels.data());
    }

    // The lowest row comes first.
    void Place(Pixel* pixels) const {
        const auto [rightX, rightY, downX, downY] = turn_;
        // A step right in the seen picture adds 1, and a step down subtracts width. Upright at 32
        // x 16, right is 1, down is -32 and the start is 15 * 32 = 480. The same film turned
        // clockwise is 16 wide and 32 high: right is -16, down is -1 and the start is 15 + 31 * 16
        // = 511, the upper right corner.
        const std::ptrdiff_t right = rightX - std::ptrdiff_t{rightY} * width,
                             down = downX - std::ptrdiff_t{downY} * width;
        if (rightX + downX < 0) pixels += width - 1;
        if (rightY + downY > 0) pixels += std::ptrdiff_t{height - 1} * width;
        auto row = [&](int y) {
            return reinterpret_cast<const Pixel*>(shown_->data[0] + std::ptrdiff_t{y} * shown_->linesize[0]);
        };
        if (right == 1) {
            for (int y = 0; y < flatHeight_; ++y) std::copy_n(row(y), flatWidth_, pixels + y * down);
            return;
        }
        constexpr int together = 16;  // Rows, or each pixel would go far from the last one.
        for (int first = 0; first < flatHeight_; first += together)
            for (int x = 0; x < flatWidth_; ++x)
                for (int y = first; y < std::min(first + together, flatHeight_); ++y)
                    pixels[x * right + y * down] = row(y)[x];
    }

    // io_ keeps its address, so a Decoder mustn't be moved.
    Reader reader_;
    AVIOContext* io_ = nullptr;
    Held<AVFormatContext, avformat_close_input> file_;
    double start_ = 0;  // What its clock shows at the beginning, in seconds.
    int pictureStream_ = -1, soundStream_ = -1;
    int flatWidth_ = 0, flatHeight_ = 0;  // Before it is turned.
    Turn turn_;
    Codec pictures_, sound_;
    Held<AVPacket, av_packet_free> packet_{av_packet_alloc()};
    // In order: the frame decoded last, of either kind; its RGBA picture before it is turned; its
    // sound after resampling.
    Held<AVFrame, av_frame_free> frame_{av_frame_alloc()}, shown_{av_frame_alloc()}, heard_{av_frame_alloc()};
    Held<SwsContext, sws_freeContext> scaler_;
    Held<SwrContext, swr_free> resampler_{swr_alloc()};
    bool begun_ = false;
    std::int64_t heardSamples_ = 0;  // Of each channel.
    std::size_t silence_ = 0;        // What comes before the part.
    std::span<const float> part_;
};

}  // namespace
}  // namespace Engine

// Found by this name in the loaded library.
extern "C" Engine::FilmDecoder* OpenFilm(std::shared_ptr<const std::string> bytes) {
    av_log_set_level(AV_LOG_QUIET);
    auto decoder = std::make_unique<Engine::Decoder>(std::move(bytes));
    // The caller owns what it gets; a decoder that can't open is freed here.
    return decoder->Open() ? decoder.release() : nullptr;
}
