#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "game/net/network_mgr.h"
#include "kit/net/net_login.h"
#include "kit/net/public_message.h"
#include "kit/net/xb_public_protocol.h"
#include "tools/game_server/game_server.h"

// A running game beside a local game server. It hands public messages on, as the scripts do.
class OnlineGame {
public:
    OnlineGame() : network(Engine::SceneObject::Create("Network").Add<DAvevorizi::NetworkMgr>()) {
        network->onServerCallback = [this](int cmd) {
            commands.push_back(cmd);
            if (cmd == BKPublic::XB::publicCommand)
                XBPublicProtocol::Instance()->GS2CPublic(network->GetNetClient());
        };
        network->onDisconnectCallback = [this] { ++disconnects; };
        network->onConnectFailCallback = [this] { ++failedConnects; };
    }
    ~OnlineGame() {
        using BKPublic::XB::Login::NetLogin;
        auto forget = [](auto&... callbacks) { ((callbacks = nullptr), ...); };
        forget(NetLogin::OnConnectedGameServerHandler, NetLogin::OnGetBriefListCallback,
               NetLogin::OnBriefInfoCallback, NetLogin::OnLoginSucceedCallback, NetLogin::OnLoginSkipCallback,
               NetLogin::OnLoginFailCallback, NetLogin::OnPCLoginSendKey, NetLogin::OnGetMobileAccountCB,
               NetLogin::OnChaosLoginMobilePlatform, NetLogin::OnGetChaosTransPlatformResult,
               NetLogin::OnGetRolePlatform, NetLogin::OnGetMultiPlatformRule,
               NetLogin::OnQuickLoginSucceedCallback, NetLogin::OnQuickLoginLogOutCallback,
               NetLogin::OnQuickLoginFailCallback, NetLogin::OnWithoutQuickLoginCallback);
    }

    // On a fresh connection.
    void Connect() {
        network->Init();
        network->GetNetClient()->Connect("127.0.0.1", server.Port());
    }

    // To a server that says only what the test has it say.
    void ConnectToSilentServer() {
        server.Obey("answers never");
        using BKPublic::XB::Login::NetLogin;
        bool greeted = false;
        NetLogin::CreateInstance();
        NetLogin::OnPCLoginSendKey = [&](int, int, const std::string&) { greeted = true; };  // It comes last.
        Connect();
        EXPECT_TRUE(StepUntil([&] { return greeted; }));
        NetLogin::OnPCLoginSendKey = nullptr;
    }
    // The server says it, and the game has heard it.
    void Hear(const auto& message) {
        std::size_t before = commands.size();
        server.Send(message);
        EXPECT_TRUE(StepUntil([&] { return commands.size() > before; }));
    }
    // The server got exactly this.
    bool Sent(const auto& message) {
        const std::string wanted = Tools::GameServer::Packet(message).substr(2);
        return StepUntil([&] { return std::ranges::count(server.Received(), wanted) > 0; });
    }

    // Runs frames until it holds, for some seconds at most.
    bool StepUntil(auto holds) {
        for (auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
             std::chrono::steady_clock::now() < end;) {
            if (holds()) return true;
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return false;
    }

    Engine::World world;
    Tools::GameServer server;
    Engine::Ref<DAvevorizi::NetworkMgr> network;
    std::vector<int> commands;
    int disconnects = 0, failedConnects = 0;
};
