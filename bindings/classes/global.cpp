#include "bindings/modules.h"
#include "frame/update/review_repairer.h"
#include "frame/update/version_manager.h"
#include "game/account/account_system_manager.h"
#include "game/net/ktx_controller.h"
#include "game/net/queue_manager.h"
#include "game/startup/kq_interface.h"
#include "game/startup/launch_tip.h"
#include "game/startup/loading_ani_controller.h"
#include "kit/net/bk_net_client.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/social/privacy_helper.h"
#include "presentation/language/language_item.h"
#include "presentation/text/hyperlink_text.h"
#include "script/lua/any_value.h"

namespace Bindings::Classes {

using namespace BKPublic;
using DAvevorizi::KQInterface;

void global(const Lua::Module& global) {
    global.Class<BKGameBoard>("BKGameBoard")
        .Method<&BKGameBoard::OpenBKGameBoard>("OpenBKGameBoard")
        .Method<&BKGameBoard::OpenCustomizeBKGameBoard>("OpenCustomizeBKGameBoard")
        .Method<&BKGameBoard::OpenPrivacyGameBoad>("OpenPrivacyGameBoad")
        .Method<&BKGameBoard::OpenBKGameBoardByBrowser>("OpenBKGameBoardByBrowser")
        .Method<&BKGameBoard::CloseGameboard>("CloseGameboard")
        .New();

    global.Class<PrivacyHelper, MonoSingleton<PrivacyHelper>>("PrivacyHelper")
        .Method<&PrivacyHelper::OpenPrivacy>("OpenPrivacy")
        .Method<&PrivacyHelper::CheckPrivacy>("CheckPrivacy")
        .Method<&PrivacyHelper::Close>("Close");

    global.Class<LoadingAniController, Engine::Component>("LoadingAniController")
        .Method<&LoadingAniController::AddListener>("AddListener")
        .Method<&LoadingAniController::Run>("Run")
        .Method<&LoadingAniController::Stop>("Stop")
        .Method<&LoadingAniController::OnTipShow>("OnTipShow")
        .Method<&LoadingAniController::OnStartBoomStar>("OnStartBoomStar")
        .Method<&LoadingAniController::OnAnimStop>("OnAnimStop")
        .Method<&LoadingAniController::OnFinish>("OnFinish");

    global.Class<VersionManager>("VersionManager")
        .Method<&VersionManager::LoadLocalVersion>("LoadLocalVersion")
        .Method<&VersionManager::IsTheLastestCommonVersion>("IsTheLastestCommonVersion")
        .Method<&VersionManager::LoadEngineVersion>("LoadEngineVersion")
        .Method<&VersionManager::MoveEngineIniToLocal>("MoveEngineIniToLocal")
        .Method<&VersionManager::SetRemoteCommonVersion>("SetRemoteCommonVersion")
        .Method<&VersionManager::SetReviewVersion>("SetReviewVersion")
        .Method<&VersionManager::IsReviewVersionValid>("IsReviewVersionValid")
        .Method<&VersionManager::IsReviewVersion>("IsReviewVersion")
        .New()
        .Variable<&VersionManager::firstTimeRun>("firstTimeRun")
        .Variable<&VersionManager::overInstallRun>("overInstallRun")
        .ReadOnly<&VersionManager::Instance>("Instance")
        .ReadOnly<&VersionManager::Ini>("Ini")
        .ReadOnly<&VersionManager::AppVersion>("AppVersion")
        .ReadOnly<&VersionManager::CommonVersion>("CommonVersion")
        .ReadOnly<&VersionManager::ReviewVersion>("ReviewVersion")
        .ReadOnly<&VersionManager::PatchVersion>("PatchVersion");

    global.Class<ReviewRepairer, DAvevorizi::MonoSingleton<ReviewRepairer>>("ReviewRepairer")
        .Method<&ReviewRepairer::Repair>("Repair")
        .Method<&ReviewRepairer::Retry>("Retry")
        .ReadOnly<&ReviewRepairer::Repairing>("Repairing")
        .ReadOnly<&ReviewRepairer::RepairDone>("RepairDone");

    global.Class<LaunchTip, Engine::Component>("LaunchTip")
        .Method<&LaunchTip::Open>("Open")
        .Method<&LaunchTip::Close>("Close")
        .Method<&LaunchTip::DestroySelf>("DestroySelf")
        .Method<&LaunchTip::SetText>("SetText")
        .Method<&LaunchTip::SetClose>("SetClose")
        .Method<&LaunchTip::SetBtnLeft>("SetBtnLeft")
        .Method<&LaunchTip::SetBtnCenter>("SetBtnCenter")
        .Method<&LaunchTip::SetBtnRight>("SetBtnRight")
        .Variable<&LaunchTip::btn_close>("btn_close");

    global.Class<LanguageFontSwitch, Engine::Component>("LanguageFontSwitch");

    global.Class<BKNetClient, XB::NetInterface>("BKNetClient")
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
        .Method<[](BKNetClient& client, int length) { return ToBytes(client.UnpackBinaryString(length)); }>(
            "UnpackBinaryString")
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

    global.Class<XBPublicProtocol, Singleton<XBPublicProtocol>>("XBPublicProtocol")
        .Method<&XBPublicProtocol::Init>("Init")
        .Method<&XBPublicProtocol::RegisterMsgHandler>("RegisterMsgHandler")
        .Method<&XBPublicProtocol::UnRegisterMsgHandler>("UnRegisterMsgHandler")
        .Method<&XBPublicProtocol::GS2CPublic>("GS2CPublic")
        .New();

    global.Class<KQInterface, DAvevorizi::Singleton<KQInterface>>("KQInterface")
        .New()
        .Method<&KQInterface::GetNetObj>("GetNetObj")
        .Method<&KQInterface::GetGameGate>("GetGameGate")
        .Method<&KQInterface::GetRoleName>("GetRoleName")
        .Method<&KQInterface::GetRoleID>("GetRoleID")
        .Method<&KQInterface::GetAccountID>("GetAccountID")
        .Method<&KQInterface::GetGameID>("GetGameID")
        .Method<&KQInterface::GetKServerID>("GetKServerID")
        .Method<&KQInterface::IsInnerNet>("IsInnerNet")
        .Method<&KQInterface::IsMiddleNet>("IsMiddleNet")
        .Method<&KQInterface::IsOutTest>("IsOutTest")
        .Method<&KQInterface::IsOverseas>("IsOverseas")
        .Method<&KQInterface::IsVarrowGame>("IsVarrowGame")
        .Method<&KQInterface::GetLanguage>("GetLanguage")
        .Method<&KQInterface::ShowPrompt>("ShowPrompt")
        .Method<&KQInterface::GetServerName>("GetServerName")
        .Method<&KQInterface::GetUploadName>("GetUploadName")
        .Method<&KQInterface::GetPlatForm>("GetPlatForm")
        .Method<&KQInterface::GetAppVersion>("GetAppVersion")
        .Method<&KQInterface::GetScriptVersion>("GetScriptVersion")
        .Method<&KQInterface::GetPatchVersion>("GetPatchVersion")
        .Method<&KQInterface::GetClientName>("GetClientName")
        .Method<&KQInterface::GetCCID>("GetCCID")
        .Method<&KQInterface::GetGSID>("GetGSID")
        .Method<&KQInterface::GetKTXToken>("GetKTXToken")
        .Method<&KQInterface::GetUID>("GetUID")
        .Method<&KQInterface::GetLan>("GetLan")
        .Method<&KQInterface::ChangeGSID>("ChangeGSID")
        .Method<&KQInterface::GetDeviceAccount>("GetDeviceAccount")
        .Method<&KQInterface::IsLoginSuccess>("IsLoginSuccess")
        .Method<&KQInterface::GetDeviceUniqueID>("GetDeviceUniqueID")
        .Method<&KQInterface::GetServerTime>("GetServerTime")
        .Method<&KQInterface::IsOffline>("IsOffline")
        .Method<&KQInterface::LoadSprite>("LoadSprite");

    global.Class<KTXController>("KTXController")
        .Method<Lua::Pick<void(int, int, int, const std::string&)>(&KTXController::GetToken),
                Lua::Pick<void(std::shared_ptr<KTX::KtxParam>)>(&KTXController::GetToken)>("GetToken")
        .Method<[](std::string& ip, int& port) { std::tie(ip, port) = KTXController::GetIpAndPort(); }>("GetIpAndPort")
        .Method<&KTXController::AccessDelay>("AccessDelay")
        .Method<&KTXController::GameTerminate>("GameTerminate")
        .Method<&KTXController::CopyKTX>("CopyKTX")
        .Variable<&KTXController::sToken>("sToken")
        .Variable<&KTXController::OnToKenSucceedCallback>("OnToKenSucceedCallback")
        .Variable<&KTXController::OnToKenFailedCallback>("OnToKenFailedCallback");

    global.Class<AccountSystemManager>("AccountSystemManager")
        .Method<&AccountSystemManager::GetAccount>("GetAccount")
        .Method<&AccountSystemManager::Destroy>("Destroy")
        .New();

    global.Class<QueueManager>("QueueManager")
        .Method<&QueueManager::Init>("Init")
        .Method<&QueueManager::GetQueueInfoCB>("GetQueueInfoCB")
        .Method<&QueueManager::GS2CLeaveQueueCB>("GS2CLeaveQueueCB")
        .Method<&QueueManager::C2GSCancelQueue>("C2GSCancelQueue")
        .New()
        .Variable<&QueueManager::bInit>("bInit");

    global.Class<HyperlinkText, Engine::Label>("HyperlinkText")
        .Method<&HyperlinkText::MarkVertices>("SetVerticesDirty")
        .Method<&HyperlinkText::OnPointerClick>("OnPointerClick")
        .Event<&HyperlinkText::onHrefClick>("OnHrefClick");
}

}  // namespace Bindings::Classes
