/*
 * Hands the queue's events to scripts instead of the kit's panel, by binding its own static
 * handlers to QueueMgr, and passes a cancel back the same way.
 */
#include "kit/net/queue_manager.h"

#include <utility>

#include "kit/net/queue_mgr.h"
#include "kit/net/script_hooks.h"

using BKPublic::ScriptHooks;
using BKPublic::XB::Queue::QueueMgr;

void QueueManager::Init() {
    auto queue = QueueMgr::Instance();
    queue->Init(false);
    queue->BindQueueInfoCB(&QueueManager::GetQueueInfoCB);
    queue->BindLeaveQueueCB(&QueueManager::GS2CLeaveQueueCB);
}

void QueueManager::GetQueueInfoCB(Engine::Json info) {
    // Returning before bInit is set lets the first place after the hook is filled still open the
    // form.
    if (!ScriptHooks::call) return;
    Engine::Json::Array facts;
    // The names are dropped, so scripts tell the facts apart by position.
    for (const auto& [name, fact] : info.Members()) facts.push_back(fact);
    bool opened = std::exchange(bInit, true);
    ScriptHooks::call(
        opened ? "Host2UITool.UpdateAnnouncementQueueForm" : "Host2UITool.OpenAnnouncementQueueForm",
        std::move(facts));
}

void QueueManager::GS2CLeaveQueueCB(Engine::Json) {
    if (ScriptHooks::call) ScriptHooks::call("Host2UITool.LeaveQueue", nullptr);
}

void QueueManager::C2GSCancelQueue() { QueueMgr::Instance()->C2GSCancelQueue(); }
