/*
 * Sends values through the bridge into registered functions and back, and checks what comes out,
 * failures included. The fixture registers "test.Echo" again before each test, which puts back a
 * method that an earlier test replaced. The last test joins the bridge with PhoneThread and reads
 * its results only after Finish.
 */
#include "native/bridge/java.h"

#include <gmock/gmock.h>

#include <thread>

#include "native/bridge/phone_thread.h"
#include "tests/support/log_capture.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Answers with what it was given, so that a round trip shows every kind of value.
struct JavaTest : testing::Test {
    JavaTest() {
        // "echo" takes a Value, which is handed over unread, so a round trip converts once on the
        // way in and once on the way out. "add" gives a 64-bit sum, and its callers must ask for
        // just that kind.
        Java::Register("test.Echo", {
                                        {"echo", [](const Java::Value& value) { return value; }},
                                        {"add", [](int a, std::int64_t b) { return a + b; }},
                                        {"fail", [] { throw Engine::Error("no camera"); }},
                                        {"LEVEL", [] { return 29; }},
                                        {"new",
                                         [](const std::string& name) {
                                             // The class name serves the error messages only. This
                                             // object answers "name" and none of the methods
                                             // registered for "test.Echo".
                                             return Java::Object("test.Echo",
                                                                 {{"name", [=] { return name; }}});
                                         }},
                                    });
    }

    template <class T>
    T Echo(const T& value) {
        return Java::CallStatic<T>("test.Echo", "echo", value);
    }
    // Other exceptions pass through and fail the test.
    static std::string ErrorOf(auto call) {
        try {
            call();
        } catch (const Java::BridgeError& error) {
            return error.what();
        }
        return "no error";
    }
};

}  // namespace

TEST_F(JavaTest, CarriesEveryKindOfValueBothWays) {
    EXPECT_EQ(Echo(true), true);
    EXPECT_EQ(Echo(-7), -7);
    // Needs more than 32 bits, so a cut to int would show.
    EXPECT_EQ(Echo(std::int64_t{1} << 40), std::int64_t{1} << 40);
    EXPECT_EQ(Echo(1.5f), 1.5f);
    // Three bytes for the character, the zero and the "!" make 5. The given length keeps the text
    // from ending at the zero.
    EXPECT_EQ(Echo(std::string("猫\0!", 5)), std::string("猫\0!", 5));
    EXPECT_EQ(Echo(Java::Bytes{"\xff"}), Java::Bytes{"\xff"});
    EXPECT_THAT(Echo(Java::TextList{"a", ""}), ElementsAre("a", ""));
    EXPECT_EQ(Echo(Java::TextMap{{"k", "v"}}).at("k"), "v");
    // nullptr travels as the empty kind of Value: an optional reads it as missing, a plain text as
    // "".
    EXPECT_EQ(Java::CallStatic<std::optional<std::string>>("test.Echo", "echo", nullptr), std::nullopt);
    EXPECT_EQ(Java::CallStatic<std::string>("test.Echo", "echo", nullptr), "");
    EXPECT_EQ(Java::CallStatic<std::int64_t>("test.Echo", "add", 1, std::int64_t{2}), 3);
    EXPECT_EQ(Java::GetStatic<int>("test.Echo", "LEVEL"), 29);
    EXPECT_EQ(Java::NewObject("test.Echo", "Tom").Call<std::string>("name"), "Tom");
}

TEST_F(JavaTest, NamesClassAndMethodOfEveryFailure) {
    EXPECT_THAT(ErrorOf([] { Java::CallStatic("test.None", "go"); }), HasSubstr("test.None"));
    EXPECT_THAT(ErrorOf([] { Java::CallStatic("test.Echo", "go"); }), HasSubstr("test.Echo.go"));
    EXPECT_EQ(ErrorOf([] { Java::CallStatic("test.Echo", "fail"); }), "test.Echo.fail: no camera");
    // Neither argument fits: a text for the int, and a 32-bit 2 for the 64-bit number.
    EXPECT_THAT(ErrorOf([] { Java::CallStatic<std::int64_t>("test.Echo", "add", "1", 2); }),
                HasSubstr("test.Echo.add"));
    EXPECT_THAT(ErrorOf([] { Java::CallStatic<int>("test.Echo", "add", 1); }),
                HasSubstr("number of arguments"));
    // The call itself succeeds here. Only reading its int answer as a bool fails, and RefuseResult
    // adds the names.
    EXPECT_THAT(ErrorOf([] { Java::CallStatic<bool>("test.Echo", "echo", 1); }), HasSubstr("test.Echo.echo"));
    EXPECT_THAT(ErrorOf([] { Java::Object().Call("go"); }), HasSubstr("null.go"));
}

TEST_F(JavaTest, ReplacesSingleMethodsOfAClass) {
    Java::Register("test.Echo", {{"LEVEL", [] { return 19; }}});
    EXPECT_EQ(Java::GetStatic<int>("test.Echo", "LEVEL"), 19);
    EXPECT_EQ(Echo(5), 5);
}

TEST_F(JavaTest, CallsBackOnThePhonesThread) {
    LogCapture log;
    std::vector<std::string> answers;
    std::thread::id thread;
    Java::Object callback("test.Callback", {{"done", [&](const std::string& answer) {
                                                 thread = std::this_thread::get_id();
                                                 answers.push_back(answer);
                                             }}});
    // Throws on the worker, which logs it and goes on. That is the one exception counted at the
    // end.
    Java::PhoneThread::Run([=] { callback.Call("missing"); });
    Java::PhoneThread::Run([=] { callback.Call("done", "first"); });
    Java::PhoneThread::Run([=] { callback.Call("done", "second"); });
    // The callback holds references to the locals above, so nothing may be left to run when they
    // are read or go away.
    Java::PhoneThread::Finish();
    EXPECT_THAT(answers, ElementsAre("first", "second"));
    EXPECT_NE(thread, std::this_thread::get_id());
    EXPECT_EQ(log.Texts(Engine::LogKind::Exception).size(), 1u);
}
