/*
 * Answers what the kit asks about the player, the server and the device, from public fields or
 * from constants. Constructing one registers it with PubInterfaceMgr, and a test that then assigns
 * a field changes the next answer. Two calls leave something to read afterwards: ShowPrompt
 * appends to prompts, and ChangeGSID overwrites gsid.
 */
#pragma once

#include "kit/foundation/pub_interface.h"

// A game for the kit's modules to ask. A test changes the answers that it cares for.
struct FakeGame : BKPublic::IPubInterface {
    // Handed out by value, so an answer the kit already holds stays as it was when a test assigns
    // a new one.
    std::string gate = "r41", role = "Mimi", account = "mimi@cat", server = "First",
                language = "SimplifiedChinese", appVersion = "1.2.3", deviceId = "device 1";
    // The ids differ from one another, so an answer from the wrong field shows. serverTime stands
    // still until a test assigns a later value.
    int roleId = 7, accountId = 70, gsid = 3, serverTime = 1'700'000'000;
    // By default the player is logged in and online, and every other flag is off.
    bool inner = false, middle = false, varrow = false, outTest = false, overseas = false, loggedIn = true,
         offline = false;
    // In the order of their coming, repeats included.
    std::vector<std::string> prompts;

    FakeGame() { BKPublic::PubInterfaceMgr::Instance()->SetPubInterface(this); }

    std::string GetGameGate() override { return gate; }
    std::string GetRoleName() override { return role; }
    int GetRoleID() override { return roleId; }
    int GetAccountID() override { return accountId; }
    std::string GetGameID() override { return "41"; }
    std::string GetKServerID() override { return "k1"; }
    bool IsInnerNet() override { return inner; }
    bool IsMiddleNet() override { return middle; }
    bool IsOutTest() override { return outTest; }
    bool IsOverseas() override { return overseas; }
    bool IsVarrowGame() override { return varrow; }
    std::string GetLanguage() override { return language; }
    void ShowPrompt(const std::string& msg) override { prompts.push_back(msg); }
    std::string GetServerName() override { return server; }
    // Fixed text that doesn't follow gate when a test changes it.
    std::string GetUploadName() override { return "r41 upload"; }
    int GetPlatForm() override { return 2; }
    std::string GetAppVersion() override { return appVersion; }
    std::string GetScriptVersion() override { return "45"; }
    std::string GetPatchVersion() override { return "6"; }
    std::string GetClientName() override { return "client"; }
    std::string GetCCID() override { return "cc"; }
    int GetGSID() override { return gsid; }
    std::string GetKTXToken() override { return "token"; }
    std::string GetUID() override { return "uid"; }
    // The key serves as its own translation, so tests can expect keys where texts would appear.
    std::string GetLan(const std::string& key) override { return key; }
    void ChangeGSID(int newGsid) override { gsid = newGsid; }
    std::string GetDeviceAccount() override { return account; }
    bool IsLoginSuccess() override { return loggedIn; }
    std::string GetDeviceUniqueID() override { return deviceId; }
    int GetServerTime() override { return serverTime; }
    bool IsOffline() override { return offline; }
    Engine::Ref<Engine::Sprite> LoadSprite(const std::string&) override { return nullptr; }
    Engine::Ref<Engine::Asset> ResourceLoad(const std::string&, const std::string&) override {
        return nullptr;
    }
};
