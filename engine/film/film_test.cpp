#include <gmock/gmock.h>

#include <thread>

#include "engine/audio/audio_output.h"
#include "engine/base/files.h"
#include "engine/film/video_player.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"

using namespace Engine;

namespace {

// Four pictures and a sound, 0.8 seconds long.
const std::string& Film() {
    static const std::string bytes = ReadFile("tests/data/film.mp4").value();
    return bytes;
}

Ref<VideoClip> Read(std::string_view bytes) {
    auto clip = VideoClip::Unpack(bytes)().As<VideoClip>();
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
        for (int frame = 0; frame < 2000 && !holds(); ++frame) {
            world.Step(0.02f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return holds();
    }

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
    world.Step(0.5f);
    EXPECT_EQ(player.Time(), paused);
    EXPECT_FALSE(player.sound->IsPlaying());
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return told.size() == 2; }));
    EXPECT_THAT(told, testing::ElementsAre("prepared", "ended"));
    EXPECT_NE(player.Texture()->Pixels(), first);
    EXPECT_FALSE(player.sound->clip);
}

TEST_F(FilmTest, PlaysSilentlyAgainAndAgain) {
    player.clip = Read(Film());
    player.loop = true;
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return told.size() == 4; }));
    EXPECT_THAT(told, testing::ElementsAre("prepared", "ended", "prepared", "ended"));
    player.clip->Unload();
    world.Step(0.02f);
    EXPECT_FALSE(player.IsPlaying()) << "its film is gone";
}

TEST_F(FilmTest, NamesADamagedFilm) {
    LogCapture log;
    EXPECT_THROW(VideoClip::Unpack("no film"), ArgumentError);
    EXPECT_THROW(VideoClip::Unpack(std::string_view(Film()).substr(0, 900)), ArgumentError);

    // Its head is fine, and its pictures are lost.
    std::string damaged = Film();
    auto data = damaged.find("mdat") + 4, end = damaged.find("moov") - 4;
    damaged.replace(data, end - data, end - data, '\0');
    player.clip = Read(damaged);
    player.Play();
    ASSERT_TRUE(StepUntil([&] { return !told.empty(); }));
    EXPECT_THAT(told, testing::ElementsAre("film has no picture that can be read"));
}
