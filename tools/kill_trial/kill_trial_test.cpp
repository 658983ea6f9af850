#include "tools/kill_trial/kill_trial.h"

#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "tests/support/temp_folder.h"

using testing::IsEmpty;

// One kill in each step of a first start. What is installed is always whole, and the next start goes through.
TEST(KillTrial, TheNextStartGoesOn) {
    Engine::Settings::Load("settings/host.json");
    TempFolder folder;
    Tools::KillTrial trial(folder.Path());
    auto installed = [&](std::size_t count) {
        return [&trial, count] { return trial.InstalledCount() >= count; };
    };
    auto logged = [&](const char* text) { return [&trial, text] { return trial.Logged(text); }; };
    const std::pair<const char*, std::function<bool()>> steps[] = {
        {"the first bundles", installed(2)},
        {"all bundles", installed(30)},
        {"the launch panel", logged("Open Loading ui")},
        {"the list of the update", logged("LoadPatchIni")},
        {"the download", logged("Downloading: ")},
        {"the last step", logged("Cover update.ini")},
    };
    auto killAndGoOn = [&](const char* step, const std::function<bool()>& moment) {
        SCOPED_TRACE(step);
        ASSERT_TRUE(trial.StartAndKill(moment)) << "this moment never came";
        EXPECT_THAT(trial.BrokenFiles(), IsEmpty());
        EXPECT_TRUE(trial.ReachesScripts());
        EXPECT_THAT(trial.OldFiles(), IsEmpty());
        EXPECT_TRUE(trial.HasAllFiles());
    };
    for (const auto& [step, moment] : steps) {
        trial.TakeNewPhone();
        killAndGoOn(step, moment);
    }
    trial.LoseLaunchPanel();
    killAndGoOn("a repair", [&] { return !trial.OldFiles().empty(); });
    Engine::Settings::Clear();
}
