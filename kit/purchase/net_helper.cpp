#include "kit/purchase/net_helper.h"

#include "kit/foundation/util.h"
#include "kit/purchase/define.h"
#include "kit/purchase/log_util.h"

namespace BKPublic::Purchasing {

const Engine::SettingsGroup<PurchaseKeys> purchaseKeys("purchase");

namespace {

const LogUtil helperLog("NetHelper");

XB::C2GS::GetOrder Describe(BKStore payType, const Product& product) {
    XB::C2GS::GetOrder request{.payType = static_cast<int>(payType),
                               .product = product.BuyID,
                               .device = static_cast<int>(NetHelper::DeviceType)};
    if (payType == BKStore::AppleAppStore || payType == BKStore::GooglePlay)
        request.price = product.Price.WithCents();
    if (payType == BKStore::AppleAppStore) request.currency = Util::char2byteString(product.CurrencySymbol);
    if (payType == BKStore::GooglePlay) request.currency = product.ISOCurrencyCode;
    if (payType == BKStore::AppleAppStore || payType == BKStore::SteamPay)
        request.currencyCode = product.ISOCurrencyCode;
    if (payType == BKStore::WxPay) request.wxtype = "APP";
    return request;
}

// The server enciphers every order. Some stores give it back under the key of the receipts, one in clear, and
// the others as it is.
std::string OrderFor(BKStore payType, const std::string& order) {
    using Cryptography::Des;
    switch (payType) {
        case BKStore::AppleAppStore:
        case BKStore::GooglePlay:
        case BKStore::SteamPay:
            return Des::Encrypt(Des::Decrypt(order, Define::DEC_STR()), Define::ENC_STR());
        case BKStore::HuaWei:
            return Des::Decrypt(order, Define::DEC_STR());
        default:
            return order;
    }
}

}  // namespace

void NetHelper::SetNetObj(std::shared_ptr<XBNetWrapper> net) {
    IAPNet = std::move(net);
    ResultReplyFuncDict.clear();
    CompleteOrderSteamResult = nullptr;
    ConnectionReplaced();
}

void NetHelper::ConnectionReplaced() {
    due = 0;
    if (requests.empty()) return;
    TimerManager::Instance()->RemoveTimer(timer);
    for (const Request& lost : std::exchange(requests, {})) lost.failed(OrderError::Maintenance);
}

void NetHelper::GetOrder(BKStore payType, const Product& product, const OrderSucceed& succeed,
                         const OrderFailed& failed) {
    if (!Engine::Need(IAPNet).IsConnected()) return failed(OrderError::Maintenance);
    requests.push_back({Describe(payType, product), succeed, failed});
    if (requests.size() == 1) SendFirst();
}

void NetHelper::SendFirst() {
    const auto& message = requests.front().message;
    helperLog.Log("C2SGetOrder(Index_6): payType={0}, buyType={1}, price={2}, currency={3}", message.payType,
                  message.product, message.price, message.currency);
    IAPNet->Send(message);
    ++due;
    skipped = false;
    timer = TimerManager::Instance()->AddTimer(GetOrdetTimeout, false, &NetHelper::OnTimerFailed);
}

NetHelper::Request NetHelper::TakeFirst() {
    TimerManager::Instance()->RemoveTimer(timer);
    auto first = std::move(requests.front());
    requests.pop_front();
    if (!requests.empty()) SendFirst();
    return first;
}

// The server answers in turn. As long as it owes more than one answer, they are for requests that were given
// up.
std::optional<NetHelper::Request> NetHelper::TakeAnswered(BKStore payType) {
    due = std::max(due - 1, 0);
    if (requests.empty()) return std::nullopt;
    if (due == 0 && requests.front().message.payType == static_cast<int>(payType)) return TakeFirst();
    helperLog.Log("an answer for payType={0} came too late", static_cast<int>(payType));
    skipped = true;
    return std::nullopt;
}

void NetHelper::OnTimerFailed() {
    if (skipped) due = 0;  // It left a request unanswered, and the answer that came was for this one.
    TakeFirst().failed(OrderError::Maintenance);
}

void NetHelper::OnS2CGetOrderSucceed(Order order) {
    auto payType = BKStore(order.payType);
    auto request = TakeAnswered(payType);
    if (!request) return;
    try {
        order.order = OrderFor(payType, order.order);
        request->succeed(order);
    } catch (const Engine::Error& error) {
        helperLog.Log("the order makes no sense: {0}", error.what());
        request->failed(OrderError::Unreadable);
    }
}

void NetHelper::OnS2CGetOrderFailed(BKStore payType, OrderError error) {
    if (auto request = TakeAnswered(payType)) request->failed(error);
}

void NetHelper::SendPayResult(BKStore payType, const std::string& receipt, const std::string& orderID,
                              const std::optional<ExtraInfo>& extInfo, const Replied& reply) {
    ResultReplyFuncDict[payType] = reply;
    XB::C2GS::SendPayResult message{static_cast<int>(payType), receipt, orderID, std::nullopt};
    if (extInfo) message.details = Engine::WriteValue(*extInfo).Write();
    Engine::Need(IAPNet).C2SSendPayResult(message);
}

void NetHelper::OnS2CGetReply(BKStore payType, const std::string& orderID) {
    auto reply = ResultReplyFuncDict.find(payType);
    if (reply != ResultReplyFuncDict.end()) reply->second(orderID);
}

void NetHelper::SetBirthInfo(const std::string& sArea, const std::string& sCurrencySymbol) {
    if (IAPNet) IAPNet->Send(XB::C2GS::SetBirthInfo{sArea, Util::char2byteString(sCurrencySymbol)});
}

void NetHelper::CompleteOrderSteam(int appID, const std::string& itemID, int quantity,
                                   const Engine::Delegate<void(int errorCode)>& callback) {
    CompleteOrderSteamResult = callback;
    Engine::Need(IAPNet).Send(XB::C2GS::CompleteOrderSteam{appID, itemID, quantity});
}

void NetHelper::OnS2CCompleteOrderSteamResult(int errorCode) {
    if (CompleteOrderSteamResult) CompleteOrderSteamResult(errorCode);
}

}  // namespace BKPublic::Purchasing
