/*
 * Checks how words of the command line become Options: a successful read gives an object whose
 * members are looked at, a failed one gives the message for the person at the terminal.
 */
#include "app/options.h"

#include <gtest/gtest.h>

TEST(Options, ReadWhatIsAskedFor) {
    auto options =
        Options::Read({"--headless", "--storage", ".", "--seconds", "2.5", "--screenshot", "x.png"});
    ASSERT_TRUE(options);
    EXPECT_TRUE(options->headless);
    EXPECT_EQ(options->storage, ".");
    EXPECT_EQ(options->seconds, 2.5f);
    EXPECT_FALSE(options->package);
}

TEST(Options, MayNameTheProjectToEdit) {
    EXPECT_FALSE(Options::Read({"--headless"})->editor);
    // An empty name means that the option came without a folder, unlike no value, which means it
    // wasn't given at all. The program puts the sample project in place of the empty one.
    EXPECT_EQ(Options::Read({"--editor"})->editor, "");
    // The word after it is an option itself, so it isn't taken for the folder.
    EXPECT_EQ(Options::Read({"--editor", "--headless"})->editor, "");
    EXPECT_EQ(Options::Read({"--editor", "."})->editor, ".");
    EXPECT_EQ(Options::Read({"--editor", "/no/such"}).error(), "there is no folder /no/such");
}

TEST(Options, TellWhatIsWrong) {
    struct Case {
        std::vector<std::string> arguments;
        const char* error;
    };
    for (const auto& [arguments, error] :
         {Case{{"--fast"}, "unknown option --fast"},
          Case{{"--package", "/no/such"}, "there is no folder /no/such"},
          Case{{"--seconds", "soon"}, "--seconds wants a number, not \"soon\""},
          Case{{"--package"}, "--package wants a value"}})
        EXPECT_EQ(Options::Read(arguments).error(), error);
}
