/*
 * Checks the ciphers for settings and short texts: known results, round trips, and the errors for
 * input that cannot be read.
 */
#include <gtest/gtest.h>

#include "engine/base/crypto.h"
#include "engine/base/error.h"
#include "kit/foundation/ciphers/cipher.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/foundation/ciphers/sign.h"
#include "kit/foundation/ciphers/xor.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic::Cryptography;

// The expected texts come from "openssl enc -des-ecb".
TEST(Des, HidesAsciiTexts) {
    // Padding always adds at least one byte: 7 characters fill one block, or 16 digits, whereas 8
    // need a second block and give 32.
    for (auto [plain, hidden] :
         {std::pair{"account", "2F3D050DE31F8BBB"}, {"12345678", "F4539E096D201012CBBD25C899483571"}}) {
        EXPECT_EQ(Des::Encrypt(plain, "Kit4Test"), hidden);
        EXPECT_EQ(Des::Decrypt(hidden, "Kit4Test"), plain);
    }
    EXPECT_EQ(Des::Decrypt(Des::Encrypt("a中", "Kit4Test"), "Kit4Test"), "a?");
}

TEST(Des, RefusesWhatItCannotRead) {
    std::string hidden = Des::Encrypt("account", "Kit4Test");
    EXPECT_THROW(Des::Encrypt("", "Kit4Test"), Engine::MissingArgumentError);
    EXPECT_THROW(Des::Decrypt("", "Kit4Test"), Engine::MissingArgumentError);
    EXPECT_THROW(Des::Encrypt("a", "short"), Engine::ArgumentError);
    // A wrong key of the right length is noticed only by what comes out of the deciphering.
    EXPECT_THROW(Des::Decrypt(hidden, "OtherKey"), Engine::ArgumentError);
    // The extra "x" is no hexadecimal digit and also makes the number of digits odd.
    EXPECT_THROW(Des::Decrypt("x" + hidden, "Kit4Test"), Engine::ArgumentError);
}

TEST(Sign, DigestsTheParametersInTheOrderOfTheirNames) {
    Engine::Settings::Set("accountCentre.salt", "PEPPER");
    std::map<std::string, std::string> scope{{"b", "2"}, {"a", "1"}};
    Web::Sign::UrlSignature("Q", scope);
    EXPECT_EQ(scope["sign"], Engine::Md5::HexOf("qa1b2signmode1pepper"));
    // The scope holds a "sign" by now, and signing it again is refused.
    EXPECT_THROW(Web::Sign::UrlSignature("Q", scope), Engine::ArgumentError);
    Engine::Settings::Clear();
}

TEST(Cipher, ScramblesSettingsFiles) {
    TestApp app;
    LogCapture log;
    auto cipher = Cipher::Cipher::Instance();
    // The three heads cover a scrambled body, a zero and a plain body under a positive number. The
    // text has a line break of its own, to prove that only the first one is taken as the header's
    // end.
    for (int head : {1, 0, -5}) {
        cipher->SaveCipherFile("小猫\r\n2", "a.cfg", head);
        EXPECT_EQ(cipher->LoadCipherFile("a.cfg"), "小猫\r\n2");
        EXPECT_EQ(app.ReadOwn("a.cfg").find("小猫") == std::string::npos, head > 0);
    }
    // The last round of the loop wrote the file with head -5.
    EXPECT_TRUE(app.ReadOwn("a.cfg").starts_with("5\r\n"));
    for (const char* text : {"", "plain", "x\r\ny"}) EXPECT_EQ(cipher->CipherFileDataDecrypt(text), text);
    EXPECT_EQ(cipher->CipherFileDataDecrypt("-1\r\n"), "");
    // The body is proper Base64 but stands for three bytes, too few for a gzip header.
    EXPECT_THROW(cipher->CipherFileDataDecrypt("-1\r\nQUJD"), Engine::Error);
}

TEST(XOR, MixesCharactersWithTheirPositions) {
    auto mixer = XOR::XOR::Instance();
    // Each character is XORed with its index: the newline at 0 stays, and "a" (0x61) becomes 0x60,
    // 0x63 and 0x62 at 1, 2 and 3.
    EXPECT_EQ(mixer->XOREncrypt("\naaa"), "\n`cb");
    EXPECT_EQ(mixer->XORDecrypt(mixer->XOREncrypt("cats purr")), "cats purr");
}
