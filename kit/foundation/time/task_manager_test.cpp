#include "kit/foundation/time/task_manager.h"

#include <gmock/gmock.h>

#include "tests/support/log_capture.h"

using namespace BKPublic;
using testing::ElementsAre;

namespace {

struct TaskTest : testing::Test {
    void Push(const std::string& name, const std::string& flag = "") {
        tasks->PushTask([this, name] { ran.push_back(name); }, flag, 1 / 30.0f, 2, 1 / 30.0f);
    }
    void Steps(int count, float seconds) {
        for (int i = 0; i < count; ++i) {
            world.Step(seconds);
            ran.push_back("|");
        }
    }

    LogCapture log;
    Engine::World world;
    Engine::Ref<TaskManager> tasks = TaskManager::Instance();
    std::vector<std::string> ran;
};

}  // namespace

TEST_F(TaskTest, RunsOneTaskEachTimeTheIntervalHasPassed) {
    Push("1");
    Push("2");
    Steps(4, 1 / 60.0f);
    EXPECT_THAT(ran, ElementsAre("|", "1", "|", "|", "2", "|"));
    ASSERT_EQ(log.Lines().size(), 1u);
    EXPECT_THAT(log.Texts()[0], testing::EndsWith("[baselogic]本次分帧任务已完成"));
}

TEST_F(TaskTest, ForcesTasksThroughLongFrames) {
    for (const char* name : {"1", "2", "3"}) Push(name);
    Steps(4, 1 / 20.0f);
    EXPECT_THAT(ran, ElementsAre("|", "|", "1", "|", "2", "|"));
}

TEST_F(TaskTest, TellsWhenTheLastTaskOfAFlagHasRun) {
    tasks->SetCallBack([this] { ran.push_back("a done"); }, "a");
    tasks->SetCallBack([this] { ran.push_back("default done"); }, "");
    Push("1", "a");
    Push("2");
    Push("3", "a");
    tasks->ClearTask("");
    Steps(3, 1 / 60.0f);
    Steps(3, 1 / 60.0f);
    EXPECT_THAT(ran, ElementsAre("|", "1", "|", "|", "3", "a done", "|", "|", "|"));
}
