/*
 * Compares playing many short-faded sounds through the game's sound manager with the bare OpenAL
 * calls for the same work. It first builds a small installation in a temporary folder: an
 * encrypted bundle with one clip, and a manifest. Folder, settings and bundles must be ready
 * before the manifest is initialized and the first sound plays. The world and its audio output
 * live in an inner block, so they are gone before the folder is removed.
 */
#include <AL/al.h>
#include <unistd.h>

#include <array>
#include <filesystem>

#include "benchmarks/ratio.h"
#include "engine/assets/asset_kinds.h"
#include "engine/assets/bundle_writer.h"
#include "engine/audio/audio_output.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/resource_mgr.h"
#include "presentation/sound/audio_mgr.h"

using namespace DAvevorizi;

namespace {

// Batches start at 0, 64 and so on up to 960, so a round really plays 16 * 64 = 1024 sounds, on
// both sides alike.
constexpr int sounds = 1000, together = 64, fadeFrames = 3;
constexpr float step = 1e-6f;  // So short that a frame has nothing to mix.

// Puts a bundle where the resource manager keeps its assets, under its hashed name and enciphered
// with the bundle key. Application and settings have to be set up before.
void Install(const std::string& bundle, const Engine::BundleWriter& writer) {
    Engine::ReplaceFile(ResourceMgr::Instance()->AssetsPath() + '/' + HashedBundleName(bundle),
                        AesFast::Encrypt(writer.Write(), BundleKey()));
}

}  // namespace

int main() {
    const auto folder = std::filesystem::temp_directory_path() / ("sound_bench-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    Engine::Application::SetUp(folder, folder);
    Engine::Settings::Set("packs", Engine::Json::Object{{"key", "a key"}, {"fill", "#"}});
    // One second of sound at 44,100 samples a second, each with the same value.
    const std::vector<std::int16_t> samples(44100, 9000);
    // Makes every AudioClip from the samples above and ignores the stored data, which is why the
    // bundle's entry can be empty.
    Engine::AssetKinds::Register(
        "AudioClip", [&](std::string_view, const std::string&, const Engine::AssetFinder&) {
            return Engine::Ref<Engine::Asset>(Engine::Asset::Make<Engine::AudioClip>(samples, 1, 44100));
        });
    Engine::BundleWriter cat("Cat"), manifest("assetbundles");
    cat.Add("AudioClip", "meow", "");
    manifest.Add("BundleManifest", Engine::BundleManifest::assetName, "{}");
    Install("Cat", cat);
    Install("assetbundles", manifest);
    {
        Engine::World world;
        Engine::AudioOutput output(world);
        ResourceMgr::Instance()->InitManifest();
        auto& manager = Engine::SceneObject::Create("Sounds").Add<AudioMgr>();
        manager.AddSoundGroup("SoundEffect", together, false, 1);

        auto ours = [&] {
            for (int started = 0; started < sounds; started += together) {
                std::array<int, together> ids;
                // The fade lasts 3 steps, exactly the frames that the next loop runs, so each
                // sound is stopped as its fade ends.
                for (int& id : ids)
                    id = manager.PlaySound("Cat", "meow", "SoundEffect", 1, false, fadeFrames * step);
                for (int frame = 0; frame < fadeFrames; ++frame) world.Step(step);
                for (int id : ids) manager.StopSound(id, 0);
            }
        };
        // An untimed run, so that creating sources doesn't weigh on the first measured round.
        ours();  // The sources exist from now on.

        std::array<ALuint, together> sources;
        ALuint buffer;
        alGenSources(together, sources.data());
        alGenBuffers(1, &buffer);
        // The size is in bytes: 44,100 samples of two bytes each.
        alBufferData(buffer, AL_FORMAT_MONO16, samples.data(), 2 * 44100, 44100);
        auto plain = [&] {
            for (int started = 0; started < sounds; started += together) {
                for (ALuint source : sources) {
                    alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
                    alSourcef(source, AL_GAIN, 0);
                    alSourcePlay(source);
                }
                for (int frame = 1; frame <= fadeFrames; ++frame)
                    for (ALuint source : sources) {
                        ALint state;
                        // The state is read but not used; the query stands for the check on each
                        // sound that a player makes every frame.
                        alGetSourcei(source, AL_SOURCE_STATE, &state);
                        // The gain climbs from 1/3 over 2/3 to 1, as in a fade of three frames.
                        alSourcef(source, AL_GAIN, static_cast<float>(frame) / fadeFrames);
                    }
                for (ALuint source : sources) {
                    alSourceStop(source);
                    // Detaches the buffer, which OpenAL wouldn't delete while a source still holds
                    // it.
                    alSourcei(source, AL_BUFFER, 0);
                }
            }
        };
        Bench::Ratio("1000 sounds started, faded and ended, 64 at a time",
                     "what the sound library needs for them", 2, ours, plain);
        alDeleteSources(together, sources.data());
        alDeleteBuffers(1, &buffer);
    }
    std::filesystem::remove_all(folder);
}
