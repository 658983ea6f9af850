#include "engine/film/decoder/film_decoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <cstring>
#include <memory>

namespace Engine {
namespace {

// Each object of the library by a pointer that frees it.
template <auto release>
struct Release {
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

// Films are read from memory.
struct Reader {
    const std::string& bytes;
    std::size_t at = 0;

    static int Read(void* self, std::uint8_t* to, int size) {
        auto& reader = *static_cast<Reader*>(self);
        std::size_t count = std::min(static_cast<std::size_t>(size), reader.bytes.size() - reader.at);
        if (count == 0) return AVERROR_EOF;
        std::memcpy(to, reader.bytes.data() + reader.at, count);
        reader.at += count;
        return static_cast<int>(count);
    }
    static std::int64_t Seek(void* self, std::int64_t offset, int whence) {
        auto& reader = *static_cast<Reader*>(self);
        const auto size = static_cast<std::int64_t>(reader.bytes.size());
        if (whence == AVSEEK_SIZE) return size;
        if (whence == SEEK_CUR) offset += static_cast<std::int64_t>(reader.at);
        if (whence == SEEK_END) offset += size;
        if (offset < 0 || offset > size) return -1;
        reader.at = static_cast<std::size_t>(offset);
        return offset;
    }
};

class Decoder : public FilmDecoder {
public:
    explicit Decoder(const std::string& bytes) : reader_{bytes} {}
    ~Decoder() override {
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
        width = pictures_->width;
        height = pictures_->height;
        length = static_cast<float>(std::max<std::int64_t>(file->duration, 0)) / AV_TIME_BASE;
        return true;
    }

    std::vector<std::int16_t> ReadSound(const std::stop_token& stop) override {
        std::vector<std::int16_t> sound;
        int stream = -1;
        auto decoder = OpenStream(AVMEDIA_TYPE_AUDIO, stream);
        if (!decoder) return sound;
        file_->streams[pictureStream_]->discard = AVDISCARD_ALL;
        const Held<SwrContext, swr_free> resampler(swr_alloc());
        const Held<AVFrame, av_frame_free> part(av_frame_alloc());
        while (!stop.stop_requested() && NextFrame(*decoder, stream)) {
            av_frame_unref(part.get());
            part->ch_layout = AV_CHANNEL_LAYOUT_STEREO;
            part->format = AV_SAMPLE_FMT_S16;
            part->sample_rate = frequency;
            int result = swr_convert_frame(resampler.get(), part.get(), frame_.get());
            if (result == AVERROR_INPUT_CHANGED) {  // From here on it has other channels, say.
                swr_close(resampler.get());
                result = swr_convert_frame(resampler.get(), part.get(), frame_.get());
            }
            if (result < 0) continue;
            const auto* samples = reinterpret_cast<const std::int16_t*>(part->data[0]);
            sound.insert(sound.end(), samples, samples + std::ptrdiff_t{2} * part->nb_samples);
        }
        return sound;
    }

    bool ReadPicture(FilmPicture& picture) override {
        if (!NextFrame(*pictures_, pictureStream_)) return false;
        const AVRational unit = file_->streams[pictureStream_]->time_base;
        picture.time = static_cast<float>(static_cast<double>(frame_->best_effort_timestamp) * av_q2d(unit));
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

    // A damaged part of the film is passed over.
    bool NextFrame(AVCodecContext& decoder, int stream) {
        for (;;) {
            const int result = avcodec_receive_frame(&decoder, frame_.get());
            if (result == 0) return true;
            if (result != AVERROR(EAGAIN)) return false;
            if (av_read_frame(file_.get(), packet_.get()) < 0) {
                avcodec_send_packet(&decoder, nullptr);  // It hands out what it still holds.
                continue;
            }
            if (packet_->stream_index == stream) avcodec_send_packet(&decoder, packet_.get());
            av_packet_unref(packet_.get());
        }
    }

    void Convert(std::vector<Pixel>& pixels) {
        const auto format = static_cast<AVPixelFormat>(frame_->format);
        scaler_.reset(sws_getCachedContext(scaler_.release(), frame_->width, frame_->height, format, width,
                                           height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
        if (!scaler_) return;
        // Large films mix their colours in another way than small ones.
        const bool large = frame_->colorspace == AVCOL_SPC_BT709 ||
                           (frame_->colorspace == AVCOL_SPC_UNSPECIFIED && frame_->height >= 720);
        sws_setColorspaceDetails(scaler_.get(), sws_getCoefficients(large ? SWS_CS_ITU709 : SWS_CS_ITU601),
                                 frame_->color_range == AVCOL_RANGE_JPEG, sws_getCoefficients(SWS_CS_DEFAULT),
                                 1, 0, 1 << 16, 1 << 16);
        // The lowest row comes first.
        auto* last = reinterpret_cast<std::uint8_t*>(pixels.data() + pixels.size() - width);
        std::uint8_t* rows[] = {last};
        const int strides[] = {-width * 4};
        sws_scale(scaler_.get(), frame_->data, frame_->linesize, 0, frame_->height, rows, strides);
    }

    Reader reader_;
    AVIOContext* io_ = nullptr;
    Held<AVFormatContext, avformat_close_input> file_;
    int pictureStream_ = -1;
    Codec pictures_;
    Held<AVPacket, av_packet_free> packet_{av_packet_alloc()};
    Held<AVFrame, av_frame_free> frame_{av_frame_alloc()};
    Held<SwsContext, sws_freeContext> scaler_;
};

}  // namespace
}  // namespace Engine

// Found by this name in the loaded library.
extern "C" Engine::FilmDecoder* OpenFilm(const std::string& bytes) {
    av_log_set_level(AV_LOG_QUIET);
    auto decoder = std::make_unique<Engine::Decoder>(bytes);
    return decoder->Open() ? decoder.release() : nullptr;
}
