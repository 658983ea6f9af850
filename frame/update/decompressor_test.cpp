/*
 * Unpacks real zip archives into a temporary folder, to see that files are replaced whole, that
 * bad entries don't stop the others, and that an early stop leaves no partial files. The fixture's
 * Unpack starts a Decompressor and polls it until it is complete or has an error. Tests that must
 * go past the first error or stop halfway drive one by hand. What is logged is captured, since
 * some failures must be logged and others only returned.
 */
#include "frame/update/decompressor.h"

#include <gmock/gmock.h>

#include <thread>

#include "tests/support/log_capture.h"
#include "tests/support/make_zip.h"
#include "tests/support/temp_folder.h"

using DAvevorizi::Decompressor;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct DecompressorTest : testing::Test {
    // The error it ends with.
    std::string Unpack(const std::string& archive) {
        Decompressor decompressor(archive, target.string());
        EXPECT_EQ(decompressor.Progress(), 0);
        EXPECT_FALSE(decompressor.Complete());
        decompressor.Start();
        while (!decompressor.Complete() && !decompressor.IsError()) std::this_thread::yield();
        completed = decompressor.Complete();
        return decompressor.Error();
    }
    std::string Read(const std::string& name) const { return folder.Read("abs/" + name); }
    std::vector<std::string> Files() const {
        std::vector<std::string> files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(target))
            if (!entry.is_directory()) files.push_back(entry.path().lexically_relative(target));
        std::ranges::sort(files);
        return files;
    }

    TempFolder folder;
    std::filesystem::path target = folder / "abs";
    bool completed = false;
    LogCapture log;
};

}  // namespace

TEST_F(DecompressorTest, ReplacesWhatTheArchiveHoldsAndLeavesTheRest) {
    // Some 3 MB are many blocks but less than the 16 MiB limit, so this entry, if deflated, is
    // unpacked in one piece.
    std::string large;
    while (large.size() < 3'000'000) large += std::to_string(large.size() * 7919) + ' ';
    folder.Write("abs/old", "old");
    // Longer than the new text, so that a rest of it would show if the file were merely written
    // over.
    folder.Write("abs/a/猫", "old and longer");
    folder.Write("abs/unpacking.new1-1/0", "left by a killed run");
    std::vector<std::pair<std::string, std::string>> entries = {
        {"empty/", ""}, {"a/猫", "new"}, {"large", large}, {"none", ""}};
    for (int i = 0; i < 300; ++i)
        entries.push_back({"many/" + std::to_string(i % 7) + '/' + std::to_string(i), std::to_string(i)});
    std::string archive = MakeZip(folder / "r41.zip", entries);
    // The second round meets the files of the first one, so each of them is swapped with an
    // existing file.
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(Unpack(archive), "");
        EXPECT_EQ(Read("old"), "old");
        EXPECT_EQ(Read("a/猫"), "new");
        EXPECT_TRUE(Read("large") == large);
        // 299 % 7 is 5, hence the folder.
        EXPECT_EQ(Read("many/5/299"), "299");
        // The 300 small files with `old`, `a/猫`, `large` and `none` make 304. The temporary
        // folders, also the one left by the killed run, must be gone; Unpack's Decompressor has
        // joined its thread by now.
        EXPECT_EQ(Files().size(), 304);
        EXPECT_FALSE(std::filesystem::exists(target / "empty"));
    }
}

TEST_F(DecompressorTest, GoesOnAfterAHostileOrDamagedEntry) {
    std::string archive =
        MakeZip(folder / "bad.zip",
                {{"first", "1"}, {"../escaped", "2"}, {"/absolute", "3"}, {"a/../../b", "4"}, {"last", "5"}});
    std::string bytes = folder.Read("bad.zip");
    // Searches from the entry's name on, and so changes its content. The recorded CRC no longer
    // fits, and the entry has to fail.
    bytes[bytes.find('1', bytes.find("first"))] = 'X';
    folder.Write("bad.zip", bytes);
    folder.Write("abs/first", "installed");
    // Driven by hand, because Unpack would return at the first error, while this waits for all
    // five entries.
    Decompressor decompressor(archive, target.string());
    decompressor.Start();
    while (!decompressor.Complete()) std::this_thread::yield();
    EXPECT_TRUE(decompressor.IsError());
    // Joins the threads, so that their temporary folder is removed before the files are listed.
    decompressor.Dispose();
    EXPECT_THAT(Files(), ElementsAre("first", "last"));
    EXPECT_EQ(Read("first"), "installed");
    EXPECT_FALSE(std::filesystem::exists(folder / "escaped"));
    // One error for the damaged `first` and one for each of the three names that lead out of the
    // target.
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), testing::SizeIs(4));
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), testing::Each(testing::StartsWith("Exception: ")));
}

TEST_F(DecompressorTest, TellsWhyAnArchiveCannotBeOpened) {
    EXPECT_NE(Unpack(folder / "missing.zip"), "");
    EXPECT_NE(Unpack(folder.Write("text.zip", "no archive")), "");
    // The entries were never counted, so the total kept its initial 1.
    EXPECT_FALSE(completed);
    EXPECT_THAT(log.Texts(), IsEmpty());
    EXPECT_EQ(Decompressor("", target).Error(), "Decompress failed. Target zip path reference null or empty");
    // The constructor logs the empty path. An archive that can't be opened only sets the error,
    // which is why the log was empty until then.
    EXPECT_EQ(log.Texts().size(), 1);
    // An archive without entries: only its end record.
    folder.Write("empty.zip", std::string("PK\5\6") + std::string(18, '\0'));
    // A total of 0 is complete at once, and no worker is started.
    EXPECT_EQ(Unpack(folder / "empty.zip"), "");
    EXPECT_TRUE(completed);
}

TEST_F(DecompressorTest, GivesUpTheRestWhenDisposed) {
    std::vector<std::pair<std::string, std::string>> entries;
    // 50 MB in all, so that much is left to do when the first progress shows.
    for (int i = 0; i < 500; ++i) entries.push_back({std::to_string(i), std::string(100'000, 'x')});
    Decompressor decompressor(MakeZip(folder / "large.zip", entries), target);
    decompressor.Start();
    while (decompressor.Progress() == 0) std::this_thread::yield();
    decompressor.Dispose();
    EXPECT_EQ(decompressor.Error(), "");
    // Files grow elsewhere and are moved when they are whole, so stopping halfway can't leave a
    // short one here.
    for (const std::string& name : Files()) EXPECT_EQ(Read(name).size(), 100'000);
    EXPECT_LT(Files().size(), 500);
}
