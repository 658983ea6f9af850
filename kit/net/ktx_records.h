#pragma once

#include <string>
#include <vector>

#include "engine/base/json.h"
#include "engine/device/application.h"

// What the gateway library is asked and what it answers.
namespace BKPublic::KTX {

// A wish for a token. Where nothing else is told, the gateway knows what the members mean.
struct KtxParam {
    int proid = 0, bsid = 0, port = 0;
    std::string cid, client_use;
    std::string conf = (Engine::Application::PersistentFolder() / "PubData/ktx/ktx.ini").string();
    Engine::Json conf_data = Engine::Json::Object{}, keep_params = Engine::Json::Object{},
                 c2s_through = Engine::Json::Object{};
    int platform = 1, use_https = 1, is_raw_proxy = 0, mhttp = 0;
    std::string mclient = "1";
    int timeout = 5000;  // In milliseconds.

    void Fields(auto& io) {
        io("proid", proid);
        io("bsid", bsid);
        io("port", port);
        io("cid", cid);
        io("client_use", client_use);
        io("conf", conf);
        io("conf_data", conf_data);
        io("keep_params", keep_params);
        io("c2s_through", c2s_through);
        io("platform", platform);
        io("use_https", use_https);
        io("is_raw_proxy", is_raw_proxy);
        io("mhttp", mhttp);
        io("mclient", mclient);
        io("timeout", timeout);
    }
};

// A wish for a speed test of the lines.
struct KtxDelayParam {
    int proid = 0, bsid = 0, port = 0, master_proid = 0;
    Engine::Json keep_params = Engine::Json::Object{};
    std::string cid, client_use;
    int platform = 1, net = 1, echo_ping_list = 1;
    std::string mclient = "1";

    void Fields(auto& io) {
        io("proid", proid);
        io("bsid", bsid);
        io("port", port);
        io("master_proid", master_proid);
        io("keep_params", keep_params);
        io("cid", cid);
        io("client_use", client_use);
        io("platform", platform);
        io("net", net);
        io("echo_ping_list", echo_ping_list);
        io("mclient", mclient);
    }
};

struct KtxGetDelayParam {
    int proid = 0, bsid = 0, port = 0;
    std::string mclient = "1";

    void Fields(auto& io) {
        io("proid", proid);
        io("bsid", bsid);
        io("port", port);
        io("mclient", mclient);
    }
};

// How a connection went.
struct KtxResultServerInfo {
    Engine::Json info;
    void Fields(auto& io) { io("info", info); }
};
struct KtxResultInfo {
    int error_type = 0, proid = 0, bsid = 0, port = 0;
    std::string cid;
    int uid = 0;
    std::string token;
    std::vector<KtxResultServerInfo> server;
    int platform = 0;

    void Fields(auto& io) {
        io("error_type", error_type);
        io("proid", proid);
        io("bsid", bsid);
        io("port", port);
        io("cid", cid);
        io("uid", uid);
        io("token", token);
        io("server", server);
        io("platform", platform);
    }
};

// The gateway's answer to a wish for a token. A line is described by its address, TCP port, UDP port and
// real-server flag, all as texts.
struct KtxSForJson {
    std::vector<std::string> normal;
    void Fields(auto& io) { io("normal", normal); }
};
struct KtxServerForJson {
    std::vector<KtxSForJson> s;
    void Fields(auto& io) { io("s", s); }
};
struct TokenInfoForJson {
    int bsid = 0, port = 0, proid = 0;
    std::vector<KtxServerForJson> servers;
    std::string token;

    void Fields(auto& io) {
        io("bsid", bsid);
        io("port", port);
        io("servers", servers);
        io("token", token);
        io("proid", proid);
    }
};

// The fastest line of a speed test: "address,TCP port,UDP port", then its delay.
struct KtxDelayInfoForJson {
    int bsid = 0, port = 0, proid = 0, s_type = 0;
    std::vector<std::string> s;

    void Fields(auto& io) {
        io("bsid", bsid);
        io("port", port);
        io("s", s);
        io("s_type", s_type);
        io("proid", proid);
    }
};

// What the game gets: a relay line,
struct KtxServerInfo {
    std::string Ip;
    int Port = 0, UdpPort = 0, IsReal = 0;
    float Delay = 0;

    void Fields(auto& io) {
        io("Ip", Ip);
        io("Port", Port);
        io("UdpPort", UdpPort);
        io("IsReal", IsReal);
        io("Delay", Delay);
    }
};

// the outcome of a wish for a token,
struct KtxInfo {
    bool Success = false;
    std::string Token;
    int BsID = 0, Port = 0;
    std::vector<KtxServerInfo> ServerInfo;
};

// the fastest line of a speed test,
struct KtxDelayInfo {
    std::string Ip;
    int Port = 0;
    float Delay = 0;
    int UdpPort = 0, IsReal = 0;

    void Fields(auto& io) {
        io("Ip", Ip);
        io("Port", Port);
        io("Delay", Delay);
        io("UdpPort", UdpPort);
        io("IsReal", IsReal);
    }
};

// and a line that is better than the one in use.
struct KtxSwitchChannelInfo {
    std::string Ip;
    int UdpPort = 0, TcpPort = 0, MinAvgDelay = 0, MyAvgDelay = 0;
};

}  // namespace BKPublic::KTX
