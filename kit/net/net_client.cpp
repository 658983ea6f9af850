/*
 * OnFrame pumps netObj, turns its state into either an end or a run of commands, and lets handlers
 * read each command before the next is received; Disconnect and a lost connection both finish in
 * End, after which frames do nothing.
 */
#include "kit/net/net_client.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"

namespace BKPublic::BKNet {

void NetClient::OnFrame(float) {
    if (ended_) return;
    netObj.Process();
    int state = netObj.IsConnected();
    if (state == -2 || state == -1) {
        Engine::Log::Warning("the game connection ended: " + PNetObject::GetErrorInfo());
        End(state == -2 ? onDisconnect : onConnectFail);
    } else if (state == 1) {
        bConnected = true;
        // What comes after a command that ended the connection is for nobody.
        for (int cmd; Owner().Active() && (cmd = netObj.RecvPacket()) > 0;) {
            greeted_ = true;
            onCommand(cmd);
        }
    }
}

void NetClient::Disconnect() {
    if (!netObj) return;
    Owner().SetActive(false);
    End(onDisconnect);
}

// The flags are cleared before the notice, so a handler that asks IsConnected gets false.
void NetClient::End(const Engine::Event<>& notice) {
    netObj.Destroy();
    bConnected = greeted_ = false;
    ended_ = true;
    notice();
}

}  // namespace BKPublic::BKNet
