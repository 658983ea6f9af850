#pragma once

#include <memory>
#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::XB {

// One connection to the game server, as scripts and kit modules see it. To send: PacketPrepare, the fields,
// PacketSend. A command that came is read field by field inside its handler, and what is left is dropped
// after it. Lengths are in bytes, texts UTF-8; docs/wire.md tells the rest. Without a connection nothing
// happens, and reads give 0 or nothing.
class NetInterface {
public:
    virtual ~NetInterface() = default;

    virtual void SetProxy(const std::string& addr, int port) = 0;  // The next connect goes to a relay for it.
    virtual void SetServerCommandHandler(
        const Engine::Delegate<void(int cmd)>& callback) = 0;  // One more handler.
    virtual void SetConnectFailHandler(const Engine::Delegate<void()>& callback) = 0;
    virtual void SetErrorHandler(const Engine::Delegate<void()>& callback) = 0;
    virtual void SetSeed(int seed) = 0;
    virtual void NakeSendSeed(int seed) = 0;

    virtual void PacketPrepare(int cmd) = 0;
    virtual void PacketAddI(int value, int len) = 0;
    virtual void PacketAddS(const std::string& s, int len) = 0;
    virtual void PacketAddBinaryS(const std::string& s, int len) = 0;  // All of it when len is 0.
    // The count in 1 or 2 bytes, then the text. One that is too long gives -1, and the packet is dropped.
    virtual int PacketAddSL(const std::string& s, int lenSize) = 0;
    virtual void PacketSend() = 0;
    virtual int NakedSendBinaryS(const std::string& s, int len) = 0;

    virtual int UnpackInt(int len) = 0;
    virtual std::string UnpackString(int len) = 0;
    virtual std::string UnpackBinaryString(int len) = 0;
    virtual std::string UnpackSL(int lenSize) = 0;
    virtual bool Overrun() = 0;  // Whether a read went beyond the end of the command.

    virtual void Connect(const std::string& ip, int port) = 0;
    virtual void Disconnect() = 0;
    virtual bool IsConnected() = 0;
    virtual bool IsGreeted() { return IsConnected(); }  // Whether the server takes messages by now.
    virtual void ProcessServerCommand() = 0;
    virtual int SetClientMaxPackSize(int size) = 0;
    virtual std::string GetPacketData() = 0;
};

}  // namespace BKPublic::XB
