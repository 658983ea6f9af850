extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}
#include <malloc.h>

#include <ctime>
#include <thread>

#include "benchmarks/ratio.h"
#include "engine/base/files.h"
#include "engine/film/video_player.h"
#include "engine/scene/world.h"

using namespace Engine;

namespace {

constexpr int width = 1242, height = 2208;  // Of a phone.
constexpr int firstPictures = 10, measured = 40;
constexpr float between =
    0.0401f;  // Seconds: a trifle longer than in the film, so that the next one is surely due.

// JPEG files one after the other.
std::string MakeFilm() {
    Texture picture(width, height);
    std::string film;
    // Makes 10 + 40 * 3 / 2 = 70 pictures. A run asks for 10 + 40 = 50, so the film outlasts it
    // and the decoding loop in Plain always finds another packet.
    for (int number = 0; number < firstPictures + measured * 3 / 2; ++number) {
        Pixel* pixel = picture.Edit().data();
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                *pixel++ = {static_cast<std::uint8_t>(x + number * 5), static_cast<std::uint8_t>(y / 3),
                            static_cast<std::uint8_t>((x * x + y * y) >> 12), 255};
        film += picture.EncodeJpeg(80);
    }
    return film;
}

// Of all threads, once the first pictures have found their memory.
double ProcessorTime(auto next) {
    for (int i = 0; i < firstPictures; ++i) next();
    // On POSIX systems this clock adds up the processor time of the whole process. Helper threads
    // count, while time spent asleep doesn't.
    const std::clock_t start = std::clock();
    for (int i = 0; i < measured; ++i) next();
    return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

// Plays from the start in each round and counts a picture as done when the texture's revision
// changes. The result is processor time, which Ratio takes as it is instead of reading its own
// clock.
double Ours(World& world, VideoPlayer& player) {
    std::uint64_t shown = 0;
    player.Play();
    const double seconds = ProcessorTime([&] {
        // Only the first step of each picture moves time, by 0.0401 s. The later ones are 0, so a
        // slow decoder doesn't make further pictures due.
        for (float step = between;; step = 0) {  // Time waits for the picture.
            world.Step(step);
            const std::uint64_t now = player.Texture() ? player.Texture()->Revision() : 0;
            // The exchange stores the new revision and compares it with the old one at once, so
            // each revision ends the wait only once.
            if (std::exchange(shown, now) != now) return;
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
    });
    player.Stop();
    return seconds;
}

double Plain(const Path& file) {
    AVFormatContext* film = nullptr;
    avformat_open_input(&film, file.c_str(), nullptr, nullptr);
    avformat_find_stream_info(film, nullptr);
    const AVCodec* codec = avcodec_find_decoder(film->streams[0]->codecpar->codec_id);
    AVCodecContext* decoder = avcodec_alloc_context3(codec);
    avcodec_parameters_to_context(decoder, film->streams[0]->codecpar);
    // Keeps the yardstick to one thread, as the printed text promises.
    decoder->thread_count = 1;
    avcodec_open2(decoder, codec, nullptr);
    AVPacket* packet = av_packet_alloc();
    AVFrame* frame = av_frame_alloc();
    SwsContext* scaler = sws_getContext(width, height, AV_PIX_FMT_YUVJ420P, width, height, AV_PIX_FMT_RGBA,
                                        SWS_BILINEAR, nullptr, nullptr, nullptr);
    // A row takes (1242 + 64) * 4 = 5224 bytes, 256 more than its pixels need. The scaler gets
    // this stride, so the buffer must be sized by it too.
    constexpr int row = (width + 64) * 4;
    std::vector<std::uint8_t> colors(std::size_t{row} * height);
    std::uint8_t* const to[] = {colors.data()};
    const double seconds = ProcessorTime([&] {
        // The decoder returns an error code until it has been fed enough, so packets go in until
        // one picture comes out.
        while (avcodec_receive_frame(decoder, frame) != 0) {
            av_read_frame(film, packet);
            avcodec_send_packet(decoder, packet);
            // The packet is used again for the next read, so its data has to be released first.
            av_packet_unref(packet);
        }
        sws_scale(scaler, frame->data, frame->linesize, 0, height, to, &row);
    });
    sws_freeContext(scaler);
    av_frame_free(&frame);
    av_packet_free(&packet);
    avcodec_free_context(&decoder);
    avformat_close_input(&film);
    return seconds;
}

}  // namespace

int main() {
    // A fixed threshold also stops glibc from raising it by itself. A picture of 1242 * 2208 * 4 =
    // 10,969,344 bytes then gets fresh pages each time instead of recycled heap.
    mallopt(M_MMAP_THRESHOLD, 1 << 17);  // As in the host, where fresh memory for a picture is dear.
    const std::string film = MakeFilm();
    const Path file = std::filesystem::temp_directory_path() / "film_bench.mjpeg";
    ReplaceFile(file, film);
    World world;
    auto& player = SceneObject::Create("player").Add<VideoPlayer>();
    player.clip = VideoClip::Unpack(film)().As<VideoClip>();
    Bench::Ratio(
        "a film's picture of 1242 x 2208, ready to be shown", "ffmpeg's decoding into colours on one thread",
        1.3, [&] { return Ours(world, player); }, [&] { return Plain(file); }, 5);
    std::filesystem::remove(file);
}
