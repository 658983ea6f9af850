/*
 * Checks that what the pack ciphers store can be read back: whole packs through AesFast, short
 * texts through AesTool, random pieces through BundleAesStream and a folder through AesBuild. The
 * fixture sets the fill character that short keys depend on and clears the settings afterwards.
 * Plain makes repeatable bytes, so a failure comes back with the same data on the next run.
 */
#include <gmock/gmock.h>

#include <future>

#include "engine/base/settings.h"
#include "frame/packs/aes_build.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/aes_tool.h"
#include "frame/packs/bundle_aes_stream.h"
#include "tests/support/temp_folder.h"

using namespace DAvevorizi;
using Engine::MemoryStream;
using Engine::SeekFrom;

namespace {

const std::string key = "abcdefghijklmnopqrstuvwxy";

std::string Plain(std::size_t size) {
    std::string bytes(size, '\0');
    unsigned random = 7;
    // The product may wrap round, which is well defined for unsigned numbers. The shift takes
    // higher bits, as the lowest ones of such a generator repeat after a few steps.
    for (char& byte : bytes) byte = static_cast<char>((random = random * 1664525 + 1013904223) >> 16);
    return bytes;
}

class PackCipher : public testing::Test {
protected:
    PackCipher() { Engine::Settings::Set("packs.fill", "#"); }
    ~PackCipher() override { Engine::Settings::Clear(); }
};

}  // namespace

TEST_F(PackCipher, StoresEachSizeAsItsReadersExpect) {
    struct Case {
        std::size_t plain, stored;
    };
    // Padding adds 1 to 16 bytes, so 0 becomes 16 and 1023 becomes 1024. From 1025 on only the
    // head is padded, hence 16 more whatever the size.
    for (auto [size, storedSize] :
         {Case{0, 16}, {1023, 1024}, {1024, 1040}, {1025, 1041}, {20'000, 20'016}}) {
        std::string plain = Plain(size), stored = AesFast::Encrypt(plain, key);
        EXPECT_EQ(stored.size(), storedSize);
        EXPECT_EQ(AesFast::Decrypt(stored, key), plain) << size;
        EXPECT_EQ(AesFast::Decrypt(AesFast::Encrypt(plain, key, false), key, false), plain) << size;
    }
}

TEST_F(PackCipher, MixesEverySixteenthByteOfTheRest) {
    std::string plain = Plain(20'000), stored = AesFast::Encrypt(plain, key);
    // Stored places lie 16 further on because of the head's padding. XOR with the plain byte
    // leaves the byte mixed in, or 0 where nothing was.
    auto mixed = [&](std::size_t place) { return static_cast<char>(stored[place + 16] ^ plain[place]); };
    EXPECT_EQ(mixed(1024), plain[0]);
    EXPECT_EQ(mixed(1025), 0);
    EXPECT_EQ(mixed(1040), plain[2]);
    // After 512 mixed bytes, 16 apart, the source begins again with the head's first byte.
    EXPECT_EQ(mixed(1024 + 8192), plain[0]);
}

TEST_F(PackCipher, FillsAndCutsKeys) {
    EXPECT_EQ(AesTool::FmtPassword(""), std::string(32, '#'));
    std::string stored = AesTool::Encrypt("meow", key);
    // Seven fill characters bring the 25 letters to 32, so both forms are one key; in the next
    // line all that follows is cut off.
    EXPECT_EQ(AesTool::Decrypt(stored, key + "#######"), "meow");
    EXPECT_EQ(AesTool::Decrypt(stored, key + "####### and more"), "meow");
    EXPECT_THROW(AesTool::Decrypt(stored, "another key"), Engine::ArgumentError);
    EXPECT_THROW(AesTool::Decrypt(stored.substr(1), key), Engine::ArgumentError);
}

TEST_F(PackCipher, ServesSeveralThreadsWithTheirOwnKeys) {
    std::vector<std::future<std::string>> threads;
    // The first key is filled and the second, of 33 characters, is cut. Each thread copies its
    // key, as the list is gone before the results are collected.
    for (const std::string& own : {key, "another " + key})
        threads.push_back(std::async(std::launch::async, [own] {
            std::string bytes = "meow";
            for (int i = 0; i < 1000; ++i) bytes = AesTool::Decrypt(AesTool::Encrypt(bytes, own), own);
            return bytes;
        }));
    for (auto& thread : threads) EXPECT_EQ(thread.get(), "meow");
}

TEST_F(PackCipher, StreamsAnyPieceInAnyOrder) {
    unsigned random = 3;
    auto next = [&](std::size_t below) { return (random = random * 1664525 + 1013904223) / 256 % below; };
    // 1025 leaves one byte beyond the head, and 30000 is enough for the mix source to start again.
    for (std::size_t size : {0u, 5u, 1024u, 1025u, 30'000u}) {
        std::string plain = Plain(size);
        BundleAesStream stream(std::make_unique<MemoryStream>(AesFast::Encrypt(plain, key)), key);
        ASSERT_EQ(stream.Length(), static_cast<std::int64_t>(size));
        for (int round = 0; round < 500; ++round) {
            std::size_t place = next(size + 1);
            std::string piece(next(3000), '\0');
            ASSERT_EQ(stream.Seek(static_cast<std::int64_t>(place)), static_cast<std::int64_t>(place));
            piece.resize(stream.Read(piece));
            ASSERT_EQ(piece, plain.substr(place, piece.size())) << size << " at " << place;
            ASSERT_EQ(stream.Position(), static_cast<std::int64_t>(place + piece.size()));
        }
    }
}

TEST_F(PackCipher, SeeksOnlyInsideThePack) {
    BundleAesStream stream(std::make_unique<MemoryStream>(AesFast::Encrypt(Plain(2000), key)), key);
    // A target past the end is held at the end, while one before the start throws and leaves the
    // position as it was.
    EXPECT_EQ(stream.Seek(5000), 2000);
    char byte;
    EXPECT_EQ(stream.Read({&byte, 1}), 0u);
    EXPECT_EQ(stream.Seek(-4, SeekFrom::End), 1996);
    EXPECT_EQ(stream.Seek(2, SeekFrom::Current), 1998);
    EXPECT_THROW(stream.Seek(-1), Engine::Error);
    EXPECT_EQ(stream.Position(), 1998);
}

TEST_F(PackCipher, TellsWhenAFileWasCutShort) {
    TempFolder folder;
    auto file = folder.Write("pack", AesFast::Encrypt(Plain(3000), key));
    BundleAesStream stream(std::make_unique<Engine::FileStream>(file), key);
    // The stream has already taken its length from the full file. Of the 2000 bytes left 1040 are
    // the head, so 960 come where 3000 - 1024 = 1976 are wanted.
    std::filesystem::resize_file(file, 2000);
    std::string all(3000, '\0');
    try {
        stream.Read(all);
        FAIL();
    } catch (const Engine::Error& error) {
        EXPECT_STREQ(error.what(), "file read err atpos 1024 with leght1976 960 head");
    }
    EXPECT_EQ(stream.Position(), 1024);
}

TEST_F(PackCipher, RefusesAHeadOfAnotherSize) {
    // 1030 bytes are padded to 1040, just the size of a stored head, and the added text makes the
    // pack long enough to be read as a mixed one. Only the deciphered size gives it away.
    std::string stored = AesTool::Encrypt(Plain(1030), key) + "more";
    EXPECT_THROW(AesFast::Decrypt(stored, key), Engine::ArgumentError);
    EXPECT_THROW(BundleAesStream(std::make_unique<MemoryStream>(stored), key), Engine::ArgumentError);
}

TEST_F(PackCipher, EnciphersAFolderInPlace) {
    TempFolder folder;
    for (const char* name : {"a.txt", "deep/b.txt", "a.txt.meta", "c.png"}) folder.Write(name, "meow");
    // This also picks a.txt.meta, so the test expects AesBuild itself to pass over that file.
    auto texts = [](const std::string& path) { return path.find(".txt") != path.npos; };
    AesBuild::Encrypt(folder.Path(), texts, key);
    EXPECT_EQ(AesFast::Decrypt(folder.Read("deep/b.txt"), key), "meow");
    EXPECT_EQ(folder.Read("a.txt.meta") + folder.Read("c.png"), "meowmeow");
    AesBuild::Decrypt(folder.Path(), texts, key);
    EXPECT_EQ(folder.Read("a.txt") + folder.Read("deep/b.txt"), "meowmeow");
}
