/*
 * Pins down the text and crypto helpers by example, without files or settings. The text tests send
 * characters of one, three and four bytes, and numbers at the edge of rounding, through cutting,
 * formatting and parsing. The crypto tests compare with published results, then hand in damaged
 * keys and texts. Expected values are exact, so a change in rounding, padding or the type of an
 * error shows up here.
 */
#include "engine/base/text.h"

#include <gmock/gmock.h>

#include "engine/base/crypto.h"

using namespace Engine;

TEST(Text, CountsAndCutsInUtf16Units) {
    // One unit each for a and 猫, two for the surrogate pair of the emoji: 1 + 1 + 2.
    EXPECT_EQ(Utf16Length("a猫😺"), 4u);
    EXPECT_EQ(Utf16Substr("a猫😺b", 1, 3), "猫😺");
    EXPECT_EQ(Utf16Substr("a猫", 5), "");
    EXPECT_EQ(ToUtf8(std::u16string_view(ToUtf16("猫😺"))), "猫😺");
    // Each bad byte becomes one replacement character: two for the cut-off start of a character,
    // one for FF.
    EXPECT_EQ(ToUtf8(std::u32string_view(ToUtf32("x\xE7\x8C猫\xFF"))), "x��猫�");
    // 猫 fills bytes 2 to 4, so a limit of 3 would split it; the whole character goes.
    EXPECT_EQ(CutBytes("a猫b", 3), "a");
}

TEST(Text, FormatsNumberedPlaces) {
    struct Case {
        const char* pattern;
        double number;
        const char* text;
    };
    // A double holds 2.675 as slightly less, yet 2.68 is expected: rounding goes by the decimal
    // digits and takes halves away from zero. What rounds to zero loses its minus sign.
    for (auto [pattern, number, text] :
         {Case{"{0}", 0.1, "0.1"}, Case{"{0:D4}", -7, "-0007"}, Case{"{0:X2}", 10, "0A"},
          Case{"{0:F1}", 2.25, "2.3"}, Case{"{0:0.##}", 2.675, "2.68"}, Case{"{0:0.##}", 3, "3"},
          Case{"{0:0.##}", 0.999, "1"}, Case{"{0:#}", 0, ""}, Case{"{0:#,##0}", 1234567, "1,234,567"},
          Case{"{0:N0}", 999.5, "1,000"}, Case{"{0:00.0}%", 1.25, "01.3%"}, Case{"{0:0.0}", -0.04, "0.0"},
          Case{"{0}", 1e20, "1E+20"}})
        EXPECT_EQ(Format(pattern, number), text) << pattern;
    EXPECT_EQ(Format("{{{1}}} {0}", "a", 2), "{2} a");
    for (const char* text : {"{1}", "{", "}", "{x}", "{0"})
        EXPECT_THROW(Format(text, 1), FormatError) << text;
}

TEST(Text, SplitsJoinsAndReplaces) {
    EXPECT_THAT(Split("a||b|", "|"), testing::ElementsAre("a", "", "b", ""));
    EXPECT_EQ(Join({"a", "b"}, ", "), "a, b");
    EXPECT_EQ(ReplaceAll("aXbX", "X", "XX"), "aXXbXX");
    EXPECT_EQ(EscapeUrl("a b&c=~/猫"), "a%20b%26c%3D~%2F%E7%8C%AB");
    EXPECT_EQ(Trim(" \ta b\n"), "a b");
    EXPECT_EQ(Trim("\u3000 \u3000小\u3000猫 \u3000"), "小\u3000猫");
    EXPECT_EQ(Trim(" \u3000 "), "");
    EXPECT_EQ(WithoutSpaces(" 小\u3000猫 1 2\u3000"), "小猫12");
}

TEST(Text, ReadsWholeNumbersAndFractions) {
    // 2147483648 is one more than an int of 32 bits can hold.
    for (auto [text, number] : {std::pair{" +7 ", std::optional(7)},
                                {"-7", -7},
                                {"1.5", {}},
                                {"+-7", {}},
                                {"0x7", {}},
                                {"", {}},
                                {"2147483648", {}}})
        EXPECT_EQ(ParseNumber<int>(text), number) << text;
    EXPECT_EQ(ParseNumber<double>(" 1e3 "), 1000);
}

TEST(Text, HonoursAByteOrderMark) {
    using namespace std::string_literals;
    // The mark of little-endian UTF-32, FF FE 00 00, begins with that of UTF-16, so the longer one
    // has to win. The s suffix keeps the zero bytes inside the literals.
    for (const std::string& bytes : {"a猫"s, "\xEF\xBB\xBF"s + "a猫", "\xFF\xFE\x61\0\x2B\x73"s,
                                     "\xFE\xFF\0\x61\x73\x2B"s, "\xFF\xFE\0\0\x61\0\0\0\x2B\x73\0\0"s})
        EXPECT_EQ(DecodeText(bytes), "a猫") << ToHex(bytes);
}

TEST(Crypto, MatchesKnownVectors) {
    EXPECT_EQ(Md5::HexOf("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(ToHex(Encipher(Cipher::DesEcb, FromHex("133457799bbcdff1"), FromHex("0123456789abcdef"), {},
                             Padding::None)),
              "85e813540f0ab405");
    EXPECT_EQ(ToHex(Encipher(Cipher::AesEcb, FromHex("000102030405060708090a0b0c0d0e0f"),
                             FromHex("00112233445566778899aabbccddeeff"), {}, Padding::None)),
              "69c4e0d86a7b0430d8cdb78070b4c55a");
    EXPECT_EQ(ToHex(DeriveKey("password", "salt", 2, 20)), "ea600e44311f192490414fa62d3027f05da0c066");
    // The length is given because the text would otherwise end at its zero byte.
    EXPECT_EQ(FromBase64(ToBase64(std::string("a\0thing", 7))), std::string("a\0thing", 7));
    EXPECT_EQ(FromBase64("bWVv\r\ndw==\r\n"), "meow");
}

TEST(Crypto, RefusesWhatIsDamaged) {
    std::string key(32, 'k'), start(16, 's');
    std::string hidden = Encipher(Cipher::AesCbc, key, "喵", start);
    EXPECT_EQ(Decipher(Cipher::AesCbc, key, hidden, start), "喵");
    // Without its first byte the text is no longer made of whole blocks of 16 bytes.
    EXPECT_THROW(Decipher(Cipher::AesCbc, key, hidden.substr(1), start), ArgumentError);
    EXPECT_THROW(Decipher(Cipher::AesCbc, "short", hidden, start), ArgumentError);
    EXPECT_THROW(FromHex("0g"), ArgumentError);
    for (const char* wrong : {"a", "====", "a===", "!!!!"}) EXPECT_THROW(FromBase64(wrong), ArgumentError);
}
