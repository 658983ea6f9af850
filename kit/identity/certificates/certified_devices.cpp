#include "kit/identity/certificates/certified_devices.h"

#include <algorithm>
#include <set>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/foundation/texts/players_text.h"
#include "kit/identity/certificates/phone_facts.h"

namespace BKPublic::Cert {

using Engine::Json;

// False when a message couldn't take them any more.
static bool Join(std::string& ids, const std::string& id) {
    constexpr std::size_t longest = 255;
    if (ids.size() + 1 + id.size() > longest) return false;
    ids += "," + id;
    return true;
}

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
             .desc = PlayersText(device["desc"].ToText()),
             .marketName = PlayersText(device["marketName"].ToText()),
             .createTime = device["createTime"].ToText(),
             .createTimeTS = Engine::ParseNumber<std::int64_t>(AsText(device["createTimeTS"])).value_or(0)});
    return devices;
}

DeviceList Arrange(std::vector<CertifiedDevice> devices, const std::string& s_DeviceID) {
    auto isThisPhone = [&](const CertifiedDevice& device) {
        return !s_DeviceID.empty() && device.deviceId == s_DeviceID;
    };
    std::ranges::stable_sort(devices, std::greater(), &CertifiedDevice::createTimeTS);
    std::ranges::stable_partition(devices, isThisPhone);

    DeviceList list;
    std::set<std::pair<int, std::string>> seen;  // By kind.
    for (const CertifiedDevice& device : devices) {
        int kind = 0;
        bool isDuplicate = false;
        for (const auto* identifier : {&device.deviceId, &device.imei, &device.androidId, &device.mac})
            if (++kind; !identifier->empty()) isDuplicate |= !seen.emplace(kind, *identifier).second;
        if (!isDuplicate)
            list.devices.push_back(device);
        else if (isThisPhone(device))
            Join(list.devices.front().id, device.id);
        else
            list.duplicates.push_back(device.id);
    }
    return list;
}

std::vector<std::string> JoinIds(const std::vector<std::string>& ids) {
    std::vector<std::string> texts;
    for (const std::string& id : ids)
        if (texts.empty() || !Join(texts.back(), id)) texts.push_back(id);
    return texts;
}

}  // namespace BKPublic::Cert
