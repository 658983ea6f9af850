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

}  // namespace

TEST_F(RepairTest, FetchesFilesAnewUntilTheyAreWhole) {
    auto& repairer = Make<ABRepairer>();
    std::vector<std::string> heard;
    auto ask = [&](const std::string& name) {
        repairer.AddToQueue(name,
                            [&heard, name](bool good) { heard.push_back(name + (good ? " +" : " -")); });
    };
    WriteOwn("abs/a", "damaged");
    ask("a");
    ask("a");
    ask("../update.ini");
    for (int i = 0; i < 200; ++i) world.Step(0.02f);
    EXPECT_THAT(server.Calls(), testing::IsEmpty());  // No update has read the list yet.

    AnswerPatch({{"a", "whole"}, {"../update.ini", "x"}});
    server.Answer("/p/a", {{.body = "wrong"}, {.status = 500}, {.body = "whole"}});
    UpdaterHelper::rootPatchUrl = patchUrl;
    UpdaterHelper::patchIni = std::make_shared<BKUpdateIni>();
    UpdaterHelper::patchIni->LoadText("[MD5]\na=" + Engine::Md5::HexOf("whole"));
    StepUntil([&] { return !heard.empty(); });
    EXPECT_EQ(Installed("a"), "damaged");
    StepUntil([&] { return Installed("a") == "whole"; });
    StepUntil([&] { return !repairer.CheckRepeat("a"); });
    EXPECT_EQ(std::ranges::count(heard, "a -"), 1);
    EXPECT_EQ(std::ranges::count(heard, "a +"), 1);
    EXPECT_EQ(Local().GetBundleVersion(), "1.0.0");
    EXPECT_TRUE(repairer.CheckRepeat("../update.ini"));
}

TEST_F(RepairTest, LearnsTheReviewVersion) {
    auto& repairer = Make<ReviewRepairer>();
    auto naming = [](const std::string& path) {
        return Engine::ReplaceAll(Ini("9.0", 9, "ShenheVersion=1.0.0"), "/update.ini", path);
    };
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
    repairer.Retry();
    StepUntil([&] { return !repairer.Repairing(); });
    EXPECT_FALSE(repairer.RepairDone());
    EXPECT_EQ(server.Calls().size(), 15);
}
