#pragma once

#include <string>
#include <string_view>

namespace BKPublic {

enum class IPVersion { IPv4, IPv6 };

// The device's own address in its networks.
class IPHelper {
public:
    // All zeros when there is none, and while private questions are off.
    static std::string GetIPv4Address();
    static std::string GetIPv6Address();

    // The last one that the device names, loopback left out for IPv4; empty when there is none.
    static std::string GetIPAddress(IPVersion ipVersion);

    static bool InBlackList(std::string_view networkInterfaceName);
};

}  // namespace BKPublic
