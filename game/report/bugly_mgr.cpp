#include "game/report/bugly_mgr.h"

#include <thread>

#include "engine/base/lasting.h"
#include "engine/base/log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/report/crashes/bk_bugly.h"

namespace DAvevorizi {
namespace {

using BKPublic::BkBugly;

std::thread::id gameThread;

// Other threads don't speak to the phone.
void SendErrorReport(const Engine::LogLine& line) {
    if (line.kind == Engine::LogKind::Error && std::this_thread::get_id() == gameThread)
        BkBugly::UploadErrorInfo(1, line.text + '\n' + line.stack);
}

}  // namespace

void BuglyMgr::Init(bool isTest) {
    if (bInitFlag) return;
    BkBugly::Init(isTest, false, true);
    if (!BKPublic::PubInterfaceMgr::Instance()->GetPubInterface()) return;
    bInitFlag = true;
    gameThread = std::this_thread::get_id();
    Engine::Log::RemoveListener(&SendErrorReport);  // Scripts may set the flag back.
    Engine::Log::AddListener(&SendErrorReport);
    Engine::Lasting::Add([] {
        bInitFlag = false;
        Engine::Log::RemoveListener(&SendErrorReport);
    });
    Engine::Log::Info("初始化Bugly完成");
}

void BuglyMgr::UpdateInfo(const std::string& acct, const std::string& playerID) {
    BkBugly::UpdateInfo(acct, playerID, "");
}
void BuglyMgr::SendToBugly(int InfoType, const std::string& infoContent) {
    BkBugly::UploadErrorInfo(InfoType, infoContent);
}
void BuglyMgr::UploadCrashLog() {
    std::string guid;
    BkBugly::StartHandleCrashReports(guid);
}

}  // namespace DAvevorizi
