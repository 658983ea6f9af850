/*
 * Tells what the game may learn of the phone: its facts, its id, its network interfaces and its
 * memory. Settings come first; where id or interfaces are not set, the id is made once and kept in
 * a file, and the interfaces are those of this machine with invented hardware addresses. These
 * addresses derive from the id, so they stay the same as long as it does.
 */
#include "engine/device/device_facts.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <malloc.h>
#include <net/if.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <memory>

#include "engine/base/crypto.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/device/application.h"

namespace Engine {
namespace {

const SettingsGroup<DeviceFacts> facts("device", Gaps::Allowed);

struct Identity {
    std::optional<std::string> id;
    std::optional<std::vector<NetworkInterface>> interfaces;

    void Fields(auto& io) {
        io("id", id);
        io("interfaces", interfaces);
    }
};
const SettingsGroup<Identity> identity("device");

std::string AddressText(int family, const void* address) {
    // Sized for the longer IPv6 text, so both families fit.
    char text[INET6_ADDRSTRLEN];
    return inet_ntop(family, address, text, sizeof text);
}

// Two phones on one machine have different ones. The second digit marks an address that no maker gave.
std::string HardwareAddress(const std::string& interface) {
    // Twelve hex digits make the six bytes of a hardware address, written without colons.
    std::string address = ToUpper(Md5::HexOf(DeviceId() + interface).substr(0, 12));
    address[1] = '2';
    return address;
}

void Take(const ifaddrs& entry, NetworkInterface& to) {
    const sockaddr* address = entry.ifa_addr;
    if (address->sa_family == AF_INET) {
        to.addresses4.push_back(
            AddressText(AF_INET, &reinterpret_cast<const sockaddr_in*>(address)->sin_addr));
    } else if (address->sa_family == AF_INET6) {
        to.addresses6.push_back(
            AddressText(AF_INET6, &reinterpret_cast<const sockaddr_in6*>(address)->sin6_addr));
    } else if (address->sa_family == AF_PACKET && !(entry.ifa_flags & IFF_LOOPBACK)) {
        to.hardwareAddress = HardwareAddress(to.name);
    }
}

std::vector<NetworkInterface> OwnInterfaces() {
    std::vector<NetworkInterface> interfaces;
    ifaddrs* list = nullptr;
    if (getifaddrs(&list) != 0) return interfaces;
    std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> guard(list, freeifaddrs);
    for (const ifaddrs* entry = list; entry; entry = entry->ifa_next) {
        // An interface may have no address, and Take reads the family without checking.
        if (!entry->ifa_addr) continue;
        // The system lists an entry for each address, so the same name comes up several times and
        // its entries are gathered in one place.
        auto found = std::ranges::find(interfaces, entry->ifa_name, &NetworkInterface::name);
        // Inserting may move the elements, so the iterator is taken from the result.
        if (found == interfaces.end()) found = interfaces.insert(found, {.name = entry->ifa_name});
        Take(*entry, *found);
    }
    return interfaces;
}

}  // namespace

DeviceFacts DeviceFacts::Read() { return *facts; }

std::string DeviceId() {
    if (identity->id) return *identity->id;
    // Lies beside the app's own folder, not in it: apps with different identifiers on one storage
    // share the id.
    Path file = Application::StorageFolder() / "device.id";
    if (auto id = ReadFile(file)) return *id;
    // Eight bytes give 16 hex digits. They are written before they are returned, so the next call
    // reads the same id.
    std::string id = ToHex(RandomBytes(8));
    ReplaceFile(file, id);
    return id;
}

std::vector<NetworkInterface> NetworkInterfaces() {
    // Comes before the settings: without a network only the loopback is left, even if interfaces
    // are listed there.
    if (Application::Network() == Reachability::None)
        return {{.name = "lo", .addresses4 = {"127.0.0.1"}, .addresses6 = {"::1"}}};
    return identity->interfaces ? *identity->interfaces : OwnInterfaces();
}

std::uint64_t MemoryInUse() {
    // The first two numbers in statm are the whole size and the resident part, both in pages: 1000
    // pages of 4096 bytes give 4,096,000. If the file can't be read, the result is 0.
    std::uint64_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * static_cast<std::uint64_t>(sysconf(_SC_PAGESIZE));
}

// What malloc holds in free blocks, not what the machine has left.
std::uint64_t UnusedMemory() { return mallinfo2().fordblks; }

}  // namespace Engine
