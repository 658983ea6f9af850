/*
 * Plays a real short film on a panel built from JSON and follows it through the two delegates and
 * the film's alpha. Open writes the film into a bundle in memory, shows the panel and records the
 * delegates in told; StepUntil then drives the game until a condition holds. The cases cover a
 * paused game, a panel that is switched off, taps, and films that can't be played.
 */
#include <gmock/gmock.h>

#include <thread>

#include "engine/assets/bundle_writer.h"
#include "engine/assets/resources.h"
#include "engine/audio/audio_output.h"
#include "frame/base/game_constant.h"
#include "presentation/scene/video/play_video.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using namespace Engine;

namespace SetUp {
void engine_film();
}

namespace {

// The panel with a short film, which may be missing.
struct OpeningFilm : testing::Test {
    OpeningFilm() {
        SetUp::engine_film();
        ComponentClass::Register<AudioSource, PlayVideo>();
    }
    // Resources are shared by the whole program, so the bundle is closed before the next test.
    ~OpeningFilm() override { Resources::Open(nullptr); }

    // The default name is the one that PlayVideo asks for unless the pay channel is one of its
    // silent ones.
    void Open(const std::string& film, const char* name = "video_cg") {
        BundleWriter writer("resources");
        writer.Add("VideoClip", name, film);
        Resources::Open(nullptr);
        Resources::Open(Bundle::FromMemory(writer.Write()));
        panel =
            screen.Show(R"({"name": "Panel", "LayoutRect": {"size": [900, 700]}, "Image": {}, "Button": {},
            "PlayVideo": {}, "children": [
                {"name": "Film", "RawImage": {"color": "#ffffff00", "ignorePointer": true}},
                {"name": "Hint", "Label": {"text": "again", "color": "#ffffff00", "ignorePointer": true}},
                {"name": "Player", "VideoPlayer": {}, "AudioSource": {}}]})");
        // Set right after the panel is shown and before any step, so that the end of the load
        // can't go unheard.
        panel->Get<PlayVideo>()->onPlayFinish = [this] { told += "finished "; };
        panel->Get<PlayVideo>()->onFadeOutFinish = [this] { told += "faded"; };
    }
    // Gives up after 3000 steps, which is 30 seconds of game time. The sleep lets real time pass
    // as well, for work done on other threads.
    bool StepUntil(auto holds) {
        for (int frame = 0; frame < 3000 && !holds(); ++frame) {
            screen.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return holds();
    }
    float Alpha() { return panel->Need<RawImage>("Film").Color().a; }

    LogCapture log;
    TestScreen screen;
    // Uses screen.world, so it must be declared after screen.
    AudioOutput output{screen.world};
    Ref<SceneObject> panel;
    std::string told, film = ReadFile("tests/data/film.mp4").value();
};

}  // namespace

TEST_F(OpeningFilm, PlaysToItsEndAndFadesAlsoInAPausedGame) {
    // Only what runs at Pace::Real can move now, which the fades have to do.
    screen.world.time.scale = 0;
    Open(film);
    ASSERT_TRUE(StepUntil([&] { return Alpha() > 0.9f; }));
    EXPECT_TRUE(panel->Need<RawImage>("Film").Texture());
    ASSERT_TRUE(StepUntil([&] { return told == "finished faded"; }));
    EXPECT_EQ(Alpha(), 0);
}

TEST_F(OpeningFilm, GoesOnWhereItWasSwitchedOff) {
    Open(film);
    // An alpha of 0 is there at once, so the first round hits the load; 0.5 hits the middle of the
    // fade-in.
    for (float shown : {0.0f, 0.5f}) {  // While it loads, and while it plays.
        ASSERT_TRUE(StepUntil([&] { return Alpha() >= shown; }));
        panel->SetActive(false);
        for (int i = 0; i < 100; ++i) screen.Step(0.01f);
        EXPECT_EQ(told, "");
        panel->SetActive(true);
    }
    EXPECT_TRUE(StepUntil([&] { return told == "finished faded"; }));
}

TEST_F(OpeningFilm, EndsAfterTwoTapsAndOnlyOnce) {
    Open(film);
    screen.Click(*panel);
    ASSERT_TRUE(StepUntil([&] { return Alpha() == 1; }));
    // Alpha 1 alone isn't enough: taps count once the fade's completed handler has run.
    screen.Step(0.01f);
    // This tap only brings the hint; the next one, while it shows, ends the film.
    screen.Click(*panel);
    EXPECT_EQ(told, "") << "the first tap was too early";
    screen.Click(*panel);
    EXPECT_EQ(told, "finished ");
    // Two seconds are more than the fade-out's 0.6. If the film's own end arrives as well,
    // m_Finished keeps it from being told again.
    for (int i = 0; i < 200; ++i) screen.Step(0.01f);  // The film itself gets to its end, too.
    EXPECT_EQ(told, "finished faded");
}

TEST_F(OpeningFilm, GoesOnWithoutAFilmThatCanBePlayed) {
    // In an MP4 file, a box's size takes the four bytes before its name. The zeros thus cover the
    // content of mdat up to where moov begins, and leave both headers and the index whole.
    auto data = film.find("mdat") + 4, end = film.find("moov") - 4;
    std::string damaged = film;
    damaged.replace(data, end - data, end - data, '\0');
    for (const std::string& broken : {std::string("no film"), damaged}) {
        told.clear();
        Open(broken);
        EXPECT_TRUE(StepUntil([&] { return told == "finished faded"; }));
        EXPECT_THAT(log.Texts(LogKind::Warning), testing::Contains(testing::HasSubstr("video_cg")));
        // Otherwise the first film's warning would satisfy the check for the second.
        log.Clear();
    }
}
