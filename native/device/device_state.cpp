/*
 * Holds the phone's profile and answers the game's questions about volumes, heat, refresh rates,
 * installer, processor and screenshots from it. The setters write into the "device" settings, the
 * same group that `phone` reads, so a later getter sees the change. The bridge objects themselves
 * keep no state.
 */
#include "engine/base/text.h"
#include "engine/device/device_facts.h"
#include "native/bridge/java.h"
#include "native/device/phone_profile.h"

namespace Java {

// Defined once here and used by the other device classes as well.
const Engine::SettingsGroup<PhoneProfile> phone("device", Engine::Gaps::Allowed);

namespace {

// Returns a function that looks the volume up anew at each call, so a changed profile takes effect
// without registering again. A kind that the profile doesn't list has volume 7.
auto Volume(const char* kind) {
    return [=] {
        // A copy, so that `found` points into a map that stays as it is until the value is read.
        auto volumes = phone->volumes;
        auto found = volumes.find(kind);
        return found == volumes.end() ? 7 : found->second;
    };
}

}  // namespace

void RegisterDeviceState() {
    using Engine::Settings;
    Register("com.brasko.androidinfo.MainActivity",
             {
                 {"Init", [](const Object& /*activity*/) {}},
                 {"GetCallVoiceCurrentValue", Volume("call")},
                 {"GetSystemVoiceCurrentValue", Volume("system")},
                 {"GetRingVoiceCurrentValue", Volume("ring")},
                 {"GetMusicVoiceCurrentValue", Volume("music")},
                 {"getThermalInfo", [] { return phone->processorHeat; }},
                 {"GetRefreshRate",
                  [](const Object& /*activity*/) {
                      // An index outside the list throws; a negative one turns into a huge number
                      // by the cast and throws too.
                      return phone->refreshRates.at(static_cast<std::size_t>(phone->refreshMode));
                  }},
                 {"GetSupportedModes",
                  [](const Object& /*activity*/) {
                      // The order is that of the modes: rates of 60 and 90 give "60,90", where 90
                      // is mode 1.
                      TextList rates;
                      for (float rate : phone->refreshRates) rates.push_back(Engine::NumberText(rate));
                      return Engine::Join(rates, ",");
                  }},
                 {"SetRefreshRate",
                  [](const Object& /*activity*/, int mode) {
                      (void)phone->refreshRates.at(static_cast<std::size_t>(mode));
                      // Reached only if the lookup above didn't throw, so a mode without a rate is
                      // never stored.
                      Settings::Set("device.refreshMode", mode);
                  }},
                 {"NewGetInstallerChannel", [] { return phone->installer; }},
                 {"GetBluetoothName", [] { return phone->bluetooth; }},
             });
    Register("com.brasko.getcpuname.CallMain",
             {{"GetCPU", [](const Object& /*activity*/) { return Engine::DeviceFacts::Read().processor; }}});

    const std::string screenShot = "com.brasko.androidpubcore.ScreenShotActivity";
    Register(screenShot, {
                             {"Init", [](const Object& /*activity*/) {}},
                             {"new",
                              [=] {
                                  // Each new object reads and writes the same setting, so what one
                                  // sets, another one reports.
                                  return Object(
                                      screenShot,
                                      {
                                          {"SetScreenShot",
                                           [](bool allowed) {
                                               Settings::Set("device.screenshots", allowed);
                                               return std::string(allowed ? "true" : "false");
                                           }},
                                          {"GetScreenShotStatus", [] { return phone->screenshots; }},
                                      });
                              }},
                         });
}

}  // namespace Java
