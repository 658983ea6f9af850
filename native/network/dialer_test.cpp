/*
 * Checks that Dialer settles on the first address that answers, in good time and without leaving
 * sockets open. A getaddrinfo of its own leads one host name to several loopback ports, whose
 * Doors accept, refuse or ignore a connection. The time given to Poll is made up, so waits of many
 * seconds pass quickly.
 */
#include "native/network/dialer.h"

#include <dlfcn.h>
#include <gmock/gmock.h>
#include <netdb.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <deque>
#include <filesystem>
#include <optional>
#include <thread>

using namespace PNet;
using namespace std::chrono_literals;

namespace {

std::vector<std::uint16_t> ports;  // Where the host's addresses lead, in their order.
std::atomic<bool> isLookedUp;

// What stands at an address.
class Door {
public:
    enum Kind { Open, Closed, Dead };

    explicit Door(Kind kind) : listener_(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        // On Linux a backlog of 0 still holds one finished connection: the Dialer's at an Open
        // door, that of waiting_ at a Dead one. A Closed door keeps its port bound but refuses.
        if (kind != Closed) listen(listener_, 0);
        if (kind != Dead) return;
        waiting_ = socket(AF_INET, SOCK_STREAM, 0);  // Nobody lets it in, and who comes later gets no answer.
        connect(waiting_, reinterpret_cast<sockaddr*>(&address), size);
    }
    Door(const Door&) = delete;
    ~Door() {
        close(listener_);
        if (waiting_ >= 0) close(waiting_);
    }

    std::uint16_t port = 0;

private:
    int listener_, waiting_ = -1;
};

// The iterator's own descriptor is counted too, which cancels out when two counts are compared.
std::ptrdiff_t OpenFiles() { return std::distance(std::filesystem::directory_iterator("/proc/self/fd"), {}); }

std::uint16_t PortOf(int connected) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    getpeername(connected, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
}

}  // namespace

// The program's own definition is found before that of the C library, so Dialer calls this one,
// and RTLD_NEXT leads to the real one.
extern "C" int getaddrinfo(const char* host, const char* port, const addrinfo* wanted, addrinfo** found) {
    static auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (std::string_view(host) != "many.example") return system(host, port, wanted, found);
    // Sends the Dialer down the path with the lookup thread.
    if (wanted->ai_flags & AI_NUMERICHOST) return EAI_NONAME;
    for (std::uint16_t each : ports) {
        system("127.0.0.1", std::to_string(each).c_str(), wanted, found);
        // The next result is hung onto the end of this one, which makes a single list in the order
        // of ports.
        found = &(*found)->ai_next;
    }
    isLookedUp = true;
    return 0;
}

// Whatever became of the others, none leaves a socket behind.
TEST(Dialer, SoonTakesTheFirstOfManyAddressesThatAnswers) {
    using enum Door::Kind;
    struct Case {
        std::vector<Door::Kind> doors;
        std::optional<std::size_t> taken;
    };
    for (const auto& [doors, taken] :
         {Case{{Open, Open}, 0}, Case{{Closed, Open}, 1}, Case{{Dead, Open}, 1},
          Case{{Dead, Dead, Closed, Open}, 3}, Case{{Dead, Dead}, {}}, Case{{Closed, Closed}, {}}}) {
        SCOPED_TRACE(testing::PrintToString(doors));
        // A Door can't be copied or moved, and a deque grows without moving its elements.
        std::deque<Door> all;
        ports.clear();
        for (Door::Kind kind : doors) ports.push_back(all.emplace_back(kind).port);
        isLookedUp = false;
        const auto openBefore = OpenFiles();
        Instant now;
        {
            Dialer dialer("many.example", 9000, 10s, now);
            auto outcome = Dialer::Outcome::Waiting;
            while (outcome == Dialer::Outcome::Waiting && now < Instant(20s)) {
                std::this_thread::sleep_for(1ms);
                // Made-up time stands still until the lookup is done, so a slow thread doesn't use
                // it up.
                if (isLookedUp) now += 20ms;
                outcome = dialer.Poll(now);
            }
            ASSERT_EQ(outcome, taken ? Dialer::Outcome::Connected : Dialer::Outcome::Failed);
            if (taken) {
                // In the longest case the open door is tried after three head starts, at about 1.5
                // s; waiting out a dead door would take 10 s.
                EXPECT_LT(now, Instant(5s));
                const int connected = dialer.TakeSocket();
                EXPECT_EQ(PortOf(connected), ports[*taken]);
                close(connected);
            }
        }
        EXPECT_EQ(OpenFiles(), openBefore);
    }
}
