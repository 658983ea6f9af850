#include "kit/identity/certificates/certified_devices.h"

#include <algorithm>
#include <set>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/identity/certificates/phone_facts.h"

namespace BKPublic::Cert {

using Engine::Json;

// Ids and times come as numbers or as texts.
static std::string AsText(const Json& value) {
    return value.IsInteger() ? std::to_string(value.ToInteger()) : value.ToText();
}

std::vector<CertifiedDevice> ReadDevices(const std::string& sMCerInfo) {
    auto list = Json::Parse(sMCerInfo);
    if (!list) Engine::Log::Error("the server's list of certified phones can't be read: " + list.error());
    std::vector<CertifiedDevice> devices;
    for (const Json& device : list.value_or(nullptr).Items())
        devices.push_back(
            {.id = AsText(device["id"]),
             .deviceId = device["deviceId"].ToText(),
             .imei = device["imei"].ToText(),
             .androidId = device["androidId"].ToText(),
             .mac = RealMac(device["mac"].ToText()),
             .desc = device["desc"].ToText(),
             .marketName = device["marketName"].ToText(),
             .createTime = device["createTime"].ToText(),
             .createTimeTS = Engine::ParseNumber<std::int64_t>(AsText(device["createTimeTS"])).value_or(0)});
    return devices;
}

DeviceList Arrange(std::vector<CertifiedDevice> devices, const std::string& s_DeviceID) {
    auto first = devices.begin();
    if (auto own = std::ranges::find(devices, s_DeviceID, &CertifiedDevice::deviceId); own != devices.end())
        std::iter_swap(first, own);
    if (first != devices.end())
        std::ranges::stable_sort(first + 1, devices.end(), std::greater(), &CertifiedDevice::createTimeTS);

    DeviceList list;
    std::set<std::pair<int, std::string>> seen;  // By kind.
    for (const CertifiedDevice& device : devices) {
        int kind = 0;
        bool isDuplicate = false;
        for (const auto* identifier : {&device.deviceId, &device.imei, &device.androidId, &device.mac})
            if (++kind; !identifier->empty()) isDuplicate |= !seen.emplace(kind, *identifier).second;
        if (isDuplicate)
            list.duplicates.push_back(device.id);
        else
            list.devices.push_back(device);
    }
    return list;
}

std::vector<std::string> JoinIds(const std::vector<std::string>& ids) {
    constexpr std::size_t longest = 255;
    std::vector<std::string> texts;
    for (const std::string& id : ids)
        if (texts.empty() || texts.back().size() + 1 + id.size() > longest)
            texts.push_back(id);
        else
            texts.back() += "," + id;
    return texts;
}

}  // namespace BKPublic::Cert
