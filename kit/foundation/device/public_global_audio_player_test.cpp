#include "kit/foundation/device/public_global_audio_player.h"

#include <gmock/gmock.h>

#include "engine/assets/bundle_writer.h"
#include "engine/audio/audio_output.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using Engine::AudioSource;
using Engine::SceneObject;

TEST(PublicGlobalAudioPlayer, PlaysOnWhenThePanelOfASoundIsGone) {
    TestApp app;
    Engine::ComponentClass::Register<AudioSource>();
    Engine::BundleWriter writer("com.brasko.baselogic");
    writer.Add("Template", "PublicSoundPlayer", R"({"name": "PublicSoundPlayer", "AudioSource": {}})");
    app.WritePackaged("PubUI/com.brasko.baselogic", writer.Write());
    Engine::World world;
    Engine::AudioOutput output(world);

    auto& panel = SceneObject::Create("panel").Add<AudioSource>();
    panel.clip = Engine::Asset::Make<Engine::AudioClip>(std::vector<std::int16_t>(44100, 9), 1, 44100);
    panel.volume = 0.5f;
    auto player = PublicGlobalAudioPlayer::Instance();
    EXPECT_TRUE(player->LoadNewAudio(panel));
    panel.Owner().DestroyNow();
    player->PlayCurrentAudio();
    world.Step(0.1f);
    auto source = SceneObject::Find("prefab/PublicSoundPlayer")->Get<AudioSource>();
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(source->volume, 0.5f);

    LogCapture log;
    EXPECT_FALSE(player->LoadNewAudio(nullptr));
    EXPECT_TRUE(source->clip);
    source->Owner().DestroyNow();
    player->PlayCurrentAudio();
    EXPECT_EQ(log.Texts(Engine::LogKind::Warning).size(), 2u);
    PubABManager::Clean();
}
