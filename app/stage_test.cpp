/*
 * Walks through the sample's stage without a network: it waits for the start screen, opens the
 * stage, and presses the buttons of one act after the other while the log is watched for
 * exceptions. At the end it starts the music and counts the sources that play. The managers that
 * outlive the host are cleared last, so that a later test in the same process starts afresh.
 */
#include <gmock/gmock.h>

#include <thread>

#include "app/host.h"
#include "engine/audio/audio_source.h"
#include "engine/base/settings.h"
#include "engine/ui/button.h"
#include "frame/packs/resource_mgr.h"
#include "presentation/language/language_mgr.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/packed_content/packed_content.h"

using namespace Engine;

namespace {

void Step(Host& host, float seconds) {
    // Goes in frames of 0.02 seconds, so 0.4 seconds are about twenty, and even the shortest time
    // above zero gives one.
    for (float passed = 0; passed < seconds; passed += 0.02f) host.Step(0.02f);
}

// The button that shows the text of that key.
void Click(const SceneObject& list, const std::string& key) {
    // Compares with the translated text of the key, so it works in whichever language the game has
    // come up.
    for (const auto& button : list.Children())
        if (button->Need<Label>("Text").Text() == DAvevorizi::LanguageMgr::GetValue(key))
            return button->Need<Button>("").onClick();
    // The failure is noted and the test goes on with the next step.
    ADD_FAILURE() << "there is no button " << key;
}

}  // namespace

// Every act of the sample's stage, with each of its buttons.
TEST(Stage, PlaysAllActs) {
    LogCapture log;
    TempFolder folder;
    Settings::Load("settings/host");
    Options options;
    options.headless = options.offline = true;
    options.storage = folder / "storage";
    options.package = PackedContent() / "package";
    std::filesystem::create_directory(*options.storage);
    {
        Host host(options);
        auto onScreen = [](const char* path) {
            // The canvas itself appears some frames after the start, so until then the answer is
            // null instead of a failed lookup.
            auto canvas = SceneObject::Find("Root/LoginCanvas");
            return canvas ? canvas->Child(path) : nullptr;
        };
        for (int frame = 0; frame < 10'000 && !onScreen("StartScreen (copy)"); ++frame) {
            Step(host, 0.02f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // Other threads install the content.
        }
        ASSERT_TRUE(onScreen("StartScreen (copy)"));
        Click(*onScreen("StartScreen (copy)/Scroll/Menu"), "stage_title");
        auto stage = onScreen("Stage (copy)");
        ASSERT_TRUE(stage);

        for (const auto& act : stage->Child("Acts")->Children()) {
            act->Need<Button>("").onClick();
            Step(host, 0.02f);
            const std::string title = act->Need<Label>("Text").Text();
            // Looked up anew after the click and a frame, because the buttons belong to the act
            // just chosen.
            for (const auto& button : stage->Child("Area (copy)/Buttons")->Children()) {
                button->Need<Button>("").onClick();
                Step(host, 0.4f);
            }
            // Asked after each act, so that the first title reported tells which act went wrong.
            EXPECT_THAT(log.Texts(LogKind::Exception), testing::IsEmpty()) << title;
            if (const char* pictures = std::getenv("PICTURES"))
                ReplaceFile(Path(pictures) / (title + ".png"), host.Picture()->EncodePng());
        }

        Click(*stage->Child("Acts"), "act_sounds");
        Step(host, 0.02f);
        // The act was opened again just before, as the loop has left the stage at its last act.
        Click(*stage->Child("Area (copy)/Buttons"), "act_music");
        Step(host, 0.1f);
        const auto playing = SceneObject::Find("GameManager/Sounds")->GetAllInside<AudioSource>();
        EXPECT_EQ(std::ranges::count_if(playing, [](auto& source) { return source->IsPlaying(); }), 2)
            << "the song, and the cat's purring";
    }
    // The host is gone by now, with the end of the block above.
    DAvevorizi::ResourceMgr::DestroyInstance();
    DAvevorizi::LanguageMgr::Forget();
    Settings::Clear();
}
