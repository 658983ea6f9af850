/*
 * Pins down the bytes of account messages in both directions by writing one of each with its path
 * and comparing it with a literal. The escapes are octal, so \16 is 14. The literals end in `s`
 * because they contain zero bytes, at which a plain C string would stop.
 */
#include "kit/account/servers/account_messages.h"

#include <gtest/gtest.h>

using namespace BKPublic::DaDed;
using namespace std::string_literals;

namespace {

// The path belongs to the result, so each expectation begins with its two numbers.
std::string Bytes(const auto& message) {
    PNet::PacketWriter packet;
    BKPublic::XB::WriteWithPath(packet, message);
    return packet.bytes;
}

}  // namespace

// Real game servers speak these bytes, whatever ours would understand.
TEST(AccountMessages, LieOnTheWireAsGameServersExpect) {
    using C2GS::MobileAccount;
    // After the path 7, 14 comes Verify as 4. Lengths count bytes, not characters: 喵 is one
    // character but three bytes in UTF-8.
    EXPECT_EQ(Bytes(MobileAccount{.api = ServerApi::Verify,
                                  .account = "mimi",
                                  .password = "digest",
                                  .platform = 2,
                                  .deviceId = "dev",
                                  .bindType = 4,
                                  .nick = "喵",
                                  .appUser = "u"}),
              "\7\16\4\4mimi\6digest\2\3dev\4\3喵\1u"s);
    EXPECT_EQ(Bytes(C2GS::RequestMailInfo{"a@b.c"}), "\7\24\5a@b.c"s);
    // `bindType` is left at its default, 1. The length before 139 is written \003, since an escape
    // takes up to three octal digits and \3139 would be read as \313 and a 9.
    EXPECT_EQ(Bytes(C2GS::SignUpMail{.mail = "m",
                                     .password = "d",
                                     .platform = 1,
                                     .phone = "139",
                                     .smsCode = "12",
                                     .areaCode = "86",
                                     .country = "CN",
                                     .replace = 1}),
              "\7\25\1\1m\1d\1\003139\00212\00286\2CN\1"s);
    EXPECT_EQ(Bytes(C2GS::QueryRoles{.area = 258, .bindType = 4, .openIds = {"a", "b"}, .appUsers = {"c"}}),
              "\7\26\2\1\4\2\1a\1b\1\1c"s);
    EXPECT_EQ(Bytes(C2GS::ChannelAccount{.operation = 1, .firm = 15, .data = "{}"}), "\7\27\1\17\2\0{}"s);

    EXPECT_EQ(Bytes(GS2C::MobileAccount{ServerApi::LogIn, 258, "u", "p", "q"}), "\7\12\1\2\1\1u\1p\1q"s);
    EXPECT_EQ(Bytes(GS2C::MailInfo{"m", "p"}), "\7\23\1m\1p"s);
    EXPECT_EQ(Bytes(GS2C::MailSignedUp{1, 2, "m"}), "\7\24\1\2\0\1m"s);
    // The numbers of a role differ in width: 1, 3, 4 and 5 take four bytes, 2 takes two and 6 only
    // one.
    EXPECT_EQ(Bytes(GS2C::RoleInfos{{{"o", 1, 2, 3, 4, "n", 5, 6, "a"}}}),
              "\7\25\1\1o\1\0\0\0\2\0\3\0\0\0\4\0\0\0\1n\5\0\0\0\6\1a"s);
    EXPECT_EQ(Bytes(GS2C::ChannelAccount{"u", "p", 1, 2}), "\7\27\1u\1p\1\0\0\0\2\0\0\0"s);
    EXPECT_EQ(Bytes(GS2C::RecheckPassword{"x", "m"}), "\7\13\1x\1m"s);
    EXPECT_EQ(Bytes(GS2C::AccountBound{1, "a", "n", "u"}), "\7\16\1\1a\1n\1u"s);
    EXPECT_EQ(Bytes(GS2C::BoundAccounts{{{"bkt", "m"}}, "n", "u"}), "\7\26\1\3bkt\1m\1n\1u"s);
    EXPECT_EQ(Bytes(GS2C::BoundAccountInfos{{{"fb", "m"}}, {{"fb", "n"}}, "{}"}),
              "\7\30\1\2fb\1m\1\2fb\1n\2\0{}"s);
}
