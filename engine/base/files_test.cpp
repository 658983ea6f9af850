/*
 * Runs the file functions in a real temporary folder and checks what is left there after success
 * and after failure. Counting the folder's entries shows that failed writes leave no unfinished
 * neighbours behind. Names such as "pack.new1-20" imitate a killed process with number 1, which
 * must not be the number of the test itself.
 */
#include "engine/base/files.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "tests/support/temp_folder.h"

using namespace Engine;

TEST(Files, ReplaceWholeOrNotAtAll) {
    TempFolder folder;
    ReplaceFile(folder / "a/b.txt", "one");
    ReplaceFile(folder / "a/b.txt", std::string("t\0o", 3));
    EXPECT_EQ(ReadFile(folder / "a/b.txt"), std::string("t\0o", 3));
    // A folder can't be replaced by a file, and below, a file can't serve as a folder.
    EXPECT_THROW(ReplaceFile(folder / "a", "x"), Error);
    EXPECT_THROW(ReplaceFile(folder / "a/b.txt/c", "x"), Error);
    EXPECT_EQ(std::distance(std::filesystem::recursive_directory_iterator(folder.Path()), {}), 2);
    EXPECT_EQ(ReadFile(folder / "none"), std::nullopt);
    EXPECT_EQ(ReadFile(folder / "a"), std::nullopt);
}

TEST(Files, ReplaceAllOrNone) {
    TempFolder folder;
    folder.Write("old", "1");
    // A folder with something in it makes the third rename fail, when the first two files are
    // already in place.
    folder.Write("taken/x", "");
    EXPECT_THROW(ReplaceFiles({{folder / "old", "2"}, {folder / "new", "2"}, {folder / "taken", "2"}}),
                 Error);
    EXPECT_EQ(folder.Read("old"), "1");
    EXPECT_FALSE(exists(folder / "new"));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.Path()), {}), 2);
    ReplaceFiles({{folder / "old", "2"}, {folder / "a/new", "2"}});
    EXPECT_EQ(folder.Read("old") + folder.Read("a/new"), "22");
}

TEST(Files, LoseWhatAKilledRunLeftUnfinished) {
    TempFolder folder;
    folder.Write("a/pack.new1-20", "half");
    folder.Write("unpacking.new1-21/0/file", "half");
    auto own = UnfinishedPath(folder / "own");
    folder.Write(own.filename(), "growing");
    folder.Write("what.new", "kept");
    // Folder "8" lies at depth 8 and isn't entered, so "9" and what it holds are never seen.
    const std::string endless = "0/1/2/3/4/5/6/7/8/9/of another app.new1-22";
    folder.Write(endless, "kept");
    RemoveUnfinished(folder.Path());
    EXPECT_FALSE(exists(folder / "a/pack.new1-20"));
    EXPECT_FALSE(exists(folder / "unpacking.new1-21"));
    EXPECT_TRUE(exists(own));
    EXPECT_TRUE(exists(folder / "what.new"));
    EXPECT_TRUE(exists(folder / endless)) << "nobody looks that deep";
    RemoveUnfinished(folder / "missing");
}

TEST(Files, KeepNamesFromOutsideInTheirFolder) {
    for (const char* name : {"", "/etc/passwd", "..", "../x", "a/../../x", "."})
        EXPECT_FALSE(PathInside("/data", name)) << name;
    EXPECT_EQ(PathInside("/data", "a/./b/../c.txt"), "/data/a/c.txt");
}
