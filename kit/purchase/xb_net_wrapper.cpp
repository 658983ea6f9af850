#include "kit/purchase/xb_net_wrapper.h"

#include "kit/foundation/log/pub_log.h"
#include "kit/net/received_message.h"
#include "kit/purchase/log_util.h"
#include "kit/purchase/net_helper.h"

namespace BKPublic::Purchasing {
namespace {

const LogUtil wrapperLog("XelBor NetWrapper");

}  // namespace

void XBNetWrapper::S2CGamePublic(const std::shared_ptr<XB::NetInterface>& net) {
    using namespace XB::GS2C;
    XB::ReceivedMessage message(*net);
    wrapperLog.Log("S2CGamePublic: SubIndex={0}", message.SubCommand());
    auto refuse = [](const PurchaseFailed& refusal) {
        wrapperLog.Log("(优先使用新协议)S2CPurchaseFailed: payType={0}, errorCode={1}", refusal.payType,
                       refusal.error);
        NetHelper::OnS2CGetOrderFailed(BKStore(refusal.payType), OrderError(refusal.error));
    };
    message.On<PurchaseFailed>(refuse);
    message.On<PurchaseFailedNew>([](const PurchaseFailedNew& refusal) {
        wrapperLog.Log("S2CPurchaseFailed: payType={0}, errorCode={1}", refusal.payType, refusal.error);
        NetHelper::OnS2CGetOrderFailed(BKStore(refusal.payType), OrderError(refusal.error));
    });
    message.On<OrderGranted>([](const OrderGranted& order) {
        wrapperLog.Log("S2CGetOrderInfoNew: payType={0}", order.payType);
        NetHelper::OnS2CGetOrderSucceed(order);
    });
    message.On<OrderReceived>([](const OrderReceived& notice) {
        wrapperLog.Log("S2CNoticeOrderReceived: payType={0},orderID={1}", notice.payType, notice.order);
        NetHelper::OnS2CGetReply(BKStore(notice.payType), notice.order, ReceiptAnswer::Delivered);
    });
    message.On<SteamOrderCompleted>([](const SteamOrderCompleted& result) {
        wrapperLog.Log("S2CCompleteOrderSteamResult: errorCode={0}", result.error);
        NetHelper::OnS2CCompleteOrderSteamResult(result.error);
    });
    message.On<OrderResult>([](const OrderResult& result) {
        wrapperLog.Log("S2CGetOrderResult: payType={0},retCode={1},orderID={2}", result.payType, result.code,
                       result.order);
        if (result.code)
            NetHelper::OnS2CGetReply(BKStore(result.payType), result.order, ReceiptAnswer::Refused);
    });
    // These are only of interest to who reads the log.
    message.On<PayResult>(
        [](const PayResult& result) { wrapperLog.Log("S2CGetPayResult: szfCode={0}", result.code); });
    message.On<UnfinishedOrder>([](const UnfinishedOrder& notice) {
        wrapperLog.Log("S2CNoticeUnfinishedOrderReceived: payType={0},retCode={1}", notice.payType,
                       notice.code);
    });
    message.On<BirthInfo>(
        [](const BirthInfo& result) { wrapperLog.Log("S2CBirthInfo ret = {0}", result.result); });
    message.On<RemoveReceipt>([](const RemoveReceipt& notice) {
        wrapperLog.Log("S2CRemoveRecepit: {0} bytes", notice.receipt.size());
    });
    if (message.Taken()) return;
    PubLog("iap.base").Error("SubIndex = {0} is unknow", message.SubCommand());
    refuse(PNet::Read<PurchaseFailed>(*net));
}

}  // namespace BKPublic::Purchasing
