/*
 * Passes packet calls on to a connection it shares, testing for null at each call, so callers may
 * write a whole packet without asking first.
 */
#pragma once

#include <memory>

#include "kit/net/net_interface.h"

// The little of a connection that the purchases write to. Without one nothing happens.
class XBNetObj {
public:
    void SetNetObj(std::shared_ptr<BKPublic::XB::NetInterface> net) { m_NetObj = std::move(net); }

    // Holding a connection isn't enough: the server must have said its hello. The packet calls
    // below don't check that.
    bool IsConnected() const { return m_NetObj && m_NetObj->IsGreeted(); }

    void PacketPrepare(int cmd) {
        if (m_NetObj) m_NetObj->PacketPrepare(cmd);
    }
    void PacketAddI(int value, int len) {
        if (m_NetObj) m_NetObj->PacketAddI(value, len);
    }
    void PacketAddS(const std::string& s, int len) {
        if (m_NetObj) m_NetObj->PacketAddS(s, len);
    }
    void PacketAddBinaryS(const std::string& s, int len) {
        if (m_NetObj) m_NetObj->PacketAddBinaryS(s, len);
    }
    void PacketSend() {
        if (m_NetObj) m_NetObj->PacketSend();
    }
    // A 0 may be a real value or a missing connection.
    int UnpackInt(int len) { return m_NetObj ? m_NetObj->UnpackInt(len) : 0; }
    std::string UnpackString(int len) { return m_NetObj ? m_NetObj->UnpackString(len) : ""; }

private:
    std::shared_ptr<BKPublic::XB::NetInterface> m_NetObj;
};
