#include "kit/foundation/web/ip_helper.h"

#include "engine/device/device_facts.h"
#include "kit/foundation/pub_core.h"

namespace BKPublic {
namespace {

std::string AddressOr(const char* none, IPVersion version) {
    if (!PubCore::Instance()->canGetPrivateInformation) return none;
    std::string address = IPHelper::GetIPAddress(version);
    return address.empty() ? none : address;
}

}  // namespace

std::string IPHelper::GetIPv4Address() { return AddressOr("0.0.0.0", IPVersion::IPv4); }
std::string IPHelper::GetIPv6Address() { return AddressOr("0:0:0:0:0:0:0:0", IPVersion::IPv6); }

std::string IPHelper::GetIPAddress(IPVersion ipVersion) {
    std::string last;
    for (const auto& network : Engine::NetworkInterfaces())
        for (const auto& address : ipVersion == IPVersion::IPv4 ? network.addresses4 : network.addresses6)
            if (address != "127.0.0.1") last = address;
    return last;
}

bool IPHelper::InBlackList(std::string_view networkInterfaceName) {
    return networkInterfaceName.find("VMware Network Adapter") != std::string_view::npos;
}

}  // namespace BKPublic
