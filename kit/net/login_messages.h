/*
 * Lays down the messages of the login talk as plain structs, C2GS for what the client sends and
 * GS2C for what the server answers. Each message has its path, the numbers that lead it on the
 * wire, and one Wire template that names the fields in byte order, so that writing and reading
 * share a single layout. Changing the order or width of a call there changes the protocol for both
 * ends. A path may stand in both namespaces for different messages: 224/3 asks for one role in
 * C2GS and lists roles in GS2C.
 */
#pragma once

#include <array>
#include <vector>

#include "kit/net/public_message.h"

namespace BKPublic::XB {

// A version "1.2.345" and an address "192.168.0.1"; what isn't a number counts as 0.
struct Version {
    std::array<int, 3> parts{};
    // "1.2.345" goes out as the bytes 01 02 59 01: one byte for each of the first two parts, which
    // thus end at 255, and two bytes, low one first, for the third.
    void Wire(auto& io) {
        io.U8(parts[0]);
        io.U8(parts[1]);
        io.U16(parts[2]);
    }
};

struct Address {
    std::array<int, 4> parts{};
    void Wire(auto& io) {
        for (int& part : parts) io.U8(part);
    }
};

// What the client is and where it runs.
struct ClientFacts {
    Version script, patch, app;
    Address address;
    int platform = 0;
    // Comes to 17 bytes whatever the values are: four for each version, four for the address, one
    // for the platform.
    void Wire(auto& io) {
        script.Wire(io);
        patch.Wire(io);
        app.Wire(io);
        address.Wire(io);
        io.U8(platform);
    }
};

namespace C2GS {

struct AnswerHello {
    static constexpr int path[] = {224, 1};
    int answer = 0;
    std::string token;
    void Wire(auto& io) {
        io.I32(answer);
        io.Text8(token);
    }
};

struct LoginAccount {
    static constexpr int path[] = {224, 2};
    std::string account, password;
    int passwordKind = 0;  // 1: the password's digest.
    ClientFacts client;
    std::string deviceId, extra;
    void Wire(auto& io) {
        // Account and password have fixed widths, filled up with zeros, so the fields after them
        // start at the same place in each login.
        io.Text(account, 53);
        io.Bytes(password, 22);
        io.U8(passwordKind);
        client.Wire(io);
        io.Text8(deviceId);
        io.Text16(extra);
    }
};

struct RequestRole {
    static constexpr int path[] = {224, 3};
    int role = 0;
    void Wire(auto& io) { io.I32(role); }
};

struct AddRole {
    static constexpr int path[] = {224, 4};
    // A JSON object as text, with the new role's name among its members.
    std::string wishes;
    void Wire(auto& io) { io.Text16(wishes); }
};

struct LoginRole {
    static constexpr int path[] = {224, 5};
    int role = 0;
    void Wire(auto& io) { io.I32(role); }
};

// Goes on at the server that GS2C::SwitchServer named.
struct SkipLogin {
    static constexpr int path[] = {224, 6};
    int index = 0;
    std::string key;
    void Wire(auto& io) {
        io.I32(index);
        // The same 20 bytes as the key in GS2C::SwitchServer; the two widths have to change
        // together.
        io.Text(key, 20);
    }
};

struct QuitLogin {
    static constexpr int path[] = {224, 7};
    void Wire(auto&) {}
};

struct PrepareComputerLogin {
    static constexpr int path[] = {224, 8, 1};
    void Wire(auto&) {}
};

struct MoveRole {
    static constexpr int path[] = {224, 9, 1};
    int role = 0, platform = 0;
    void Wire(auto& io) {
        io.I32(role);
        io.U8(platform);
    }
};

struct LoginChannelAccount {
    static constexpr int path[] = {224, 10};
    static constexpr bool inPieces = true;
    ClientFacts client;
    std::string hardwareAddress, ticket;
    void Wire(auto& io) {
        client.Wire(io);
        io.Text8(hardwareAddress);
        io.Text16(ticket);
    }
};

struct QuitGame {
    static constexpr int path[] = {66, 1};
    int key = 0;
    void Wire(auto& io) { io.I32(key); }
};

// The key is the one that GS2C::QuickKey gave after an earlier login; with it the role comes back
// without account or password.
struct QuickLogin {
    static constexpr int path[] = {66, 2};
    int key = 0, role = 0;
    void Wire(auto& io) {
        io.I32(key);
        io.I32(role);
    }
};

}  // namespace C2GS

namespace GS2C {

struct Hello {
    static constexpr int path[] = {224, 1};
    int seed = 0;
    void Wire(auto& io) { io.I32(seed); }
};

struct HelloAccepted {
    static constexpr int path[] = {224, 2};
    // Nobody needs the value, but fields lie one behind the other, so its four bytes must be read
    // before extra can be found.
    int unused = 0;
    std::string extra;
    void Wire(auto& io) {
        io.I32(unused);
        io.Text16(extra);
    }
};

struct Roles {
    static constexpr int path[] = {224, 3};
    std::vector<int> roles;
    std::string extra;
    void Wire(auto& io) {
        // The count must come before the loop: on reading it gives the vector the size that the
        // loop then fills. One byte limits a list to 255 roles.
        io.Count8(roles);
        for (int& role : roles) io.I32(role);
        io.Text16(extra);
    }
};

struct Role {
    static constexpr int path[] = {224, 4};
    int role = 0;
    std::string info;
    void Wire(auto& io) {
        io.I32(role);
        io.Text16(info);
    }
};

struct LoginSucceeded {
    static constexpr int path[] = {224, 5};
    int value = 0;
    void Wire(auto& io) { io.I32(value); }
};

struct SwitchServer {
    static constexpr int path[] = {224, 6};
    int index = 0;
    std::string key, ip;
    int port = 0, server = 0;
    void Wire(auto& io) {
        io.I32(index);
        io.Text(key, 20);
        io.Text8(ip);
        io.I32(port);
        io.I32(server);
    }
};

struct LoginError {
    static constexpr int path[] = {224, 7};
    int code = 0;
    // Two bytes, since codes such as 5088 don't fit into one.
    void Wire(auto& io) { io.U16(code); }
};

struct ComputerLoginKey {
    static constexpr int path[] = {224, 8, 1};
    int a = 0, b = 0;
    std::string text;
    void Wire(auto& io) {
        io.I32(a);
        io.I32(b);
        io.Text8(text);
    }
};

struct MobileAccount {
    static constexpr int path[] = {224, 8, 3};
    // Declared in another order than they travel: on the wire the unused text comes before the two
    // numbers. A message filled by position, as in MobileAccount{1, {2, 3}, "skipped", "cat",
    // "key"}, follows the declaration.
    int kind = 0, unusedNumbers[2] = {};
    std::string unusedText, account, ticket;
    void Wire(auto& io) {
        io.U8(kind);
        io.Text8(unusedText);
        for (int& number : unusedNumbers) io.I32(number);
        io.Text8(account);
        io.Text8(ticket);
    }
};

struct MobilePlatform {
    static constexpr int path[] = {224, 9, 1};
    int value = 0;
    void Wire(auto& io) { io.I32(value); }
};

struct MoveResult {
    static constexpr int path[] = {224, 9, 2};
    int role = 0, result = 0;
    void Wire(auto& io) {
        io.I32(role);
        io.U8(result);
    }
};

struct RolePlatform {
    static constexpr int path[] = {224, 9, 3};
    int platform = 0, account = 0;
    void Wire(auto& io) {
        io.U8(platform);
        io.I32(account);
    }
};

struct PlatformRule {
    static constexpr int path[] = {224, 9, 4};
    int rule = 0;
    void Wire(auto& io) { io.U8(rule); }
};

struct QuickKey {
    static constexpr int path[] = {72, 1};
    int key = 0, kind = 0;
    void Wire(auto& io) {
        io.I32(key);
        io.U8(kind);
    }
};

// From here on the client holds no quick key, so it sends no QuickLogin until a new QuickKey
// comes.
struct LoggedOut {
    static constexpr int path[] = {72, 2};
    int kind = 0;
    void Wire(auto& io) { io.U8(kind); }
};

struct QuickLoginFailed {
    static constexpr int path[] = {72, 3};
    void Wire(auto&) {}
};

struct QuickLoginNeedless {
    static constexpr int path[] = {72, 4};
    void Wire(auto&) {}
};

}  // namespace GS2C

}  // namespace BKPublic::XB
