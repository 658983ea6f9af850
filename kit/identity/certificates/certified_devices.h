#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace BKPublic::Cert {

// A phone with a certificate, as the server lists it.
struct CertifiedDevice {
    std::string id;  // Of the certificate; of several ones joined by ",".
    std::string deviceId, imei, androidId, mac;
    std::string desc, marketName;   // The player may change the first one.
    std::string createTime;         // As players read it,
    std::int64_t createTimeTS = 0;  // and in milliseconds since 1970.
};

std::vector<CertifiedDevice> ReadDevices(const std::string& sMCerInfo);

// This phone comes first, then the newest. A certificate for a phone that has a newer one is a duplicate,
// except for this phone: when an answer was lost, nobody can tell which of its certificates it holds.
struct DeviceList {
    std::vector<CertifiedDevice> devices;
    std::vector<std::string> duplicates;  // Their ids.
};
DeviceList Arrange(std::vector<CertifiedDevice> devices, const std::string& s_DeviceID);

// In as few texts as a message can take them.
std::vector<std::string> JoinIds(const std::vector<std::string>& ids);

}  // namespace BKPublic::Cert
