#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/settings.h"

namespace Java {

// What only the phone's own classes tell. A call that changes one of these changes it in the settings.
struct PhoneProfile {
    std::string build = "QP1A.190711.020";
    std::string carrierNet = "4g";  // What the net is called when it is the carrier's.
    std::string installer;
    std::vector<std::string> apps, bluetooth;
    std::map<std::string, int> volumes;  // "call", "system", "ring", "music"
    int brightness = 128;                // From 0 to 255.
    int keyboard = 0;                    // How much of the screen it covers, in pixels.
    float processorHeat = 36.5f;
    std::vector<float> refreshRates{60, 90};
    int refreshMode = 0;  // Which of them is in use.
    bool screenshots = true;
    // How the player answers when asked: "allow", "refuse", or "never" for not to be asked again.
    std::map<std::string, std::string> permissions;

    void Fields(auto& io) {
        io("build", build);
        io("carrierNet", carrierNet);
        io("installer", installer);
        io("apps", apps);
        io("bluetooth", bluetooth);
        io("volumes", volumes);
        io("brightness", brightness);
        io("keyboard", keyboard);
        io("processorHeat", processorHeat);
        io("refreshRates", refreshRates);
        io("refreshMode", refreshMode);
        io("screenshots", screenshots);
        io("permissions", permissions);
    }
};
extern const Engine::SettingsGroup<PhoneProfile> phone;

}  // namespace Java
