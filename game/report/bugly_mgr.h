#pragma once

#include <string>

namespace DAvevorizi {

// What scripts know of the crash reporter. Once it is started, each error in the log goes there, too.
class BuglyMgr {
public:
    static void Init(bool isTest);
    static void UpdateInfo(const std::string& acct, const std::string& playerID);
    static void SendToBugly(int InfoType, const std::string& infoContent);
    static void UploadCrashLog();  // Of earlier runs.

    static inline bool bInitFlag = false;
};

}  // namespace DAvevorizi
