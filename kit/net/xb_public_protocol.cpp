/*
 * Sends each public message to the one handler registered for its first byte, which is read here,
 * so the handler goes on with the bytes after it.
 */
#include "kit/net/xb_public_protocol.h"

#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/net/xb_public_msg_type.h"

void XBPublicProtocol::RegisterMsgHandler(int cmdID, const NetMsgDelegate& handler) {
    auto number = static_cast<std::uint16_t>(cmdID);
    // The first handler stays; a second one for the same number is only logged.
    if (netMsgHandlers.emplace(number, handler).second) return;
    const std::string_view name = Engine::EnumName<XBPublicMsgType, 256>(XBPublicMsgType(number));
    Engine::Log::Info(Engine::Format("重复的网络事件监听, id={0}",
                                     name.empty() ? std::to_string(number) : std::string(name)));
}

void XBPublicProtocol::GS2CPublic(const std::shared_ptr<BKPublic::XB::NetInterface>& net) const {
    int number = Engine::Need(net).UnpackInt(1);
    Engine::Log::Info(Engine::Format("GS2C：0x{0}", Engine::ToLower(Engine::Format("{0:X}", number))));
    auto found = netMsgHandlers.find(static_cast<std::uint16_t>(number));
    // A message without a handler ends here, logged but otherwise ignored.
    if (found == netMsgHandlers.end()) return;
    auto handler = found->second;  // It may unregister itself.
    handler(net);
}
