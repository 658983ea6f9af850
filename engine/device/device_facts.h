#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Engine {

enum class BatteryStatus { Unknown, Charging, Discharging, NotCharging, Full };

struct NetworkInterface {
    std::string name;
    std::string hardwareAddress;  // Hexadecimal digits without separators; empty for a loopback.
    std::vector<std::string> addresses4, addresses6;

    void Fields(auto& io) {
        io("name", name);
        io("hardwareAddress", hardwareAddress);
        io("addresses4", addresses4);
        io("addresses6", addresses6);
    }
};

// What the device says of itself. The settings group "device" makes it an old phone or a tablet; what isn't
// told there is that of an ordinary phone.
struct DeviceFacts {
    static DeviceFacts Read();

    std::string name = "My phone", brand = "brasko", model = "brasko B10";
    std::string system = "Android OS 10 / API-29 (QP1A.190711.020/20.4.1)";
    int systemLevel = 29;
    bool tablet = false;
    std::string language = "ChineseSimplified", locale = "zh_CN";
    std::string processor = "Qualcomm Technologies, Inc SM8150";
    int processorCount = 8, processorFrequency = 2840;  // In megahertz.
    int memory = 5632;                                  // In megabytes.
    float batteryLevel = 0.8f;                          // Below 0 when the device doesn't know.
    BatteryStatus batteryStatus = BatteryStatus::Discharging;

    void Fields(auto& io) {
        io("name", name);
        io("brand", brand);
        io("model", model);
        io("system", system);
        io("systemLevel", systemLevel);
        io("tablet", tablet);
        io("language", language);
        io("locale", locale);
        io("processor", processor);
        io("processorCount", processorCount);
        io("processorFrequency", processorFrequency);
        io("memory", memory);
        io("batteryLevel", batteryLevel);
        io("batteryStatus", batteryStatus);
    }
};

// Hexadecimal digits that stay the same as long as the device's storage does, whatever apps come and go.
std::string DeviceId();

// In the system's order: those of "device.interfaces", else this machine's own, with hardware addresses that
// belong to the device's storage. A device without a network has only its loopback.
std::vector<NetworkInterface> NetworkInterfaces();

std::uint64_t MemoryInUse();   // By this process, in bytes.
std::uint64_t UnusedMemory();  // What of it waits for the next one who needs some.

}  // namespace Engine
