#include <gmock/gmock.h>
#include <sndfile.h>

#include <cmath>

#include "engine/assets/asset_kinds.h"
#include "engine/audio/audio_output.h"
#include "engine/device/screen.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/ui/input_field.h"
#include "presentation/sound/audio_mgr.h"
#include "presentation/sound/sound_components.h"
#include "tests/support/installed_bundles.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace DAvevorizi;
using testing::Contains;

namespace {

std::string Wav(float seconds) {
    TempFolder folder;
    SF_INFO info{.samplerate = 8000, .channels = 1, .format = SF_FORMAT_WAV | SF_FORMAT_PCM_16};
    SNDFILE* file = sf_open((folder / "a").c_str(), SFM_WRITE, &info);
    std::vector<short> samples(static_cast<std::size_t>(seconds * 8000), 9000);
    sf_write_short(file, samples.data(), static_cast<sf_count_t>(samples.size()));
    sf_close(file);
    return folder.Read("a");
}

// A game with a group of two agents, and sounds of half a second and of a minute.
struct Sounds : testing::Test {
    Sounds() {
        Engine::Settings::Set("packs", Engine::Json::Object{{"key", "a key"}, {"fill", "#"}});
        Engine::AssetKinds::Register("AudioClip", &Engine::AudioClip::Read);
        const std::string meow = Wav(0.5f), song = Wav(60);
        InstallBundle("Cat", {{"AudioClip", "meow", meow}, {"AudioClip", "song", song}});
        InstallManifest({});
        ResourceMgr::Instance()->InitManifest();
        EXPECT_TRUE(manager->AddSoundGroup("SoundEffect", 2, false, 1));
    }
    ~Sounds() override { Engine::Screen::SetSize(0, 0); }

    void Pass(float seconds) {
        for (int frame = 0; frame < std::lround(seconds / 0.1f); ++frame) world.Step(0.1f);
    }
    int Play(const char* sound, float volume = 1, float fadeIn = 0) {
        return manager->PlaySound("Cat", sound, "SoundEffect", volume, false, fadeIn);
    }
    Engine::AudioSource& Source(std::size_t agent) {
        return *manager->Owner().Child(agent).Get<Engine::AudioSource>();
    }

    TestApp app;
    Engine::World world;
    Engine::AudioOutput output{world};
    Engine::Input input{world};
    LogCapture log;
    Engine::Ref<AudioMgr> manager = Engine::SceneObject::Create("Sounds").Add<AudioMgr>();
};

}  // namespace

TEST_F(Sounds, ServeEachRequestWithAFreeAgent) {
    EXPECT_EQ(Play("meow"), 1);
    EXPECT_EQ(manager->PlaySound("Cat", "meow", "Nowhere"), -1);
    EXPECT_EQ(Play("bark"), -1);
    EXPECT_EQ(manager->PlaySoundUnique("Cat", "meow", "SoundEffect"), -1);
    EXPECT_EQ(Play("song"), 5) << "each request counts";
    EXPECT_EQ(Play("song"), -1) << "both agents play";
    for (const char* warning : {"Sound group Nowhere is not exist.", "Have not sound agent ",
                                "在路径 Cat 下找不到播放音效资源 bark"})
        EXPECT_THAT(log.Texts(Engine::LogKind::Warning), Contains(warning));

    Pass(0.7f);
    EXPECT_FALSE(Source(0).clip) << "a sound that ended gives its clip back";
    EXPECT_TRUE(manager->StopSound(1, 0)) << "its agent still knows it";
    EXPECT_EQ(manager->PlaySoundUnique("Cat", "meow", "SoundEffect"), 7);
    EXPECT_FALSE(manager->StopSound(1, 0));
    EXPECT_FALSE(manager->StopSound(0, 0));
}

TEST_F(Sounds, FadeInOutAndPauseAlsoInAPausedGame) {
    world.time.scale = 0;
    int song = Play("song", 0.8f, 1);
    EXPECT_NEAR(Source(0).volume, 0, 0.001f);
    Pass(0.5f);
    EXPECT_NEAR(Source(0).volume, 0.4f, 0.09f);
    manager->ChangeVolume("SoundEffect", 0.3f);
    Pass(1);
    EXPECT_FLOAT_EQ(Source(0).volume, 0.3f) << "what the player chose meanwhile holds";

    EXPECT_TRUE(manager->PauseSound(song, 0.5f));
    EXPECT_TRUE(Source(0).IsPlaying()) << "it fades out first";
    Pass(0.7f);
    EXPECT_FALSE(Source(0).IsPlaying());
    manager->StopAllSound(0);
    EXPECT_TRUE(manager->ResumeSound(song, 0));
    EXPECT_TRUE(Source(0).IsPlaying()) << "a paused sound isn't stopped with the others";
    EXPECT_FLOAT_EQ(Source(0).volume, 0.3f);

    manager->StopSound(song, 0.5f);
    Pass(0.7f);
    EXPECT_FALSE(Source(0).clip);
}

TEST_F(Sounds, LeaveNothingToTheNextOneOfTheirAgent) {
    int song = Play("song");
    manager->SetSoundSpeed(song, 2);
    manager->SetSoundAgentRate(song, 0.25f);
    manager->PauseSound(song, 0);
    Play("meow");
    EXPECT_FALSE(manager->ResumeSound(song, 0)) << "the paused sound gave way";
    EXPECT_EQ(Source(0).pitch, 1);
    EXPECT_EQ(Source(0).volume, 1);
}

TEST_F(Sounds, FollowTheirGroup) {
    Play("song", 0.5f);
    int quiet = Play("song", 0.2f);
    manager->ChangeVolume("SoundEffect", 0.6f);
    EXPECT_FLOAT_EQ(Source(0).volume, 0.6f);
    EXPECT_FLOAT_EQ(Source(1).volume, 0.6f);
    manager->SetSoundAgentRate(quiet, 0.5f, "SoundEffect");
    EXPECT_FLOAT_EQ(Source(1).volume, 0.3f);
    manager->SetSoundAgentRate(quiet, 1.5f);
    EXPECT_FLOAT_EQ(Source(1).volume, 0.6f);

    input.keyboard.Press(Engine::Key::P);
    Pass(0.1f);
    EXPECT_TRUE(Source(0).mute);
    input.keyboard.Press(Engine::Key::O);
    Pass(0.1f);
    EXPECT_FALSE(Source(0).mute);

    Engine::SceneObject::Create("Name").Add<Engine::InputField>().Focus();
    input.keyboard.Release(Engine::Key::P);
    Pass(0.1f);
    input.keyboard.Press(Engine::Key::P);
    Pass(0.1f);
    EXPECT_FALSE(Source(0).mute) << "somebody types";
}

TEST_F(Sounds, AreRefusedWhenTooManyPlay) {
    constexpr int most = Engine::AudioDevice::mostVoices;
    manager->AddSoundGroup("Crowd", most + 1, false, 1);
    auto play = [&] { return manager->PlaySound("Cat", "meow", "Crowd"); };
    for (int i = 1; i <= most; ++i) ASSERT_EQ(play(), i);
    EXPECT_EQ(play(), -1);
    EXPECT_FALSE(manager->StopSound(most + 1, 0));
    Pass(0.7f);
    EXPECT_GT(play(), 0);
}

TEST_F(Sounds, OfObjectsFollowThem) {
    auto& placed = Engine::SceneObject::Create("Fountain");
    placed.Add<Engine::AudioSource>().clip = ResourceMgr::Instance()->LoadAudio("Cat", "song");
    placed.Add<PlacedSoundAgent>();
    Pass(0.1f);
    EXPECT_TRUE(placed.Get<Engine::AudioSource>()->IsPlaying());
    manager->Mute("SoundEffect", true);
    EXPECT_TRUE(placed.Get<Engine::AudioSource>()->mute) << "it belongs to the group";
    Play("meow");
    EXPECT_TRUE(Source(0).mute) << "and so does a new sound";
    manager->StopAllSound(0);
    placed.DestroyNow();
    manager->Mute("SoundEffect", false);

    Engine::Screen::SetSize(1000, 500);
    auto& camera = Engine::SceneObject::Create("Camera").Add<Engine::Camera>();
    camera.Owner().tag = "MainCamera";
    auto& cat = Engine::SceneObject::Create("Cat");
    auto& sound = cat.Add<GameObject3DSound>();
    sound.path = "Cat";
    sound.soundName = "song";
    sound.curve = Engine::Curve::Line(1, 0, 1);
    Pass(0.2f);
    EXPECT_FLOAT_EQ(Source(0).volume, 1) << "in the middle of the screen";
    // As far from the middle as the screen is wide, in the direction that the ellipse is measured from.
    auto at = camera.ScreenToWorld({500 + 500 * 0.8944f, 250 + 500 * 0.4472f, 1});
    cat.transform.SetPosition(at);
    Pass(0.2f);
    EXPECT_NEAR(Source(0).volume, 0.5f, 0.01f);
    cat.DestroyNow();
    EXPECT_FALSE(Source(0).clip);
}
