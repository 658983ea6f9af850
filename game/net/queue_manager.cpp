/*
 * Passes news of the login queue from the kit's QueueMgr to the scripts, and the player's wish to
 * leave it back to the kit. Init binds the callbacks and has to run before the queue can be shown.
 */
#include "game/net/queue_manager.h"

#include <utility>

#include "kit/net/queue_mgr.h"
#include "script/lua/any_value.h"
#include "script/lua/list.h"
#include "script/lua_client.h"

using BKPublic::XB::Queue::QueueMgr;

void QueueManager::Init() {
    auto queue = QueueMgr::Instance();
    queue->Init(false);
    queue->BindQueueInfoCB(&QueueManager::GetQueueInfoCB);
    queue->BindLeaveQueueCB(&QueueManager::GS2CLeaveQueueCB);
}

void QueueManager::GetQueueInfoCB(Engine::Json info) {
    // Leaves before bInit is set, so the first news that the scripts can hear still opens the
    // form.
    if (!LuaClient::GetMainState()) return;
    std::vector<Engine::Json> facts;
    // The names are dropped and the scripts read the facts by place, so the order of the members
    // counts.
    for (const auto& [name, fact] : info.Members()) facts.push_back(fact);
    bool opened = std::exchange(bInit, true);
    LuaClient::CallHook(
        opened ? "Host2UITool.UpdateAnnouncementQueueForm" : "Host2UITool.OpenAnnouncementQueueForm", facts);
}

void QueueManager::GS2CLeaveQueueCB(Engine::Json) { LuaClient::CallHook("Host2UITool.LeaveQueue"); }

void QueueManager::C2GSCancelQueue() { QueueMgr::Instance()->C2GSCancelQueue(); }
