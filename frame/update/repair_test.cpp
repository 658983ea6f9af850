/*
 * Runs the repairers in a stepped test world against a scripted server, and judges them by what
 * gets installed, what they report and which requests arrive. The file tests queue names and load
 * a patch list, without which nothing is fetched. The review tests lead ReviewRepairer through bad
 * answers, either to an address that names itself or to the end of its attempts. Time is the
 * world's, so an hour can pass without being waited for.
 */
#include <gmock/gmock.h>

#include "frame/update/ab_repairer.h"
#include "frame/update/review_repairer.h"
#include "tests/support/update_stage.h"

using namespace DAvevorizi;
using testing::ElementsAre;

namespace {

struct RepairTest : testing::Test, UpdateStage {
    template <class T>
    static T& Make() {
        return Engine::SceneObject::Create("Repairer").Add<T>();
    }
};

struct FileRepairTest : RepairTest {
    static void ReadPatchList(const Files& files) {
        UpdaterHelper::rootPatchUrl = patchUrl;
        UpdaterHelper::patchIni = std::make_shared<BKUpdateIni>();
        UpdaterHelper::patchIni->LoadText(PatchList(files));
    }
    void Ask(const std::string& name) {
        repairer.AddToQueue(name, [this, name](bool good) { heard.push_back(name + (good ? " +" : " -")); });
    }

    ABRepairer& repairer = Make<ABRepairer>();
    std::vector<std::string> heard;
};

}  // namespace

TEST_F(FileRepairTest, FetchesFilesAnewUntilTheyAreWhole) {
    WriteOwn("abs/a", "damaged");
    Ask("a");
    Ask("a");
    // This name climbs out of the folder. The list will hold it and the server will answer it, yet
    // the local version must still be 1.0.0 at the end.
    Ask("../update.ini");
    for (int i = 0; i < 200; ++i) world.Step(0.02f);
    EXPECT_THAT(server.Calls(), testing::IsEmpty());  // No update has read the list yet.

    AnswerPatch({{"a", "whole"}, {"../update.ini", "x"}});
    server.Answer("/p/a", {{.body = "wrong"}, {.status = 500}, {.body = "whole"}});
    ReadPatchList({{"a", "whole"}, {"../update.ini", "x"}});
    StepUntil([&] { return !heard.empty(); });
    EXPECT_EQ(Installed("a"), "damaged");
    StepUntil([&] { return Installed("a") == "whole"; }, 0.5f);
    StepUntil([&] { return !repairer.CheckRepeat("a"); });
    // One "-" covers both bad answers, the wrong bytes and the 500, and one "+" the good one,
    // although "a" was asked for twice.
    EXPECT_EQ(std::ranges::count(heard, "a -"), 1);
    EXPECT_EQ(std::ranges::count(heard, "a +"), 1);
    EXPECT_EQ(Local().GetBundleVersion(), "1.0.0");
}

TEST_F(FileRepairTest, LeavesWhatComesInVainToTheNextStart) {
    // The wrong bytes are as many as the right ones, so only the digest tells them apart.
    const std::string large(65 << 20, 'x'), right(1'000'000, 'r'), wrong(1'000'000, 'w');
    ReadPatchList({{"large", large}, {"a", right}, {"b", right}});
    AnswerPatch({{"large", large}, {"a", wrong}});
    server.Answer("/p/b", {{.status = 503}});
    for (const char* name : {"a", "b", "large"}) Ask(name);
    // Asked for last, the large file must still arrive although the two before it fail.
    StepUntil([&] { return Installed("large") == large; });
    auto asked = [this](const char* path) { return std::ranges::count(server.Paths(), path); };
    EXPECT_EQ(asked("/p/a"), 1);
    StepUntil([&] { return !repairer.CheckRepeat("a"); }, 0.5f);
    const double hour = world.time.sinceStart + 3600;
    StepUntil([&] { return world.time.sinceStart > hour; }, 2);
    // Twice the bytes came in vain, and the hour brings no third request.
    EXPECT_EQ(asked("/p/a"), 2);
    // A 503 brings no wrong bytes, so "b" stays in the queue, but the requests for it must be few.
    EXPECT_LT(asked("/p/b"), 20);
    EXPECT_TRUE(repairer.CheckRepeat("b"));
    EXPECT_EQ(Installed("a"), "");
}

TEST_F(RepairTest, LearnsTheReviewVersion) {
    auto& repairer = Make<ReviewRepairer>();
    auto naming = [](const std::string& path) {
        return Engine::ReplaceAll(Ini("9.0", 9, "ShenheVersion=1.0.0"), "/update.ini", path);
    };
    // A 500 and a login page sent as a success both lead back to the same address. The third
    // answer names /moved.ini, which is asked next and names itself, and that ends the search
    // after four requests.
    server.Answer("/update.ini",
                  {{.status = 500}, {.body = "<html>Please log in</html>"}, {.body = naming("/moved.ini")}});
    server.Answer("/moved.ini", naming("/moved.ini"));
    repairer.Repair();
    EXPECT_TRUE(repairer.Repairing());
    StepUntil([&] { return repairer.RepairDone(); });
    EXPECT_FALSE(repairer.Repairing());
    EXPECT_TRUE(VersionManager::Instance()->IsReviewVersion());
    EXPECT_THAT(server.Paths(), ElementsAre("/update.ini", "/update.ini", "/update.ini", "/moved.ini"));
}

TEST_F(RepairTest, GivesUpOnTheReviewVersionAfterFifteenAttempts) {
    auto& repairer = Make<ReviewRepairer>();
    // The server has no answer prepared, so each attempt fails after one request, and the
    // sixteenth Retry() only clears Repairing().
    repairer.Retry();
    StepUntil([&] { return !repairer.Repairing(); });
    EXPECT_FALSE(repairer.RepairDone());
    EXPECT_EQ(server.Calls().size(), 15);
}
