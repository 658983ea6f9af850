#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "engine/base/settings.h"

namespace BKPublic {

struct ZoneService {
    std::string url;
    void Fields(auto& io) { io("url", url); }
};
extern const Engine::SettingsGroup<ZoneService> zoneService;

// Asks a web service in which network the device is: a company's own, or the public one.
class BKNetZone {
public:
    using NetZoneCallBack = Engine::Delegate<void(), struct NetZoneCallBackName>;

    static const std::string& GetCurNetZone() { return curNetZone; }  // "Unknown" before the first answer.
    static void Update(NetZoneCallBack callback);  // Of two callbacks that wait only the last one is called.

private:
    static inline std::string curNetZone = "Unknown";
    static inline NetZoneCallBack netzoneCallback;
};

}  // namespace BKPublic
