/*
 * Drives the crash reporter through its bridge class and looks at the records in its folder and at
 * the calls a local server received. Records are written and sent on other threads, so Await and
 * AwaitCalls poll until the expected state is there. Each Start stands for a new run, as "init"
 * replaces the reporter by one that knows no errors yet.
 */
#include "native/crashes/reporter.h"

#include <gmock/gmock.h>

#include <csignal>
#include <thread>

#include "engine/base/json.h"
#include "native/bridge/java.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

using testing::AllOf;
using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;
using testing::SizeIs;
using testing::UnorderedElementsAre;

namespace {

constexpr auto proxy = "com.brasko.buglysdk.BuglySDKProxy";

struct CrashReporter : testing::Test, TestApp {
    CrashReporter() { Crashes::Register(); }

    void Start() {
        Java::CallStatic(proxy, "init", Java::Object(),
                         Engine::Json(Engine::Json::Object{{"bugly_crash_host", server.Url("/upload/")},
                                                           {"bugly_error_host", server.Url("/")},
                                                           {"enable_crash_capture", "1"}})
                             .Write());
        // Has to follow "init": without a reporter the account is dropped, and a new reporter
        // starts without one.
        Java::CallStatic(proxy, "updateAccount", R"({"role_id":"7"})");
    }
    // Empty files don't count, since the one kept ready for a crash has no text until a signal
    // comes.
    static std::vector<std::string> Records() {
        std::vector<std::string> texts;
        for (const auto& entry : std::filesystem::directory_iterator(Crashes::Folder()))
            if (auto text = Engine::ReadFile(entry.path());
                entry.path().extension() == ".txt" && text && !text->empty())
                texts.push_back(*text);
        return texts;
    }
    // Tries about once a millisecond, up to 30,000 times. The check at the end shows the records
    // that were there if they never matched.
    static void Await(const testing::Matcher<std::vector<std::string>>& records) {
        for (int i = 0; i < 30'000 && !records.Matches(Records()); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EXPECT_THAT(Records(), records);
    }

    void AwaitCalls(std::size_t calls) const {
        for (int i = 0; i < 30'000 && server.Calls().size() < calls; ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EXPECT_EQ(server.Calls().size(), calls);
    }

    Tools::HttpServer server;
};

}  // namespace

TEST_F(CrashReporter, LeavesARecordOfACrashThatTheNextRunHandsIn) {
    auto crash = [&] {
        Start();
        std::raise(SIGABRT);
    };
    // The crash happens in a child process, which has to die of the signal itself even though it
    // was caught. Its record stays in the folder for this process.
    EXPECT_EXIT(crash(), testing::KilledBySignal(SIGABRT), "");
    ASSERT_EQ(Records().size(), 1u);
    EXPECT_THAT(Records()[0],
                AllOf(HasSubstr("SIGABRT\n"), HasSubstr(R"("role_id":"7")"), HasSubstr("_test(+0x")));

    Start();
    // True means that there were records to send, not that they arrived. Both calls queue the same
    // record, as it is removed only after an answer with status 200.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(Java::CallStatic<bool>(proxy, "startHandleCrashReports"));
    AwaitCalls(2);  // The second one waits until the first is done.
    EXPECT_EQ(Records().size(), 1u) << "nobody took it";

    server.Answer("/upload/", "thanks");
    EXPECT_TRUE(Java::CallStatic<bool>(proxy, "startHandleCrashReports"));
    Await(SizeIs(0));
    EXPECT_THAT(server.Calls().back().body, HasSubstr("SIGABRT"));
    EXPECT_FALSE(Java::CallStatic<bool>(proxy, "startHandleCrashReports"));
}

TEST_F(CrashReporter, LetsTheGameGoOnWhereNothingCanBeWritten) {
    // A plain file in place of the folder makes two writes fail: the one that prepares for crashes
    // in Start, and the record of the error. Each gives one warning, the second from the writer's
    // thread.
    Engine::ReplaceFile(Crashes::Folder(), "no folder");
    LogCapture log;
    Start();
    Java::CallStatic(proxy, "uploadError", "lost");
    for (int i = 0; i < 20000 && log.Lines().size() < 2; ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_THAT(log.Texts(), testing::Each(HasSubstr("Not a directory")));
    EXPECT_EQ(log.Lines().size(), 2u);
}

TEST_F(CrashReporter, KeepsErrorsWhileTheCollectorIsSilent) {
    server.Answer("/", {{.delay = std::chrono::seconds(4)}});
    Start();
    Java::CallStatic(proxy, "uploadError", "the first");
    Await(SizeIs(1));
    Java::CallStatic<bool>(proxy, "startHandleCrashReports");
    Java::CallStatic(proxy, "uploadError", "the second");
    // Both records must be there at once. If writing waited behind sending, the first could be
    // accepted and removed before the second was written.
    Await(SizeIs(2));
}

TEST_F(CrashReporter, KeepsEachErrorOnceAndNotWithoutEnd) {
    // No reporter exists yet, so this one is dropped and is missing from the records below.
    Java::CallStatic(proxy, "uploadError", "before the start");
    Start();
    // These differ in digits only and count as one error. Its record is rewritten at 1, 2, 4 and
    // so on up to 64; the next would be 128, so after 70 it says 64.
    for (int i = 0; i < 70; ++i)
        Java::CallStatic(proxy, "uploadError",
                         "[14:03:07:" + std::to_string(i) + "]slow frame " + std::to_string(i));
    Java::CallStatic(proxy, "uploadError", "a real one");
    Await(UnorderedElementsAre(
        AllOf(HasSubstr("slow frame"), EndsWith("64 times"), HasSubstr(R"("role_id":"7")")),
        EndsWith("a real one")));
    for (std::size_t run = 0; run < 2; ++run) {
        // The lengths differ in letters, as digits would be ignored, which makes 100 errors. A run
        // keeps its newest 50, those with 50 to 99 letters.
        for (std::size_t i = 0; i < 100; ++i)
            Java::CallStatic(proxy, "uploadError", std::string(i, 'x') + "!");
        // The second run adds 50 to the 50 left by the first, hence 100. The size alone could
        // match midway; the longest text is written last and shows that the writer is done.
        Await(AllOf(SizeIs(50 + run * 50), Contains(EndsWith(std::string(99, 'x') + "!"))));
        // The new run trims the folder to 50 records again.
        Start();
        Await(SizeIs(50));
    }
}
