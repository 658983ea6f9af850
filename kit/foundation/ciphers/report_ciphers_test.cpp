/*
 * Checks the report ciphers and the letter case of their hexadecimal texts.
 */
#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "kit/foundation/ciphers/des_tool.h"
#include "kit/foundation/ciphers/platform_util.h"
#include "kit/foundation/ciphers/rc4_tool.h"

using namespace BKPublic::GamePlatform;

namespace {

DesTool::Bytes BytesOf(std::string_view text) { return {text.begin(), text.end()}; }

}  // namespace

TEST(DesTool, EnciphersWithTheFirstEightCharactersOfAKey) {
    // Eight bytes fill a block, so padding adds another: 16 bytes, or 32 digits.
    EXPECT_EQ(DesTool::Encrypt("Now is t", "\x01#Eg\x11\x22\x33\x44").size(), 32u);
    EXPECT_EQ(DesTool::Encrypt("", "5d8e1b07"), DesTool::Encrypt("", "5d8e1b07 and more"));
    auto hidden = DesTool::Encrypt(BytesOf("猫 7"), "5d8e1b07");
    EXPECT_EQ(DesTool::Decrypt(hidden, "5d8e1b07"), BytesOf("猫 7"));

    // One key for each refusal: too short, not ASCII, and weak.
    for (const char* key : {"short", "猫猫猫猫猫猫猫猫", "\x01\x01\x01\x01\x01\x01\x01\x01"})
        EXPECT_THROW(DesTool::Encrypt("text", key), Engine::ArgumentError) << key;
    // Four bytes are no whole block.
    EXPECT_THROW(DesTool::Decrypt(BytesOf("half"), "5d8e1b07"), Engine::ArgumentError);
}

TEST(PlatformUtil, WritesDigestsSmallAndBytesLarge) {
    EXPECT_EQ(PlatformUtil::GetMD5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(PlatformUtil::String2Hex("猫"), "E78CAB");
    EXPECT_EQ(DesTool::Byte2Hex(BytesOf("猫")), "e78cab");
}

TEST(RC4Tool, ContinuesItsStreamUntilItIsReset) {
    // Holds only while no earlier test in the same process has set a key, as the state is static.
    EXPECT_EQ(RC4Tool::Encrypt(BytesOf("as it is")), BytesOf("as it is"));
    RC4Tool::InitKey("Key");
    EXPECT_EQ(DesTool::Byte2Hex(RC4Tool::Encrypt(BytesOf("Plaintext"))), "bbf316e8d940af0ad3");
    RC4Tool::InitKey("");
    // The empty key rewinds the stream, so the first five bytes repeat those above; the next call
    // goes on with the sixth and gives the remaining four.
    EXPECT_EQ(DesTool::Byte2Hex(RC4Tool::Encrypt(BytesOf("Plain"))), "bbf316e8d9");
    EXPECT_EQ(DesTool::Byte2Hex(RC4Tool::Decrypt(BytesOf("text"))), "40af0ad3");
}
