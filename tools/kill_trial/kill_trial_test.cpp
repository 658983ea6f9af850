/*
 * Kills the game, or damages what it installed, and checks that the next start reaches the scripts
 * with all files up to date. The fixture loads the settings and keeps one trial in a temporary
 * folder, which the tests drive through GoesOn and small lambdas. A kill is judged first by the
 * files it left and only then by the next start, because that start changes them.
 */
#include "tools/kill_trial/kill_trial.h"

#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "frame/packs/bundle_name.h"
#include "tests/support/temp_folder.h"

using testing::IsEmpty;

namespace {

// A base of the fixture, so the settings are loaded before its members are made and cleared after
// they are gone.
struct ShippedSettings {
    ShippedSettings() { Engine::Settings::Load("settings/host"); }
    ~ShippedSettings() { Engine::Settings::Clear(); }
};

struct KillTrial : testing::Test, ShippedSettings {
    void GoesOn(const std::string& after) {
        SCOPED_TRACE(after);
        EXPECT_TRUE(trial.ReachesScripts());
        EXPECT_THAT(trial.OldFiles(), IsEmpty());
        EXPECT_TRUE(trial.HasAllFiles());
    }

    TempFolder folder;
    Tools::KillTrial trial{folder.Path()};
};

}  // namespace

// One kill in each step of a first start. What is installed is always whole, and the next start goes through.
TEST_F(KillTrial, TheNextStartGoesOn) {
    auto installed = [&](std::size_t count) {
        // At least, not exactly: the count may jump past the wanted one between two polls.
        return [this, count] { return trial.InstalledCount() >= count; };
    };
    auto logged = [&](const char* text) { return [this, text] { return trial.Logged(text); }; };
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
        // A failed ASSERT leaves only this lambda, so the steps after it still run.
        ASSERT_TRUE(trial.StartAndKill(moment)) << "this moment never came";
        EXPECT_THAT(trial.BrokenFiles(), IsEmpty());
        EXPECT_NE(trial.PlaysOffline(), 0) << "a mixture of two versions";
        GoesOn(step);
    };
    for (const auto& [step, moment] : steps) {
        trial.TakeNewPhone();
        killAndGoOn(step, moment);
    }
    // No new phone here: a repair needs the content that the last step installed.
    trial.LoseLaunchPanel();
    killAndGoOn("a repair", logged("damaged content is installed anew"));
}

TEST_F(KillTrial, TheStartMendsDamageAndForgetsLies) {
    trial.TakeNewPhone();
    trial.LetServerLie({"file:///dev/zero", "https://127.0.0.1:1/update.ini"});
    GoesOn("a server that lies");
    for (const char* bundle : {"lua", "MultiLanguage", "UI_Start"}) {
        trial.CutShort(bundle);
        GoesOn(std::string("half of ") + bundle);
    }
    trial.Spoil("lua");
    GoesOn("scripts full of wrong bytes");

    trial.TakeNewPhone();
    trial.LetServerSendBadScripts();
    // True means that the line came up in the log and the game was killed at that moment.
    EXPECT_TRUE(trial.StartAndKill([this] { return trial.Logged("the start ended with launch_failed"); }));
    GoesOn("scripts that can't run");

    trial.LosePackage();
    for (const char* bundle : {"lua", "UI_Launch_Prefab"}) {
        trial.CutShort(bundle);
        GoesOn(std::string("without a package, half of ") + bundle);
        // This reads the log of the start that GoesOn just made, so it shows what the repair asked
        // for.
        EXPECT_FALSE(trial.Logged("obbUrl")) << "the whole package for one file";
        EXPECT_FALSE(trial.Logged("Add to download: " + DAvevorizi::HashedBundleName("Ballast0")))
            << "the whole update for one file";
    }
}

TEST_F(KillTrial, TheStartTellsOfAFullDisk) {
    auto told = trial.TellsOfFullDisk(8);
    if (!told) GTEST_SKIP() << "there is no small disk to be had";
    EXPECT_TRUE(*told);
}
