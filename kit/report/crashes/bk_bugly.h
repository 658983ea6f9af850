#pragma once

#include <functional>
#include <string>

#include "kit/foundation/text_map.h"

namespace BKPublic {

// Hands crashes, errors and the game's speed to the maker's reporting classes on the phone.
class BkBugly {
public:
    static void Init(bool bConnectToTestServer, bool bInside, bool bEnableCrashCapture,
                     const TextMap& dExtraInfo = {});
    static void EnableCrashCapture(bool bEnable);

    // Who plays. Empty values are left out.
    static void UpdateInfo(const std::string& uid, const std::string& role_id,
                           const std::string& crash_extension, const TextMap& dExtraInfo = {});
    static void UpdateInfoExtension(const std::string& crash_extension);

    static void UploadErrorInfo(int error, const std::string& stack_content);
    // Sends what earlier runs left. Whether there was something; `guid` then is this run's identifier.
    static bool StartHandleCrashReports(std::string& guid);

    static void StartBKMonitor(int game_id, bool is_debug, bool cancel_request_gray_config,
                               const std::string& local_monitor_config);
    static void UpdateApmFrame();

    static void SetDebugState(bool bDebug);
    static void MakeCrash();  // To try the reporter.
};

}  // namespace BKPublic
