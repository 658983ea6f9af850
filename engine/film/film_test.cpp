/*
 * Tests films from the player down to the decoder, with small files and with films made here. The
 * fixture steps a world while the film's own thread decodes, and gathers what the player's events
 * tell in told, whose length and order the tests wait for and compare. The plain tests open the
 * decoder directly and look at pixels and samples. Several tests write into the bytes of a good
 * file, over as many as they replace, so that places later in the file stay right.
 */
#include <gmock/gmock.h>

#include <array>
#include <thread>

#include "engine/audio/audio_output.h"
#include "engine/base/files.h"
#include "engine/film/decoder/film_decoder.h"
#include "engine/film/video_player.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace Engine;

namespace {

// Four pictures and a sound, 0.8 seconds long.
const std::string& Film() {
    static const std::string bytes = ReadFile("tests/data/film.mp4").value();
    return bytes;
}

// One picture of one colour, in a format that is easily written.
std::string RedFilm(int width, int height) {
    std::string film = "YUV4MPEG2 W" + std::to_string(width) + " H" + std::to_string(height) +
                       " F25:1 Ip A1:1 C420jpeg\nFRAME\n";
    // Brightness comes first, then two planes of colour at half the size each way, rounded up: 7 x
    // 5 has 35 bytes and twice 4 * 3 = 12.
    const auto quarter = static_cast<std::size_t>((width + 1) / 2 * ((height + 1) / 2));
    return film.append(static_cast<std::size_t>(width * height), 81)
        .append(quarter, 90)
        .append(quarter, char(240));
}

Ref<VideoClip> Read(std::string_view bytes) {
    auto clip = VideoClip::Unpack(bytes)().As<VideoClip>();
    // The message in NamesADamagedFilm begins with it.
    clip->name = "film";
    return clip;
}

struct FilmTest : testing::Test {
    FilmTest() {
        player.prepared.Add([this](auto) { told.emplace_back("prepared"); });
        player.ended.Add([this](auto) { told.emplace_back("ended"); });
        player.failed.Add([this](auto, const std::string& reason) { told.push_back(reason); });
    }
    ~FilmTest() override { Asset::ReleaseUnreferenced(); }

    bool StepUntil(auto holds) {
        // Up to 40 seconds of the game pass, 0.02 at a time. Each sleep gives the decoding thread
        // a millisecond, or the steps might be over before it had a picture.
        for (int frame = 0; frame < 2000 && !holds(); ++frame) {
            world.Step(0.02f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return holds();
    }

    // The output is built on the world, so the world is declared first and goes last.
    World world;
    AudioOutput output{world};
    VideoPlayer& player = SceneObject::Create("player").Add<VideoPlayer>();
    std::vector<std::string> told;
};

}  // namespace

TEST_F(FilmTest, PlaysPicturesAndSoundToTheEnd) {
    player.clip = Read(Film());
    EXPECT_EQ(player.clip->Width(), 16);
    EXPECT_NEAR(player.clip->Length(), 0.8f, 0.1f);
    player.sound = player.Owner().Add<AudioSource>();
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return !told.empty(); }));
    EXPECT_TRUE(player.IsPlaying());
    EXPECT_TRUE(player.sound->IsPlaying());
    auto first = player.Texture()->Pixels();
    EXPECT_EQ(first.front().a, 255);

    player.Pause();
    const float paused = player.Time();
    // Long enough to show if the clock still ran.
    world.Step(0.5f);
    EXPECT_EQ(player.Time(), paused);
    EXPECT_FALSE(player.sound->IsPlaying());
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return told.size() == 2; }));
    EXPECT_THAT(told, testing::ElementsAre("prepared", "ended"));
    EXPECT_NE(player.Texture()->Pixels(), first);
    EXPECT_FALSE(player.sound->clip);
}

TEST_F(FilmTest, PlaysSilentlyAgainAndAgainAlsoInAPausedGame) {
    // Game time stands still, and the film must go on regardless.
    world.time.scale = 0;
    player.clip = Read(Film());
    player.loop = true;
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return told.size() == 4; }));
    EXPECT_THAT(told, testing::ElementsAre("prepared", "ended", "prepared", "ended"));
    player.clip->Unload();
    world.Step(0.02f);
    EXPECT_FALSE(player.IsPlaying()) << "its film is gone";
}

// The sanitizers don't see what the library writes.
TEST(Film, FillsItsPictureAndNothingElse) {
    // None of these widths is a multiple of 16, so writes in steps that large would go past a
    // row's end.
    for (auto [width, height] :
         {std::pair{1, 1}, {7, 5}, {1334, 750}, {1000, 500}, {540, 960}, {1080, 1920}}) {
        SCOPED_TRACE(std::to_string(width) + " x " + std::to_string(height));
        auto film = VideoClip::Open(std::make_shared<std::string>(RedFilm(width, height)));
        ASSERT_TRUE(film);
        // ReadPicture makes the vector smaller, which keeps its memory in place, so the 64 pixels
        // behind the end still show whether something wrote there.
        const std::ptrdiff_t size = std::ptrdiff_t{width} * height, behind = 64;
        const Pixel untouched{1, 2, 3, 4};
        FilmPicture picture{.pixels = std::vector(static_cast<std::size_t>(size + behind), untouched)};
        ASSERT_TRUE(film->ReadPicture(picture));
        ASSERT_EQ(std::ssize(picture.pixels), size);
        EXPECT_GT(picture.pixels[0].r, 200);
        EXPECT_EQ(std::ranges::count(picture.pixels, picture.pixels[0]), size);
        EXPECT_EQ(std::count(picture.pixels.data() + size, picture.pixels.data() + size + behind, untouched),
                  behind);
    }
}

TEST(Film, StandsUprightWithSquarePixels) {
    struct Case {
        std::array<int, 5> matrix;  // How the camera was held, as the file says it.
        char pixelWidth;
        int width, height;
        std::string_view corners;  // Red, green, blue and black: clockwise from the upper left.
    };
    for (const auto& [matrix, pixelWidth, width, height, corners] : {
             // A quarter turn clockwise brings the black lower left corner to the upper left,
             // hence krgb from 0, 1, 0, -1, 0, and makes 32 x 16 into 16 x 32. Pixels twice as
             // wide make the 32 into 64 before the turn.
             Case{{1, 0, 0, 0, 1}, 1, 32, 16, "rgbk"},
             Case{{0, 1, 0, -1, 0}, 1, 16, 32, "krgb"},
             Case{{-1, 0, 0, 0, -1}, 1, 32, 16, "bkrg"},
             Case{{0, -1, 0, 1, 0}, 1, 16, 32, "gbkr"},
             Case{{-1, 0, 0, 0, 1}, 1, 32, 16, "grkb"},
             Case{{1, 1, 0, -1, 1}, 1, 32, 16, "rgbk"},  // Half way round.
             Case{{1, 0, 0, 0, 1}, 2, 64, 16, "rgbk"},
             Case{{0, 1, 0, -1, 0}, 2, 16, 64, "krgb"},
         }) {
        SCOPED_TRACE(std::string(corners) + " from pixels as wide as " + std::to_string(pixelWidth));
        std::string bytes = ReadFile("tests/data/film_corners.mp4").value();
        // Each number is four bytes, the highest first, with 16 bits behind the point. The upper
        // two are written: -1 becomes FF FF, and 1 becomes 00 01.
        for (std::size_t i = 0; i < matrix.size(); ++i) {
            bytes[268 + i * 4] = static_cast<char>(matrix[i] >> 8);
            bytes[269 + i * 4] = static_cast<char>(matrix[i]);
        }
        bytes[670] = pixelWidth;
        auto film = VideoClip::Open(std::make_shared<std::string>(bytes));
        ASSERT_TRUE(film);
        ASSERT_EQ(std::pair(film->width, film->height), std::pair(width, height));
        FilmPicture picture;
        ASSERT_TRUE(film->ReadPicture(picture));
        const Texture shown(width, height, picture.pixels);
        std::string seen;
        // The rows begin at the bottom, so y = height is the upper edge.
        for (auto [x, y] : {std::pair{0, height}, {width, height}, {width, 0}, {0, 0}}) {
            const Pixel at = shown.At(x, y);
            seen += at.r > 200 ? 'r' : at.g > 200 ? 'g' : at.b > 200 ? 'b' : 'k';
        }
        EXPECT_EQ(seen, corners);
    }
}

// Its track begins with a tone at 0.5 s, and has another one at 1.5 s.
TEST(Film, KeepsItsSoundInTime) {
    std::string bytes = ReadFile("tests/data/film_late_sound.mp4").value(), damaged = bytes;
    damaged.replace(803, 1000, 1000, '\0');  // The first tone.
    for (const std::string& file : {bytes, damaged}) {
        auto film = VideoClip::Open(std::make_shared<std::string>(file));
        // Two seconds in stereo: 44100 * 2 * 2 = 176400 floats.
        std::vector<float> sound(static_cast<std::size_t>(film->frequency * film->channels * 2));
        film->Read(sound);
        auto loudest = [&](float from, float to) {
            auto at = [&](float time) { return sound.begin() + std::lround(time * 44100) * 2; };
            return *std::max_element(at(from), at(to));
        };
        EXPECT_LT(loudest(0, 0.4f), 0.05f);
        // The first tone is heard in the whole file and missing in the damaged one. The second
        // must still come at 1.5 s in both, so silence has to fill the place of what was lost.
        EXPECT_EQ(loudest(0.55f, 0.75f) > 0.3f, file == bytes);
        EXPECT_LT(loudest(0.95f, 1.4f), 0.05f);
        EXPECT_GT(loudest(1.55f, 1.65f), 0.3f);
        EXPECT_LT(loudest(1.85f, 2), 0.05f);
    }
}

TEST_F(FilmTest, PlaysAPackagedFileAndGoesOnAfterItWasSwitchedOff) {
    TempFolder package;
    package.Write("assets/cats.mp4", Film());
    // What stands before the exclamation mark is a folder here.
    player.address = "jar:file://" + package.Path().string() + "!/assets/cats.mp4";
    player.sound = player.Owner().Add<AudioSource>();
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return player.Time() > 0.2f; }));
    player.Owner().SetActive(false);
    // Two seconds would be past the end of this film of 0.8 s, but a player that is switched off
    // must keep its place.
    world.Step(2);
    EXPECT_NEAR(player.Time(), 0.2f, 0.1f);
    player.Owner().SetActive(true);
    world.Step(0.02f);
    EXPECT_TRUE(player.sound->IsPlaying());
    ASSERT_TRUE(StepUntil([&] { return told.size() == 2; }));
    EXPECT_THAT(told, testing::ElementsAre("prepared", "ended"));

    LogCapture log;
    player.address += "x";
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return told.size() == 3; }));
    EXPECT_EQ(told.back(), player.address + ": there is no such file");
}

TEST_F(FilmTest, EndsThoughItsSoundIsShorterAndWasToRepeat) {
    std::string film = ReadFile("tests/data/film_late_sound.mp4").value();
    film.replace(2644, 573, 573, '\0');  // Its sound after 1.5 s.
    player.clip = Read(film);
    player.sound = player.Owner().Add<AudioSource>();
    // The sound is set to repeat, yet the film must end.
    player.sound->loop = true;
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return told.size() == 2; }));
    EXPECT_THAT(told, testing::ElementsAre("prepared", "ended"));
}

TEST_F(FilmTest, LeavesItsPictureToWhoStillShowsIt) {
    player.clip = Read(Film());
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return player.IsPlaying(); }));
    Ref<Texture> shown = player.Texture();
    WeakRef<Texture> seen = shown;
    player.Owner().Destroy();
    world.Step(0.02f);
    // The player is gone and shown still holds the texture; the weak reference lets the test see
    // it go afterwards.
    EXPECT_TRUE(seen.Get());
    shown = nullptr;
    world.Step(0.02f);
    EXPECT_FALSE(seen.Get());
}

TEST_F(FilmTest, NamesADamagedFilm) {
    LogCapture log;
    EXPECT_THROW(VideoClip::Unpack("no film"), ArgumentError);
    EXPECT_THROW(VideoClip::Unpack(std::string_view(Film()).substr(0, 900)), ArgumentError);

    // Its head is fine, and its pictures are lost.
    std::string damaged = Film();
    // The data starts behind the name mdat, and the four bytes before moov are that block's size,
    // so what lies between is cleared and the blocks can still be found.
    auto data = damaged.find("mdat") + 4, end = damaged.find("moov") - 4;
    damaged.replace(data, end - data, end - data, '\0');
    player.clip = Read(damaged);
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return !told.empty(); }));
    // No "prepared" comes before it, as there was no picture to show.
    EXPECT_THAT(told, testing::ElementsAre("film has no picture that can be read"));
}
