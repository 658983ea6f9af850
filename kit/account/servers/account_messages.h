/*
 * Lays down what account messages look like on the wire, in one namespace for each direction. A
 * message's Wire template hands its fields to `io` one by one, so the order of those calls is the
 * format, whatever the order of declaration. The two numbers in `path` come before the fields and
 * say which message it is. A request also names the type of its Answer, from which XelborServer
 * picks the place where the question waits.
 */
#pragma once

#include <utility>
#include <vector>

#include "kit/account/account_records.h"
#include "kit/net/public_message.h"

// Account requests to the game server, what answers them, and what it tells by itself.
namespace BKPublic::DaDed {

// An account of any kind and its name among its friends, or the like.
using TextPair = std::pair<std::string, std::string>;

// A count comes first, then both texts of each pair: {{"bkt", "m"}} becomes 1, 3, bkt, 1, m. The
// loop binds references, so `io` works on the elements themselves and not on copies.
void WirePairs(auto& io, std::vector<TextPair>& pairs) {
    io.Count8(pairs);
    for (auto& [first, second] : pairs) {
        io.Text8(first);
        io.Text8(second);
    }
}

// What a request about a platform account wants, and its answer repeats.
enum class ServerApi { LogIn = 1, Bind = 2, CheckBindInfo = 3, Verify = 4, RegAndBind = 5 };

// Passwords travel as Utilities::EncodeQuilLonPassword gives them.
namespace GS2C {

// Answers every ServerApi request. `api` tells which one, and XelborServer uses it to find the
// question among those that wait side by side.
struct MobileAccount {
    static constexpr int path[] = {7, 10};
    ServerApi api{};
    int code = 0;
    std::string mobileUser, mobilePassword, quillonUser;
    void Wire(auto& io) {
        io.U8(api);
        // Two bytes, the low one first: 258 travels as 2, 1.
        io.U16(code);
        io.Text8(mobileUser);
        io.Text8(mobilePassword);
        io.Text8(quillonUser);
    }
};

struct MailInfo {
    static constexpr int path[] = {7, 19};
    std::string mail, phone;
    void Wire(auto& io) {
        io.Text8(mail);
        io.Text8(phone);
    }
};

// Repeats the mail of the request, which lets a late answer about another address be told from the
// awaited one.
struct MailSignedUp {
    static constexpr int path[] = {7, 20};
    int replaced = 0, code = 0;
    std::string mail;
    void Wire(auto& io) {
        io.U8(replaced);
        io.U16(code);
        io.Text8(mail);
    }
};

struct RoleInfos {
    static constexpr int path[] = {7, 21};
    std::vector<Vessel::GSRoleInfo> roles;
    void Wire(auto& io) {
        io.Count8(roles);
        // Each role lays out its own fields right after the one before, so a change in
        // GSRoleInfo::Wire changes this message too.
        for (auto& role : roles) role.Wire(io);
    }
};

// Has neither `quillonUser` nor `mail`, so XelborServer can't tell whom it is about and goes by
// the order of arrival alone.
struct ChannelAccount {
    static constexpr int path[] = {7, 23};
    std::string mobileUser, mobilePassword;
    int id = 0, code = 0;
    void Wire(auto& io) {
        io.Text8(mobileUser);
        io.Text8(mobilePassword);
        io.I32(id);
        io.I32(code);
    }
};

struct RecheckPassword {
    static constexpr int path[] = {7, 11};
    std::string unused, account;
    void Wire(auto& io) {
        // Nobody looks at this text, but it stands before the account and has to be passed over to
        // reach it.
        io.Text8(unused);
        io.Text8(account);
    }
};

struct AccountBound {
    // C2GS::MobileAccount has the same path. The numbers are unique only within one direction.
    static constexpr int path[] = {7, 14};
    int flag = 0;
    std::string account, nick, appUser;
    void Wire(auto& io) {
        io.U8(flag);
        io.Text8(account);
        io.Text8(nick);
        io.Text8(appUser);
    }
};

// The accounts that lead to the present one, by kind.
struct BoundAccounts {
    static constexpr int path[] = {7, 22};
    std::vector<TextPair> accounts;
    std::string nick, appUser;
    void Wire(auto& io) {
        WirePairs(io, accounts);
        io.Text8(nick);
        io.Text8(appUser);
    }
};

// The same with a name for each. `extra` is a JSON object.
struct BoundAccountInfos {
    static constexpr int path[] = {7, 24};
    std::vector<TextPair> accounts, nicks;
    std::string extra;
    void Wire(auto& io) {
        WirePairs(io, accounts);
        // Here too the first text is the kind of account. The receiver joins nicks to accounts by
        // it, not by position.
        WirePairs(io, nicks);
        // Its length takes two bytes, so it isn't bound to the 255 bytes that a one-byte length
        // can tell.
        io.Text16(extra);
    }
};

}  // namespace GS2C

namespace C2GS {

// One layout serves all values of ServerApi. `account` is what XelborServer compares with the
// `quillonUser` of the answer.
struct MobileAccount {
    static constexpr int path[] = {7, 14};
    using Answer = GS2C::MobileAccount;
    ServerApi api{};
    std::string account, password;
    int platform = 0;
    std::string deviceId;
    int bindType = 1;
    std::string nick, appUser;
    void Wire(auto& io) {
        io.U8(api);
        io.Text8(account);
        io.Text8(password);
        io.U8(platform);
        io.Text8(deviceId);
        io.U8(bindType);
        io.Text8(nick);
        io.Text8(appUser);
    }
};

struct RequestMailInfo {
    static constexpr int path[] = {7, 20};
    using Answer = GS2C::MailInfo;
    std::string mail;
    void Wire(auto& io) { io.Text8(mail); }
};

struct SignUpMail {
    static constexpr int path[] = {7, 21};
    using Answer = GS2C::MailSignedUp;
    int bindType = 1;
    std::string mail, password;
    int platform = 0;
    std::string phone, smsCode, areaCode, country;
    int replace = 0;
    void Wire(auto& io) {
        io.U8(bindType);
        io.Text8(mail);
        io.Text8(password);
        io.U8(platform);
        io.Text8(phone);
        io.Text8(smsCode);
        io.Text8(areaCode);
        io.Text8(country);
        io.U8(replace);
    }
};

struct QueryRoles {
    static constexpr int path[] = {7, 22};
    using Answer = GS2C::RoleInfos;
    int area = 0, bindType = 0;
    std::vector<std::string> openIds, appUsers;
    void Wire(auto& io) {
        io.U16(area);
        io.U8(bindType);
        // Each list has a count of its own: {"a", "b"} and {"c"} become 2, 1a, 1b, 1, 1c. Pointers
        // are needed, as a braced list of the vectors would hold copies.
        for (auto* ids : {&openIds, &appUsers}) {
            io.Count8(*ids);
            for (std::string& id : *ids) io.Text8(id);
        }
    }
};

// What a channel tells of an account may be long. `data` is ASCII.
struct ChannelAccount {
    static constexpr int path[] = {7, 23};
    static constexpr bool inPieces = true;
    using Answer = GS2C::ChannelAccount;
    int operation = 0, firm = 0;
    std::string data;
    void Wire(auto& io) {
        io.U8(operation);
        io.U8(firm);
        io.Text16(data);
    }
};

}  // namespace C2GS

}  // namespace BKPublic::DaDed
