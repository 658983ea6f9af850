/*
 * Drives one client connection through repeated calls of Process, from the nonblocking connect to
 * its loss. Outgoing packets are framed onto unsent_, which Send drains as far as the socket takes
 * them; Receive fills arrived_, from which NextPacket hands out packets and handles the library's
 * own. Received bytes reset silence_, and too much silence ends the connection. A lost connection
 * keeps its buffer, so the last packets can still be read.
 */
#include "native/network/client.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <utility>

#include "engine/base/rest.h"
#include "native/network/library_message.h"

using std::chrono::seconds;
using std::chrono::steady_clock;

namespace PNet {

// Clients copy the ping interval and the delay flag when they are made, but look the disconnect
// timeout up on use, so a change of that one reaches running clients too.
Library library;

Library::Library() {
    auto set = [this](TConfigType setting, std::uint32_t value) {
        settings[static_cast<std::size_t>(setting)] = value;
    };
    set(TConfigType::TIMEOUT_SES_HELLO, 10);
    set(TConfigType::TIMEOUT_SES_DISCONNECT, 60);
    set(TConfigType::INTERVAL_SES_PING, 15);
    set(TConfigType::TIMEOUT_SES_PING, 10);
    set(TConfigType::FLAG_TCP_NODELAY, 1);
}

int Library::Fail(std::string text) {
    error = std::move(text);
    if (log) log("pnet", error.c_str());
    if (print) print(error.c_str());
    return -1;
}

}  // namespace PNet

namespace {

using PNet::library;

// Bounds one Receive, so that a server that sends without pause can't hold up the caller.
constexpr auto readingTime = std::chrono::milliseconds(4);

// Wraps after 2^32 ms, about 49 days, so only the difference of two results means something.
std::uint32_t Milliseconds(PNet::Instant time) {
    return static_cast<std::uint32_t>(
        std::chrono::duration_cast<std::chrono::milliseconds>(time.time_since_epoch()).count());
}

}  // namespace

PNetClient::PNetClient()
    : pingInterval(library[TConfigType::INTERVAL_SES_PING]),
      noDelay_(library[TConfigType::FLAG_TCP_NODELAY] != 0),
      arrived_(static_cast<std::size_t>(library.largestPacket)) {}

PNetClient::~PNetClient() {
    if (socket_ >= 0) close(socket_);
}

void PNetClient::SetGoal(std::string address, std::uint16_t port) {
    relayGreeting_.clear();
    PNet::AppendFrame(relayGreeting_, PNet::LibraryPacket(PNet::RelayGoal{port, std::move(address)}));
}

int PNetClient::Connect(const std::string& host, std::uint16_t port) {
    // phase_ never returns to NotYetConnected, so a client that failed or was lost has to be
    // replaced by a new one.
    if (dialer_ || phase_ != NotYetConnected) return library.Fail("a connection connects only once");
    dialer_ = std::make_unique<PNet::Dialer>(host, port, seconds(library[TConfigType::TIMEOUT_SES_HELLO]),
                                             steady_clock::now());
    // Queue refuses packets until dialer_ exists, so the greeting stays first in line whatever is
    // queued during the connect.
    unsent_ = relayGreeting_;
    return 0;
}

int PNetClient::SetNoDelay(bool noDelay) {
    noDelay_ = noDelay;
    int flag = noDelay;
    if (socket_ < 0) return 0;
    return setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &flag, sizeof flag);
}

void PNetClient::Process() {
    if (dialer_) FinishConnect();
    if (phase_ != Connected) return;
    const auto now = Engine::Uptime(), passed = now - std::exchange(processed_, now);
    // One gap counts for at most longestFrame, so a pause of the app itself isn't taken for
    // silence of the server.
    silence_ += std::min<std::chrono::nanoseconds>(passed, Engine::longestFrame);
    // Routers forget a connection without pings, and tell nobody.
    const bool isDoubtful = pingInterval > 0 && passed > 2 * seconds(pingInterval);
    if (isDoubtful) nextPing_ = now;
    Ping();
    Send();
    Receive();
    // This has to follow Receive, which zeroes silence_ even for bytes that lay in the socket
    // during the gap. With the default settings silence_ becomes at least 60 - 10 = 50 s, which
    // leaves the server about 10 s to send something.
    if (isDoubtful)  // Whatever had come before.
        silence_ = std::max<std::chrono::nanoseconds>(silence_,
                                                      seconds(library[TConfigType::TIMEOUT_SES_DISCONNECT]) -
                                                          seconds(library[TConfigType::TIMEOUT_SES_PING]));
}

// What arrived before the end is still read; only then the loss shows.
int PNetClient::State() { return phase_ == Lost && arrived_.HasPacket() ? Connected : phase_; }

void PNetClient::FinishConnect() {
    auto outcome = dialer_->Poll(steady_clock::now());
    if (outcome == PNet::Dialer::Outcome::Waiting) return;
    if (outcome == PNet::Dialer::Outcome::Failed) {
        library.Fail("the server can't be reached");
        phase_ = ConnectFailed;
    } else {
        // The socket must be taken before the reset below, since a Dialer closes the one it still
        // holds.
        socket_ = dialer_->TakeSocket();
        SetNoDelay(noDelay_);
        // Time spent connecting doesn't count as a gap, and the first ping is due at once.
        processed_ = nextPing_ = Engine::Uptime();
        phase_ = Connected;
    }
    dialer_.reset();
}

void PNetClient::Lose(std::string reason) {
    library.Fail(std::move(reason));
    phase_ = Lost;
}

int PNetClient::Send() {
    std::size_t sent = 0;
    while (phase_ == Connected && sent < unsent_.size()) {
        ssize_t count = send(socket_, unsent_.data() + sent, unsent_.size() - sent, MSG_NOSIGNAL);
        if (count >= 0)
            sent += static_cast<std::size_t>(count);
        else if (errno == EAGAIN)
            break;
        else if (errno != EINTR)
            sent = unsent_.size();  // Receive finds the end, behind what the server said last.
    }
    unsent_.erase(0, sent);
    return phase_ == Connected ? 0 : -1;
}

int PNetClient::Receive() {
    const auto start = steady_clock::now();
    auto now = start;
    while (phase_ == Connected && now - start < readingTime) {
        std::span<char> room = arrived_.Room();
        ssize_t count = recv(socket_, room.data(), room.size(), 0);
        int error = errno;
        now = steady_clock::now();
        if (count > 0) {
            arrived_.Filled(static_cast<std::size_t>(count));
            silence_ = {};
        } else if (count == 0) {
            Lose("the server closed the connection");
        } else if (error == EAGAIN) {
            // Judged only when nothing is left to read, so bytes that already wait reset silence_
            // first.
            if (silence_ > seconds(library[TConfigType::TIMEOUT_SES_DISCONNECT]))
                Lose("the server fell silent");
            break;
        } else if (error != EINTR) {
            Lose(std::string("receiving failed: ") + std::strerror(error));
        }
    }
    return phase_ == Connected ? 0 : -1;
}

void PNetClient::Ping() {
    const auto now = Engine::Uptime();
    if (pingInterval == 0 || now < nextPing_) return;
    nextPing_ = now + seconds(pingInterval);
    Queue(PNet::LibraryPacket(PNet::Ping{Milliseconds(steady_clock::now())}));
}

int PNetClient::Queue(std::string_view bytes) {
    if (!dialer_ && phase_ != Connected) return library.Fail("there is no connection to send on");
    if (bytes.size() > static_cast<std::size_t>(library.largestPacket))
        return library.Fail("the packet is too large");
    // Each scrambled frame advances session_, so the other side must read the frames in the order
    // they are appended here. Frames queued before SetSeed stay plain.
    PNet::AppendFrame(unsent_, bytes, session_ ? &*session_ : nullptr);
    return phase_ == Connected ? Send() : 0;
}

int PNetClient::QueueNaked(std::string_view bytes) {
    if (!dialer_ && phase_ != Connected) return library.Fail("there is no connection to send on");
    unsent_ += bytes;
    return phase_ == Connected ? Send() : 0;
}

int PNetClient::NextPacket() {
    while (auto next = arrived_.Next()) {
        // Both packet and incoming look into the buffer of arrived_, so the caller must be done
        // with them before the next Receive, which may move the bytes.
        packet = *next;
        incoming = PNet::PacketReader(packet);
        if (auto command = static_cast<int>(incoming.UnpackInt(2))) return command;
        TakeLibraryMessage();
    }
    packet = {};
    incoming = {};
    // Reached only when the whole packets before the damage have been handed out.
    if (arrived_.Damaged() && phase_ == Connected) Lose("the server sent a damaged frame");
    return 0;
}

void PNetClient::TakeLibraryMessage() {
    auto kind = incoming.UnpackInt(1);
    if (kind == PNet::Ping::kind) {
        Queue(PNet::LibraryPacket(PNet::Pong{PNet::Read<PNet::Ping>(incoming).stamp}));
    } else if (kind == PNet::Pong::kind) {
        // The unsigned subtraction survives a wrap of the clock: a stamp of 4294967290 answered at
        // 10 gives 16 ms.
        roundTrips.push_back(static_cast<std::int32_t>(Milliseconds(steady_clock::now()) -
                                                       PNet::Read<PNet::Pong>(incoming).stamp));
        if (roundTrips.size() > 10) roundTrips.pop_front();
    }
}
