/*
 * Binds the networking classes that scripts reach from the global module, without a prefix: the
 * packet client, the public protocol, the KTX controller and the queue manager. Though the C++
 * types come from BKPublic, the module passed in decides the script path, and here it is the one
 * that BindGlobal receives. The four classes are bound independently, and no state is kept between
 * the rows.
 */
#include "kit/net/bk_net_client.h"
#include "kit/net/ktx_controller.h"
#include "kit/net/queue_manager.h"
#include "kit/net/xb_public_protocol.h"
#include "script/bindings/modules.h"
#include "script/lua/any_value.h"

namespace Bindings {

using namespace BKPublic;

void BindGlobal(const Lua::Module& module) {
    // Building, sending and unpacking a packet are separate methods of one client object, so
    // scripts drive these steps themselves. The script names equal the C++ names down to their
    // mixed spellings, such as UnpackInt beside UnPacketJson; scripts depend on the exact strings.
    module.Class<BKNetClient>("BKNetClient")
        .Method<&BKNetClient::SetServerCommandHandler>("SetServerCommandHandler")
        .Method<&BKNetClient::SetConnectFailHandler>("SetConnectFailHandler")
        .Method<&BKNetClient::SetDisconnectHandler>("SetDisconnectHandler")
        .Method<&BKNetClient::SetSeed>("SetSeed")
        .Method<&BKNetClient::NakeSendSeed>("NakeSendSeed")
        .Method<&BKNetClient::PacketPrepare>("PacketPrepare")
        .Method<&BKNetClient::PacketAddI>("PacketAddI")
        .Method<&BKNetClient::PacketAddLong>("PacketAddLong")
        .Method<&BKNetClient::PacketAddS>("PacketAddS")
        .Method<&BKNetClient::PacketAddSL>("PacketAddSL")
        .Method<&BKNetClient::PacketAddBinaryS>("PacketAddBinaryS")
        .Method<&BKNetClient::PacketSend>("PacketSend")
        .Method<&BKNetClient::NakedSendBinaryS>("NakedSendBinaryS")
        .Method<&BKNetClient::UnpackInt>("UnpackInt")
        .Method<&BKNetClient::UnpackString>("UnpackString")
        .Method<&BKNetClient::UnpackSL>("UnpackSL")
        .Method<&BKNetClient::UnpackBinaryString>("UnpackBinaryString")
        .Method<&BKNetClient::PacketJson>("PacketJson")
        .Method<&BKNetClient::UnPacketJson>("UnPacketJson")
        .Method<&BKNetClient::UnpackPS>("UnpackPS")
        .Method<&BKNetClient::Connect>("Connect")
        .Method<&BKNetClient::Disconnect>("Disconnect")
        .Method<&BKNetClient::IsConnected>("IsConnected")
        .Method<&BKNetClient::ProcessServerCommand>("ProcessServerCommand")
        .Method<&BKNetClient::PacketAddLuaBinaryS>("PacketAddLuaBinaryS")
        .Method<&BKNetClient::UnPacketLuaBinaryS>("UnPacketLuaBinaryS")
        .Method<&BKNetClient::PacketAddLuaS>("PacketAddLuaS")
        .Method<&BKNetClient::PacketAddLuaSLen>("PacketAddLuaSLen")
        .Method<&BKNetClient::SetProxy>("SetProxy")
        .Method<&BKNetClient::SetErrorHandler>("SetErrorHandler")
        .Method<&BKNetClient::SetClientMaxPackSize>("SetClientMaxPackSize")
        .Method<&BKNetClient::GetPacketData>("GetPacketData")
        .New();

    // The callback type NetMsgDelegate is added under this same name by BindOwnCallbacks, so
    // renaming the class for scripts means changing both places.
    module.Class<XBPublicProtocol, Singleton<XBPublicProtocol>>("XBPublicProtocol")
        .Method<&XBPublicProtocol::Init>("Init")
        .Method<&XBPublicProtocol::RegisterMsgHandler>("RegisterMsgHandler")
        .Method<&XBPublicProtocol::UnRegisterMsgHandler>("UnRegisterMsgHandler")
        .Method<&XBPublicProtocol::GS2CPublic>("GS2CPublic")
        .New();

    // GetToken has two overloads, told apart by Pick: three ints and a string, or one shared
    // KtxParam. GetIpAndPort returns both values together in C++; the lambda unpacks them with
    // std::tie into two reference parameters, the address first and the port second. It calls the
    // function without an object, and the class has no New row.
    module.Class<KTXController>("KTXController")
        .Method<Lua::Pick<void(int, int, int, const std::string&)>(&KTXController::GetToken),
                Lua::Pick<void(std::shared_ptr<KTX::KtxParam>)>(&KTXController::GetToken)>("GetToken")
        .Method<[](std::string& ip, int& port) { std::tie(ip, port) = KTXController::GetIpAndPort(); }>("GetIpAndPort")
        .Method<&KTXController::AccessDelay>("AccessDelay")
        .Method<&KTXController::GameTerminate>("GameTerminate")
        .Method<&KTXController::CopyKTX>("CopyKTX")
        .Variable<&KTXController::sToken>("sToken")
        .Variable<&KTXController::OnToKenSucceedCallback>("OnToKenSucceedCallback")
        .Variable<&KTXController::OnToKenFailedCallback>("OnToKenFailedCallback");

    // Unlike KTXController this one has New, so scripts can make an instance. bInit is bound by
    // its address alone, with no separate setter.
    module.Class<QueueManager>("QueueManager")
        .Method<&QueueManager::Init>("Init")
        .Method<&QueueManager::GetQueueInfoCB>("GetQueueInfoCB")
        .Method<&QueueManager::GS2CLeaveQueueCB>("GS2CLeaveQueueCB")
        .Method<&QueueManager::C2GSCancelQueue>("C2GSCancelQueue")
        .New()
        .Variable<&QueueManager::bInit>("bInit");
}

}  // namespace Bindings
