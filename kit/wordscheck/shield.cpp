/*
 * Leads the words check through its start, one step calling the next. InitShield builds both
 * checks; the name check's end starts the chat check, whose end clears isInit. Only then can
 * InitShieldExtraData load the kept increments, and its end calls the script back. A timer begins
 * that second part anew if it is still running after 180 seconds.
 */
#include "kit/wordscheck/shield.h"

#include "kit/wordscheck/server_pbz_task_mgr.h"
#include "kit/wordscheck/shield_log.h"
#include "kit/wordscheck/shield_tasks.h"
#include "kit/wordscheck/update_tool.h"

namespace BKPublic::WordsCheck {
namespace {

constexpr float retryDelay = 180;
constexpr auto inProcess = "PBZ is in the process of initialization. Do not repeat initialization.";

}  // namespace

void Shield::InitShield(const FinishAction& initFinishAction, const std::string& nameWhiteProtectFile,
                        const std::string& wordsWhiteProtectFile,
                        const std::string& sentencesWhiteProtectFile) {
    // isInit tells of a start under way, existing checks of one that is over. Only the second can
    // be repeated after Clear.
    if (isInit) return shieldLog.Warning(inProcess);
    if (nameCheck || chatCheck)
        return shieldLog.Warning(
            "Do not repeat initialization. if you are sure you want to reinitialize, please execute "
            "Clear(). ");
    // Kept in members because the steps run later, and because InitShieldExtraData may call
    // InitBase again with the same files.
    initFinishAction_ = initFinishAction;
    nameWhiteProtectFile_ = nameWhiteProtectFile;
    wordsWhiteProtectFile_ = wordsWhiteProtectFile;
    sentencesWhiteProtectFile_ = sentencesWhiteProtectFile;
    InitBase();
}

Shield::FinishAction Shield::Then(void (Shield::*step)()) {
    // Holds the object weakly, so a waiting timer or check does not keep it alive.
    return [weak = weak_from_this(), step] {
        if (auto shield = weak.lock()) (*shield.*step)();
    };
}

void Shield::InitBase() {
    Clear();
    isInit = true;
    nameCheck = std::make_shared<NameCheck>();
    chatCheck = std::make_shared<ChatCheck>();
    // Both callbacks are set before Init, so they are in place however soon it finishes.
    nameCheck->SetInitFinishAction(Then(&Shield::NameAction));
    chatCheck->SetInitFinishAction(Then(&Shield::ChatAction));
    nameCheck->Init(nameWhiteProtectFile_);
}

void Shield::NameAction() {
    shieldLog.Info("Name init finished! ");
    // Clear may have dropped the chat check while the names were still being read.
    if (chatCheck) chatCheck->InitChannel(true, wordsWhiteProtectFile_, sentencesWhiteProtectFile_);
}

void Shield::ChatAction() {
    shieldLog.Info("Chat init finished! ");
    isInit = false;
}

void Shield::InitShieldExtraData() {
    auto updates = CServerPbzTaskMgr::Instance();
    if (isInit) {
        shieldLog.Warning("PBZ initialization exception, reinitialization!");
        // Queued tasks of the unfinished start must go before new checks are built. This branch
        // loads no increments; that takes another call once isInit is false.
        TaskManager::Instance()->ClearTask(taskFlag);
        InitBase();
    } else if (CUpdateTool::IsInitFinish) {
        shieldLog.Info("PBZ initialization completed. Do not repeat initialization.");
    } else if (!updates->IsTaskRun()) {
        StopRetryTimer();
        // Fires once. A normal finish does not stop it; ReInitShield then sees IsInitFinish and
        // returns.
        pbzTimer = TimerManager::Instance()->AddTimer(retryDelay, false, Then(&Shield::ReInitShield),
                                                      Engine::Pace::Real);
        updates->SetInitFinishAction(Then(&Shield::UpdateAction));
        updates->InitUpdate();
    } else {
        shieldLog.Info(inProcess);
    }
}

void Shield::UpdateAction() {
    shieldLog.Info("Update init finished! ");
    if (initFinishAction_) initFinishAction_();
}

void Shield::ReInitShield() {
    shieldLog.Info("ReInitShield.");
    auto updates = CServerPbzTaskMgr::Instance();
    if (!updates->IsTaskRun() || CUpdateTool::IsInitFinish) return;
    shieldLog.Warning("PBZ initialization failed and is being retried.");
    updates->StopPostVersionsTimer();
    TaskManager::Instance()->ClearTask(taskFlag);
    // Without this the run would still count as going on, and InitShieldExtraData would only log
    // instead of starting again.
    updates->AbandonRun();
    StopRetryTimer();
    InitShieldExtraData();
}

void Shield::StopRetryTimer() {
    if (pbzTimer) TimerManager::Instance()->RemoveTimer(std::exchange(pbzTimer, nullptr));
}

void Shield::Clear() {
    // Scripts may still hold them.
    if (nameCheck) nameCheck->Forget();
    if (chatCheck) chatCheck->Forget();
    nameCheck = nullptr;
    chatCheck = nullptr;
}

}  // namespace BKPublic::WordsCheck
