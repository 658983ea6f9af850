#pragma once

#include <string>

namespace BKPublic::GamePlatform {

// What the game server learns of the device.
struct DeviceFactsReport {
    static constexpr int path[] = {53, 1};
    std::string netType, system, device, imei, idfa, screen, channel;
    void Wire(auto& io) {
        for (std::string* text : {&netType, &system, &device, &imei, &idfa, &screen, &channel})
            io.Text8(*text);
    }
};

class NetBigdata {
public:
    static void C2GSMaidianMobileInfo();
};

}  // namespace BKPublic::GamePlatform
