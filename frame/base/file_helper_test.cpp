#include "frame/base/file_helper.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/device/application.h"
#include "tests/support/temp_folder.h"

using namespace DAvevorizi;

namespace {

class Files : public testing::Test {
protected:
    Files() { Engine::Application::SetUp(storage.Path(), ""); }
    TempFolder storage;
};

}  // namespace

TEST_F(Files, AreReadAsTextsAndBytes) {
    FileHelper::Write2File("notes", "a.txt", "one\r\ntwo\n三");
    EXPECT_EQ(FileHelper::ReadFile("notes", "a.txt"), "onetwo三");
    EXPECT_EQ(FileHelper::ReadFileByte("notes/a.txt"), "one\r\ntwo\n三");
    FileHelper::DeleteFile("notes/a.txt");
    FileHelper::DeleteFile("notes/a.txt");
    EXPECT_EQ(FileHelper::ReadFile("notes/a.txt"), "");
    EXPECT_FALSE(FileHelper::ReadFileByte("notes/a.txt"));
}

TEST_F(Files, KeepTheSizeOfBlocks) {
    std::string first(2000, 'a'), second(100, 'b'), large(100'000, 'c');
    FileHelper::WriteFileKeepSize("save", first);
    FileHelper::WriteFileKeepSize("save", second);
    std::string stored = FileHelper::ReadFileByte("save").value();
    EXPECT_EQ(stored, "   100" + second + first.substr(100) + std::string(81920 - 2006, '\0'));
    EXPECT_EQ(FileHelper::ReadFileKeepSize("save"), second);

    FileHelper::WriteFileKeepSize("save", large);
    EXPECT_EQ(FileHelper::ReadFileByte("save"), "100000" + large);
    EXPECT_EQ(FileHelper::ReadFileKeepSize("save"), large);
    FileHelper::WriteFileKeepSize("save", "small");
    EXPECT_EQ(FileHelper::ReadFileByte("save")->size(), 81920u);
}

// Older versions read them, too.
TEST_F(Files, WithoutRoomForTheirLengthHoldNothingElse) {
    for (const std::string& start : {"cats", "123456", "    12"}) {
        const std::string longest = start + std::string(1'000'000, 'x');
        FileHelper::WriteFileKeepSize("save", longest);
        EXPECT_TRUE(FileHelper::ReadFileByte("save") == longest) << start;
        EXPECT_TRUE(FileHelper::ReadFileKeepSize("save") == longest) << start;
    }
    FileHelper::WriteFileKeepSize("save", "small again");
    EXPECT_EQ(FileHelper::ReadFileByte("save")->size(), 81920u);
    EXPECT_EQ(FileHelper::ReadFileKeepSize("save"), "small again");
}

TEST_F(Files, KeepTheOldSaveWhenTheNewOneIsRefused) {
    FileHelper::WriteFileKeepSize("save", "old");
    EXPECT_THROW(FileHelper::WriteFileKeepSize("save", ""), Engine::ArgumentError);
    EXPECT_EQ(FileHelper::ReadFileKeepSize("save"), "old");
    FileHelper::Write2File("folder/file", "");
    EXPECT_THROW(FileHelper::WriteFileKeepSize("folder", "x"), Engine::Error);
}

TEST_F(Files, OfOtherKindsAreReadWhole) {
    FileHelper::Write2File("plain", "hello world");
    EXPECT_EQ(FileHelper::ReadFileKeepSize("plain"), "hello world");
    FileHelper::Write2File("cut", "     5abc");
    EXPECT_EQ(FileHelper::ReadFileKeepSize("cut"), std::string("abc\0\0", 5));
    FileHelper::Write2File("empty", "");
    EXPECT_FALSE(FileHelper::ReadFileKeepSize("empty"));
    EXPECT_FALSE(FileHelper::ReadFileKeepSize("missing"));
}

TEST_F(Files, OfLevelsAreFoundByNumber) {
    FileHelper::Write2File("Lua/Config/Match/LevelActivity/level_12.lua", "return {}");
    EXPECT_TRUE(FileHelper::IsLevelFileExist(false, 12));
    EXPECT_FALSE(FileHelper::IsLevelFileExist(true, 12));
}
