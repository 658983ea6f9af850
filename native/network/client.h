#pragma once

#include <array>
#include <deque>
#include <memory>
#include <optional>
#include <string>

#include "native/network/dialer.h"
#include "native/network/frame.h"
#include "native/network/packet.h"
#include "native/network/pnet.h"

namespace PNet {

// What holds for every connection.
struct Library {
    std::array<std::uint32_t, static_cast<std::size_t>(TConfigType::CONFIG_ALL_CNT)> settings{};
    int largestPacket = 64 * 1024;
    std::string error;
    FnLog log = nullptr;
    FnLogPrint print = nullptr;

    Library();
    std::uint32_t operator[](TConfigType setting) const {
        return settings[static_cast<std::size_t>(setting)];
    }
    int Fail(std::string text);  // Keeps and tells the text; always -1.
};
extern Library library;

}  // namespace PNet

// One connection, behind the handle of pnet.h.
struct PNetClient {
public:
    PNetClient();
    ~PNetClient();

    void SetGoal(std::string address, std::uint16_t port);
    int Connect(const std::string& host, std::uint16_t port);
    int SetNoDelay(bool noDelay);
    void SetSeed(std::uint32_t seed) { session_.emplace(seed); }

    void Process();
    int State();
    int Send();
    int Receive();

    int Queue(std::string_view packet);
    int QueueNaked(std::string_view bytes);
    int NextPacket();

    std::uint32_t pingInterval;
    std::deque<std::int32_t> roundTrips;         // The last ten, in milliseconds.
    std::optional<PNet::PacketWriter> outgoing;  // The packet being built.
    PNet::PacketReader incoming;                 // What is left of the packet being read.
    std::string_view packet;                     // All of it, with its command.
    std::string givenPacket;                     // One that the caller gave to be read.

private:
    enum Phase { NotYetConnected = 0, Connected = 1, ConnectFailed = -1, Lost = -2 };

    void FinishConnect();
    void Lose(std::string reason);
    void Ping();
    void TakeLibraryMessage();

    Phase phase_ = NotYetConnected;
    std::unique_ptr<PNet::Dialer> dialer_;  // While it connects.
    int socket_ = -1;
    bool noDelay_;
    std::string relayGreeting_, unsent_;
    std::optional<BKPublic::PseudoRandom> session_;
    PNet::FrameReader arrived_;
    std::chrono::nanoseconds processed_{0}, nextPing_{0}, silence_{0};  // The first two by Engine::Uptime.
};
