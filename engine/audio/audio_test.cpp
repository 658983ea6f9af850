/*
 * Tests sources, listener, output and the reading of clips on the real sound libraries, mostly
 * with the loudspeaker off. There world.Step() moves the game and the mixer by the same time, so
 * that a test can check both the samples in Mixed() and the time in the clip. The loss of a
 * loudspeaker is brought about by replacing one library function. The sounds are made by formulas,
 * and sound files are written to a temporary folder and read back.
 */
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>
#include <gmock/gmock.h>
#include <sndfile.h>

#include <cmath>
#include <thread>

#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_output.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace Engine;

namespace {

// While this is set, that device is reported as disconnected.
ALCdevice* lost = nullptr;

}  // namespace

// Takes the place of the library's own, which tells of a loss only when a sound server ends.
void alcGetIntegerv(ALCdevice* device, ALCenum fact, ALCsizei size, ALCint* values) {
    // RTLD_NEXT finds the library's function behind this one; a plain call by name would end up
    // here again.
    static auto real = reinterpret_cast<decltype(&alcGetIntegerv)>(dlsym(RTLD_NEXT, "alcGetIntegerv"));
    real(device, fact, size, values);
    if (fact == ALC_CONNECTED && device == lost) *values = 0;
}

namespace {

// At 8000 samples a second, steps of 0.3 radians make a tone of about 382 Hz, at roughly half of
// the full 32767.
std::vector<std::int16_t> Tone(float seconds, int channels = 1) {
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * 8000) *
                                      static_cast<std::size_t>(channels));
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] = static_cast<std::int16_t>(16000 * std::sin(static_cast<double>(i) * 0.3));
    return samples;
}

std::string SoundFileOf(const std::vector<float>& samples, int channels, int format) {
    TempFolder folder;
    SF_INFO info{
        .samplerate = samples.size() > 100'000 ? 44100 : 8000, .channels = channels, .format = format};
    SNDFILE* file = sf_open((folder / "a").c_str(), SFM_WRITE, &info);
    // With a variable rate the silent part of an MP3 file takes few bytes, which the last test
    // relies on.
    int variable = SF_BITRATE_MODE_VARIABLE;
    sf_command(file, SFC_SET_BITRATE_MODE, &variable, sizeof variable);
    sf_write_float(file, samples.data(), std::ssize(samples));
    // Closing writes out what is still held back, so it comes before the file is read.
    sf_close(file);
    return folder.Read("a");
}

struct AudioTest : testing::Test {
    AudioTest() { source.clip = Asset::Make<AudioClip>(Tone(0.5f), 1, 8000); }
    ~AudioTest() override { Asset::ReleaseUnreferenced(); }

    // The loudest sample of the last frame on the left (0) or right (1).
    float Loudness(std::size_t side) const {
        float most = 0;
        // Left and right take turns, so steps of two stay on one side.
        for (std::size_t i = side; i < output.Mixed().size(); i += 2)
            most = std::max(most, std::abs(output.Mixed()[i]));
        return most;
    }
    float LoudnessAfterFrame(std::size_t side = 0) {
        world.Step(0.05f);  // The mixer needs a moment to follow a change.
        world.Step(0.05f);
        // Mixed() holds just the last frame, so the first of the two steps is not measured.
        return Loudness(side);
    }

    // The output refers to the world, so the world is built before it and destroyed after it.
    World world;
    AudioOutput output{world};
    AudioSource& source = SceneObject::Create("sound").Add<AudioSource>();
};

}  // namespace

TEST_F(AudioTest, StopsPlayingByItselfAtTheEnd) {
    source.Play();
    EXPECT_TRUE(source.IsPlaying());
    world.Step(0.4f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.Time(), 0.4f, 0.02f);
    EXPECT_GT(Loudness(0), 0.1f);
    // 0.4 s and 0.2 s together pass the end of the clip at 0.5 s.
    world.Step(0.2f);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(LoudnessAfterFrame(), 0);

    source.loop = true;
    // Nothing plays at this point, so the source keeps the time and Play() starts from it.
    source.SetTime(0.25f);
    source.Play();
    EXPECT_NEAR(source.Time(), 0.25f, 0.02f);
    // Two seconds are four rounds of the clip; without the loop it would have ended after 0.25 s.
    world.Step(2);
    EXPECT_TRUE(source.IsPlaying());
}

TEST_F(AudioTest, IsNotPlayingWhilePaused) {
    source.Play();
    world.Step(0.2f);
    source.Pause();
    EXPECT_FALSE(source.IsPlaying());
    // The clip lasts 0.5 s, so this second would end it if time went on while it is paused.
    world.Step(1);
    source.Resume();
    // It is the listener that hands the pause of the world on to the device.
    SceneObject::Create("ears").Add<AudioListener>();
    world.Pause(true);
    world.Step(1);
    world.Pause(false);
    EXPECT_TRUE(source.IsPlaying());
    // Neither of the two paused seconds has counted.
    EXPECT_NEAR(source.Time(), 0.2f, 0.02f);
    // Switching the object off stops its sounds through OnDisabled().
    source.Owner().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
}

TEST(Loudspeaker, PlaysOnAfterALongSilence) {
    World world;
    AudioOutput output(world, Loudspeaker::On);
    auto& source = SceneObject::Create("sound").Add<AudioSource>();
    source.clip = Asset::Make<AudioClip>(Tone(0.05f), 1, 8000);
    auto beSilent = [&] {
        for (int frame = 0; frame < 100; ++frame) world.Step(0.02f);
    };
    // A loudspeaker plays in real time, however fast the frames are, so each frame waits a little.
    // After 500 frames the loop gives up, and a sound that hangs fails the test instead of
    // blocking it.
    auto playsToItsEnd = [&] {
        source.Play();
        for (int frame = 0; frame < 500 && source.IsPlaying(); ++frame) {
            world.Step(0.02f);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return !source.IsPlaying();
    };
    beSilent();
    EXPECT_TRUE(playsToItsEnd());
    // The second silence is that of a paused device, the first that of a device with nothing to
    // play.
    AudioOutput::Device()->SetPaused(true);
    beSilent();
    AudioOutput::Device()->SetPaused(false);
    EXPECT_TRUE(playsToItsEnd());
    Asset::ReleaseUnreferenced();
}

TEST_F(AudioTest, FollowsVolumeGroupMuteAndPan) {
    // Each measurement takes 0.1 s; the five of them would use up the clip of 0.5 s if it did not
    // loop.
    source.loop = true;
    source.Play();
    float full = LoudnessAfterFrame();
    auto group = Asset::Make<AudioGroup>();
    group->volume = 0.5f;
    source.group = group;
    source.volume = 0.5f;
    // The volumes of source and group are multiplied: 0.5 * 0.5 is a quarter.
    EXPECT_NEAR(LoudnessAfterFrame(), full / 4, full / 50);
    source.mute = true;
    EXPECT_LT(LoudnessAfterFrame(), full / 100);
    source.mute = false;
    source.stereoPan = 1;
    EXPECT_LT(LoudnessAfterFrame(0), LoudnessAfterFrame(1) / 4);
}

TEST_F(AudioTest, HearsAPlacedSoundFromTheListener) {
    auto& ears = SceneObject::Create("ears").Add<AudioListener>();
    ears.Place().SetPosition({100, 0, 0});
    // One unit to the left of the ears, which is still within the distance of full volume.
    source.Place().SetPosition({99, 0, 0});
    source.spatialBlend = 1;
    source.loop = true;
    source.Play();
    float near = LoudnessAfterFrame(0);
    EXPECT_GT(near, 4 * LoudnessAfterFrame(1));
    // Now the distance is 10, and the sound has a tenth of its volume.
    ears.Place().SetPosition({109, 0, 0});
    EXPECT_NEAR(LoudnessAfterFrame(0), near / 10, near / 20);
}

TEST_F(AudioTest, LetsTheLeastImportantSoundGiveWay) {
    LogCapture log;
    std::vector<AudioSource*> sources;
    for (std::size_t i = 0; i < AudioDevice::mostVoices; ++i) {
        auto& one = source.Owner().Add<AudioSource>();
        one.clip = source.clip;
        // All voices are taken here, and just the sixth source has a number above 100.
        one.priority = i == 5 ? 200 : 100;
        one.Play();
        sources.push_back(&one);
    }
    source.priority = 200;
    source.Play();
    // A voice gives way only to a lower number, and 200 is not lower than 200.
    EXPECT_FALSE(source.IsPlaying());
    source.priority = 150;
    source.Play();
    EXPECT_TRUE(source.IsPlaying());
    // 150 is lower than 200, so the sixth source loses its voice and 63 of the 64 go on.
    EXPECT_FALSE(sources[5]->IsPlaying());
    EXPECT_EQ(std::ranges::count_if(sources, &AudioSource::IsPlaying), 63);
}

TEST_F(AudioTest, PlaysALongSoundWhileItReadsIt) {
    const float length = 6.5f;
    std::vector<float> samples(static_cast<std::size_t>(8000 * length));  // Silent but for its last second.
    // The sound begins at sample 44,000, which is at 5.5 s, and repeats every 8 samples, at 1000
    // Hz.
    for (std::size_t i = 8000 * 11 / 2; i < samples.size(); ++i) samples[i] = i % 8 < 4 ? 0.5f : -0.5f;
    source.clip = AudioClip::Read(SoundFileOf(samples, 1, SF_FORMAT_WAV | SF_FORMAT_FLOAT), "song");
    EXPECT_EQ(source.clip->Length(), length);
    // A long clip holds no decoded samples; its voice reads them as it plays.
    EXPECT_TRUE(source.clip->Samples().empty());

    source.Play();
    EXPECT_TRUE(source.IsPlaying());
    world.Step(5.4f);
    EXPECT_EQ(Loudness(0), 0);
    EXPECT_NEAR(source.Time(), 5.4f, 0.03f);
    // This frame goes from 5.4 s to 5.7 s and so takes in the start of the sound.
    world.Step(0.3f);
    EXPECT_GT(Loudness(0), 0.2f);

    source.Pause();
    EXPECT_EQ(LoudnessAfterFrame(), 0);
    EXPECT_FALSE(source.IsPlaying());
    source.Resume();
    source.SetTime(6);
    source.loop = true;
    // The voice learns of the loop in OnLateFrame(), so a short step comes before the one that
    // passes the end.
    world.Step(0.1f);
    world.Step(1);
    // 6 + 0.1 + 1 is 7.1 s, which is 0.6 s into the second round of 6.5 s.
    EXPECT_NEAR(source.Time(), 0.6f, 0.05f);
    source.loop = false;  // Also when the next round was read already.
    source.SetTime(6);
    // The time is now 6.4 s, just before the end; the next step goes past it.
    world.Step(0.4f);
    EXPECT_TRUE(source.IsPlaying());
    world.Step(0.2f);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, GoesOnUnheardUntilThereIsALoudspeakerAgain) {
    LogCapture log;
    auto& song = source.Owner().Add<AudioSource>();
    song.clip = AudioClip::Read(SoundFileOf(std::vector<float>(8000 * 7), 1, SF_FORMAT_WAV | SF_FORMAT_FLOAT),
                                "song");
    auto& paused = source.Owner().Add<AudioSource>();
    paused.clip = source.clip;
    source.loop = true;
    for (AudioSource* each : {&source, &song, &paused}) each->Play();
    world.Step(0.3f);
    paused.Pause();
    world.Step(1.7f);

    // The output's context is the current one, so this finds the device that it plays on.
    lost = alcGetContextsDevice(alcGetCurrentContext());
    auto goesOn = [&](float time) {
        EXPECT_TRUE(source.IsPlaying());
        EXPECT_TRUE(song.IsPlaying());
        EXPECT_NEAR(song.Time(), time, 0.05f);
        EXPECT_NEAR(paused.Time(), 0.3f, 0.05f);
    };
    world.Step(1);
    lost = nullptr;
    // The song was at 2 s when the device was lost, and the second since then has counted though
    // unheard.
    goesOn(3);
    EXPECT_GT(Loudness(0), 0.1f);
    // The device counts frames until it searches again. Steps of no length let them pass while the
    // song stays at 3 s.
    for (int frame = 0; frame < 60; ++frame) world.Step(0);
    EXPECT_TRUE(AudioOutput::Device()->HasLoudspeaker());
    goesOn(3);
    // The paused voice has come through both changes and can still go on.
    paused.Resume();
    EXPECT_TRUE(paused.IsPlaying());
}

TEST(AudioClip, ReadsAllKindsOfFilesAndRefusesDamagedOnes) {
    std::vector<float> samples(8000);  // A second in stereo, too loud here and there.
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] = 1.3f * std::sin(static_cast<float>(i) * 0.05f);
    for (int format : {SF_FORMAT_WAV | SF_FORMAT_FLOAT, SF_FORMAT_OGG | SF_FORMAT_VORBIS,
                       SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III}) {
        SCOPED_TRACE(format);
        const std::string bytes = SoundFileOf(samples, 2, format);
        auto clip = AudioClip::Read(bytes, "a");
        EXPECT_EQ(clip->Channels(), 2);
        // 8000 samples in two channels at 8000 a second last 0.5 s; compressed formats may add
        // some padding.
        EXPECT_NEAR(clip->Length(), 0.5f, 0.15f);
        const auto& read = clip->Samples();
        // Samples beyond the range have to stop at the highest value.
        EXPECT_EQ(*std::ranges::max_element(read), 32767);
        // Samples of one channel lie two apart. The wave itself moves by at most about 4300
        // between them, while a value that wrapped round would jump by about 65,000.
        for (std::size_t i = 2; i < read.size(); ++i) ASSERT_LT(std::abs(read[i] - read[i - 2]), 9000) << i;
        EXPECT_THROW(AudioClip::Read(std::string_view(bytes).substr(0, 40), "a"), ArgumentError);
    }
    EXPECT_THROW(AudioClip::Read("no sound at all", "a"), ArgumentError);
    Asset::ReleaseUnreferenced();
}

// Its first half is silent and takes few bytes, which tell nothing of the other half.
TEST(AudioClip, ReadsAnMp3FileThatDoesNotTellItsLength) {
    std::vector<float> samples(44100 * 4);
    std::uint32_t noise = 1;
    // The fixed start makes the same noise in each run. The shift leaves 24 bits, so the values
    // lie between 0 and about 0.42.
    for (std::size_t i = samples.size() / 2; i < samples.size(); ++i)
        samples[i] = static_cast<float>((noise = noise * 1664525 + 1013904223) >> 8) / 4e7f;
    std::string bytes = SoundFileOf(samples, 1, SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III);
    // Searching from byte 4 passes over a frame header at the very start. What is left begins with
    // a frame header again.
    bytes.erase(0, bytes.find("\xff\xfb", 4));  // The first part has nothing but the length.
    // A length reckoned from the size of the first, silent frames would be far from 4 s.
    EXPECT_NEAR(AudioClip::Read(bytes, "a")->Length(), 4, 0.1f);
    Asset::ReleaseUnreferenced();
}
