/*
 * Measures how fast the native client and the game's connection take in 100,000 small messages,
 * against 1,000 blocking round trips over the same loopback. Two local servers run on threads of
 * their own: one sends the whole burst to each client, the other returns what it gets. Every run
 * opens a new connection, and the receiving runs add up the numbers they read and compare the sum
 * with the expected one.
 */
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "benchmarks/ratio.h"
#include "engine/scene/world.h"
#include "kit/net/net_client.h"
#include "native/network/frame.h"
#include "native/network/pnet.h"

namespace {

constexpr int burst = 100'000, echoes = 1'000;

// Listens on a free port and serves one connection after the other with `serve`.
template <class Serve>
class Server {
public:
    explicit Server(Serve serve) : listener_(socket(AF_INET, SOCK_STREAM, 0)) {
        // The port stays 0, so the system picks a free one. getsockname then reads it back, and it
        // is stored before the thread starts.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener_, 1);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        thread_ = std::thread([this, serve] {
            // Clients are served strictly one by one, and each is closed when its serve call
            // returns. The loop ends when accept fails.
            for (int client; (client = accept(listener_, nullptr, nullptr)) >= 0; close(client))
                serve(client);
        });
    }
    ~Server() {
        // On Linux this wakes the thread blocked in accept. The socket is closed only after the
        // join, so its number can't be reused while the thread still holds it.
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
    }

    std::uint16_t port = 0;

private:
    int listener_;
    std::thread thread_;
};

// One message adds 95 + 1 + 1,076,895,760, which makes 107,689,585,600,000 for the burst. The L
// suffix keeps the sum in long, as int would overflow.
constexpr long wholeSum = burst * (0x5FL + 1 + 0x40302010);

// A small message: command, sub-protocol, sub-command and a number.
std::string Message() {
    std::string frame;
    // The length is given because the text holds a zero byte, where a plain string would end. The
    // last four bytes are 0x40302010 with the lowest byte first.
    PNet::AppendFrame(frame, std::string_view("\xD1\0\x5F\x01\x10\x20\x30\x40", 8));
    return frame;
}

void TakeIn(std::uint16_t port) {
    PNetClient* client = PNet_NewNetClient();
    PNet_ConnectTcp(client, "127.0.0.1", port);
    long sum = 0;
    for (int taken = 0; taken < burst;) {
        PNet_Process(client);
        // One Process call may bring in many messages or none, so all that are ready are drained
        // before the next call.
        for (; PNet_RecvPacket(client) > 0; ++taken)
            sum += PNet_UnpackInt(client, 1) + PNet_UnpackInt(client, 1) + PNet_UnpackInt(client, 4);
    }
    if (sum != wholeSum) std::puts("The messages arrived damaged.");
    PNet_DestroyNetClient(client);
}

// The same by the game's connection, frame by frame, with a handler that reads each message.
void Play(std::uint16_t port) {
    Engine::World world;
    auto& connection = Engine::SceneObject::Create("Connection").Add<BKPublic::BKNet::NetClient>();
    PNetObject& net = connection.netObj;
    int taken = 0;
    long sum = 0;
    connection.onCommand.Add([&](int) {
        ++taken;
        sum += net.UnpackInt(1) + net.UnpackInt(1) + net.UnpackInt(4);
    });
    net.ConnectTcp("127.0.0.1", port);
    while (taken < burst) world.Step(0.01f);
    if (sum != wholeSum) std::puts("The messages arrived damaged.");
}

void Echo(std::uint16_t port) {
    int client = socket(AF_INET, SOCK_STREAM, 0), on = 1;
    // Without this, small messages might be held back to be joined with later ones, and the echoes
    // would measure that delay.
    setsockopt(client, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    connect(client, reinterpret_cast<sockaddr*>(&address), sizeof address);
    std::string message = Message();
    for (int i = 0; i < echoes; ++i) {
        send(client, message.data(), message.size(), 0);
        // Waits for the whole message, since a stream may deliver it in pieces.
        recv(client, message.data(), message.size(), MSG_WAITALL);
    }
    close(client);
}

}  // namespace

int main() {
    // Declared before the servers, so it outlives the sender's thread, which reads it by
    // reference.
    std::string message = Message(), all;
    for (int i = 0; i < burst; ++i) all += message;
    Server sender([&](int client) {
        for (std::size_t at = 0; at < all.size();) {
            // A send may take only part of the data, so the loop goes on from where it stopped.
            // The flag turns a lost client into an error instead of a signal that ends the
            // process.
            ssize_t count = send(client, all.data() + at, all.size() - at, MSG_NOSIGNAL);
            if (count <= 0) return;
            at += static_cast<std::size_t>(count);
        }
        char rest[64];
        while (recv(client, rest, sizeof rest, 0) > 0);  // Until the client is done.
    });
    Server echo([&](int client) {
        char bytes[64];
        for (ssize_t count; (count = recv(client, bytes, sizeof bytes, 0)) > 0;)
            send(client, bytes, static_cast<std::size_t>(count), MSG_NOSIGNAL);
    });

    PNet_Init();
    auto askAndWait = [&] { Echo(echo.port); };
    Bench::Ratio(
        "taking in a burst of 100,000 messages", "1,000 blocking echoes", 1, [&] { TakeIn(sender.port); },
        askAndWait);
    Bench::Ratio(
        "the same through the game's connection", "1,000 blocking echoes", 1, [&] { Play(sender.port); },
        askAndWait);
}
