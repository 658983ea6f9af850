/*
 * Runs two chains of queued tasks, in which each stage is the finishing callback of the one
 * before. At the start, kept files are loaded, applied, and then the timer begins to ask the
 * server. Later, chunks from the server gather in dServerPbzTmpData until DoServerTmpPbzTask has
 * them applied and then saved. isTaskRun_ keeps the chains from overlapping, and chunks that come
 * during a run wait in arriving_.
 */
#include "kit/wordscheck/server_pbz_task_mgr.h"

#include <algorithm>

#include "kit/foundation/time/timer_manager.h"
#include "kit/wordscheck/save_shield_tmp_data_mgr.h"
#include "kit/wordscheck/shield_log.h"
#include "kit/wordscheck/shield_tasks.h"
#include "kit/wordscheck/update_tool.h"

namespace BKPublic::WordsCheck {
namespace {

using Engine::Json;
using Data = CSaveShieldTmpDataMgr;

constexpr float postInterval = 300, taskInterval = 1 / 30.0f;

std::shared_ptr<PubTimer> oPostTimer;

// The whole message goes into the file of each version it names. A message with a single version
// thus becomes one file, which LoadFile can merge back as it is.
void SaveMessage(const Json& message) {
    for (const auto& [type, versions] : message.Members())
        for (const auto& [version, increment] : versions.Members())
            if (auto number = Engine::ParseNumber<int>(version))
                Data::SaveServerPbzFile(message.Write(), type, *number);
}

}  // namespace

void CServerPbzTaskMgr::UnInit() {
    // These are static and outlive the object. Left alone, they would give the next manager old
    // increments and a start that already counts as finished.
    CSaveShieldTmpDataMgr::dServerPbzTmpData.Clear();
    CSaveShieldTmpDataMgr::dLocalPbzTmpData.Clear();
    CUpdateTool::IsInitFinish = false;
}

void CServerPbzTaskMgr::InitUpdate() {
    // Queued ahead of the loading, which takes its list of names only when its own task runs.
    PushShieldTask(&CUpdateTool::DelUselessPbzFile, taskInterval);
    PushShieldTask({shared_from_this(), &CServerPbzTaskMgr::DoLoadLocalPbzTask}, taskInterval);
}

void CServerPbzTaskMgr::DoLoadLocalPbzTask() {
    shieldLog.Info("执行加载本地屏蔽字库任务!!!");
    // Left over from an earlier run, the flag would make LoadFile skip each file.
    cacheIsDamaged_ = false;
    auto names = CUpdateTool::GetLocalPbzFileNameList();
    if (names.empty()) return LoadLocalPbzFinish();
    isTaskRun_ = true;
    // The names travel as JSON texts, because AddDoPbzTask takes one kind of list for all its
    // work.
    AddDoPbzTask({names.begin(), names.end()}, static_cast<int>(TASKCLASS::LOADPBZ),
                 {shared_from_this(), &CServerPbzTaskMgr::DoUpdateLocalPbzTask});
}

// One damaged file makes all of them worthless, for the versions must follow one another. The server sends
// them again.
void CServerPbzTaskMgr::LoadFile(const std::string& name) {
    // The tasks for the remaining files are still queued. Without this they would refill the data
    // that was just cleared.
    if (cacheIsDamaged_) return;
    std::string content = Data::GetLocalPbzFileContent(name);
    auto json = Json::Parse(content);
    if (json && !json->Members().empty()) return Data::dLocalPbzTmpData.Merge(*json);
    // Empty content was already logged by GetLocalPbzFileContent.
    if (!content.empty()) {
        shieldLog.Error("CLoadLocalPbzTask: {0} fail: {1}", name, json ? "nothing in it" : json.error());
        shieldLog.Info("CLoadLocalPbzTask文件异常，重新拉取");
    }
    cacheIsDamaged_ = true;
    Data::dLocalPbzTmpData.Clear();
    CUpdateTool::ClearPbzTmp();
}

void CServerPbzTaskMgr::DoUpdateLocalPbzTask() {
    shieldLog.Info("执行更新本地屏蔽字到工作缓存任务!!!");
    // If there is nothing to apply, AddDoPbzTask goes straight on to LoadLocalPbzFinish, so
    // damaged files do not hold up the start.
    AddDoPbzTask(CUpdateTool::GetAddLocalPbzDataList(), static_cast<int>(TASKCLASS::UPDATEPBZ),
                 {shared_from_this(), &CServerPbzTaskMgr::LoadLocalPbzFinish});
}

void CServerPbzTaskMgr::LoadLocalPbzFinish() {
    // The applied increments live on in ShieldInfo, so these copies can go.
    Data::dLocalPbzTmpData.Clear();
    isTaskRun_ = false;
    // Set before the callback, so that whoever is called finds the start finished.
    CUpdateTool::IsInitFinish = true;
    SetPostVersionsTimer();
    if (InitFinishAction) InitFinishAction();
    shieldLog.Info("加载本地屏蔽字任务完成!!!");
}

void CServerPbzTaskMgr::SetPostVersionsTimer() {
    // Without this a second call would leave two timers asking side by side.
    StopPostVersionsTimer();
    oPostTimer = TimerManager::Instance()->AddTimer(
        postInterval, true, {shared_from_this(), &CServerPbzTaskMgr::OnPostPbzVer}, Engine::Pace::Real);
    // The timer waits a whole interval first, so the first question is asked here.
    OnPostPbzVer();
}

void CServerPbzTaskMgr::StopPostVersionsTimer() {
    // The exchange empties oPostTimer, so stopping twice does no harm.
    if (oPostTimer) TimerManager::Instance()->RemoveTimer(std::exchange(oPostTimer, nullptr));
}

void CServerPbzTaskMgr::OnPostPbzVer() {
    // Each regular question allows one more out of turn, should DoServerTmpPbzTask find a gap.
    askedAgain_ = false;
    CUpdateTool::PostPbzVer();
}

void CServerPbzTaskMgr::AddServerPbzData(const std::string& text) {
    auto json = Json::Parse(text);
    auto types = CUpdateTool::GetPbzTypeList();
    // The type becomes part of a file's name, so it must be one of ours.
    bool known =
        json && !json->Members().empty() && std::ranges::find(types, json->Members()[0].first) != types.end();
    // Only the first type of a message is looked at, and only that one is merged. A message that
    // names two types loses the second.
    if (!known)
        shieldLog.Error("AddServerPbzData: {0}, fail: {1}", text, json ? "no known type" : json.error());
    else
        (isTaskRun_ ? arriving_ : Data::dServerPbzTmpData).Merge(Json::Object{json->Members()[0]});
    // Success means that the chunk was accepted. It is not yet in the dictionaries.
    if (ShieldUpdateCallBack)
        ShieldUpdateCallBack(known,
                             known ? "[shield]屏蔽字库有更新，更新成功！" : "[shield]屏蔽字库更新失败！");
}

void CServerPbzTaskMgr::DoServerTmpPbzTask() {
    // Chunks that came during the run are in arriving_ and need a later call of this method.
    if (isTaskRun_) return;
    // With a gap nothing is applied. What has come stays in dServerPbzTmpData, where the missing
    // versions can join it.
    if (!CUpdateTool::IsPbzVerContinuous()) {
        shieldLog.Info("有缺包, 重新获取");
        // A server that keeps one no longer would be asked without end. The timer asks it later.
        if (!std::exchange(askedAgain_, true)) CUpdateTool::PostPbzVer();
        return;
    }
    // Versions up to the known maximum need no second run: with a maximum of 7, only 8 is left of
    // 6, 7 and 8.
    for (const std::string& type : CUpdateTool::GetPbzTypeList())
        Data::dServerPbzTmpData.DropVersions(type, CUpdateTool::GetMaxVersion(type));
    if (!Data::dServerPbzTmpData.Empty()) DoUpdateServerPbzTask();
}

void CServerPbzTaskMgr::DoUpdateServerPbzTask() {
    shieldLog.Info("执行更新服务端下发的屏蔽字库到工作缓存的任务!!!");
    // From here on new chunks go to arriving_. Otherwise one could slip in between applying and
    // saving, and be saved without having been applied.
    isTaskRun_ = true;
    AddDoPbzTask(CUpdateTool::GetAddServerPbzDataList(), static_cast<int>(TASKCLASS::UPDATEPBZ),
                 {shared_from_this(), &CServerPbzTaskMgr::DoSaveServerPbzTask});
}

void CServerPbzTaskMgr::DoSaveServerPbzTask() {
    shieldLog.Info("执行保存服务端下发的屏蔽字库任务!!!");
    AddDoPbzTask(CUpdateTool::GetSaveServerPbzDataList(), static_cast<int>(TASKCLASS::SAVERPBZ),
                 {shared_from_this(), &CServerPbzTaskMgr::SaveServerPbzFinish});
}

void CServerPbzTaskMgr::SaveServerPbzFinish() {
    // Must come after the save tasks and before the next line, which replaces the finished
    // increments with those that arrived meanwhile.
    CUpdateTool::SaveServerPbzMaxVersionToLocal();
    Data::dServerPbzTmpData = std::exchange(arriving_, {});
    isTaskRun_ = false;
    shieldLog.Info("保存服务端下发的屏蔽字库任务完成!!!");
}

void CServerPbzTaskMgr::AddDoPbzTask(const std::vector<Json>& list, int taskClass, const Action& finished) {
    // Makes a task without running it. work refers to this call's variables and must not outlive
    // it, but the tasks hold copies of their data and may run after the list is gone.
    auto work = [&](const Json& data) -> TaskManager::FrameTask {
        switch (static_cast<TASKCLASS>(taskClass)) {
            case TASKCLASS::UPDATEPBZ:
                return [data] { Data::DoUpdatePbzData(data); };
            case TASKCLASS::SAVERPBZ:
                return [data] { SaveMessage(data); };
            case TASKCLASS::LOADPBZ:
                return [self = shared_from_this(), data] { self->LoadFile(data.ToText()); };
        }
        return nullptr;
    };
    // An empty list queues no task whose end could be reported, so the next stage is called
    // directly. Trying the first item also sorts out an unknown taskClass.
    if (list.empty() || !work(list[0])) {
        if (finished) finished();
        return;
    }
    // Set before the first task is queued, so that the end of the work cannot be missed.
    TaskManager::Instance()->SetCallBack(finished ? TaskManager::TaskCallBack(finished) : nullptr, taskFlag);
    // After a year there are hundreds, and nobody may chat until all have been read. Only saving takes time.
    const std::size_t atOnce = static_cast<TASKCLASS>(taskClass) == TASKCLASS::SAVERPBZ ? 1 : 10;
    // 25 files to load make three tasks of 10, 10 and 5, while 25 to save make 25 tasks.
    for (auto next = list.begin(); next != list.end();) {
        std::vector<TaskManager::FrameTask> some;
        for (; next != list.end() && some.size() < atOnce; ++next) some.push_back(work(*next));
        PushShieldTask(
            [some] {
                for (const auto& task : some) task();
            },
            taskInterval);
    }
}

}  // namespace BKPublic::WordsCheck
