#pragma once

#include <memory>

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"
#include "kit/wordscheck/pbz_data.h"

namespace BKPublic::WordsCheck {

// The work on one piece of data in a list.
enum class TASKCLASS { UPDATEPBZ = 1, SAVERPBZ, LOADPBZ };

// Brings increments into the dictionaries, some in a frame: at the start those that were kept, later those
// that the server sends. One such run takes place at a time.
class CServerPbzTaskMgr : public Singleton<CServerPbzTaskMgr>,
                          public std::enable_shared_from_this<CServerPbzTaskMgr> {
public:
    using Action = Engine::Delegate<void()>;
    using UpdateCallBack = Engine::Delegate<void(bool success, std::string message)>;

    UpdateCallBack ShieldUpdateCallBack;  // Something came from the server.
    Action InitFinishAction;              // What was kept is in the dictionaries.
    void SetInitFinishAction(const Action& action) { InitFinishAction = action; }

    void UnInit() override;  // The next one begins anew.

    // At the start: looks through the files, loads them, applies them.
    void InitUpdate();
    void DoLoadLocalPbzTask();
    void DoUpdateLocalPbzTask();
    void LoadLocalPbzFinish();

    // Asks the server for news, now and every five minutes.
    void SetPostVersionsTimer();
    void StopPostVersionsTimer();
    void OnPostPbzVer();

    // News come in chunks. The last one lets them be applied, then kept.
    void AddServerPbzData(const std::string& json);
    void DoServerTmpPbzTask();
    void DoUpdateServerPbzTask();
    void DoSaveServerPbzTask();
    void SaveServerPbzFinish();

    void AddDoPbzTask(const std::vector<Engine::Json>& list, int taskClass, const Action& finished);

    bool IsTaskRun() const { return isTaskRun_; }
    void AbandonRun() { isTaskRun_ = false; }  // Its tasks were dropped.

private:
    void LoadFile(const std::string& name);

    bool isTaskRun_ = false, cacheIsDamaged_ = false;
    bool askedAgain_ = false;  // For what was missing, since the timer last asked.
    PbzData arriving_;         // During a run, which then knows nothing of it.
};

}  // namespace BKPublic::WordsCheck
