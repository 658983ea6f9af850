#include "kit/purchase/net_helper.h"

#include "kit/foundation/time/timer_manager.h"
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
    granted.clear();
    for (const auto& lost : std::exchange(requests, {})) GiveUp(*lost);
}

void NetHelper::GetOrder(BKStore payType, const Product& product, const OrderSucceed& succeed,
                         const OrderFailed& failed, Paid paid) {
    if (!Engine::Need(IAPNet).IsConnected()) return failed(OrderError::Maintenance);
    requests.push_back(std::make_shared<Request>(Describe(payType, product), succeed, failed));
    if (paid == Paid::No)
        TimerManager::Instance()->AddTimer(
            GetOrdetTimeout, false,
            [asked = std::weak_ptr(requests.back())] {
                if (auto request = asked.lock()) GiveUp(*request);
            },
            Engine::Pace::Real);
    if (requests.size() == 1) SendFirst();
}

// Tells a player who waits no longer. What is with the server stays in the way of the others.
void NetHelper::GiveUp(Request& request) {
    if (!std::exchange(request.givenUp, true)) request.failed(OrderError::Maintenance);
}

void NetHelper::SendFirst() {
    while (!requests.empty() && requests.front()->givenUp) requests.pop_front();
    if (requests.empty()) return;
    const auto& message = requests.front()->message;
    helperLog.Log("C2SGetOrder(Index_6): payType={0}, buyType={1}, price={2}, currency={3}", message.payType,
                  message.product, message.price, message.currency);
    IAPNet->Send(message);
    TimerManager::Instance()->AddTimer(
        LongestAnswer, false,
        [sent = std::weak_ptr(requests.front())] {
            if (!sent.expired()) GiveUp(*TakeFirst());
        },
        Engine::Pace::Real);
}

std::shared_ptr<NetHelper::Request> NetHelper::TakeFirst() {
    auto first = std::move(requests.front());
    requests.pop_front();
    SendFirst();
    return first;
}

bool NetHelper::IsAwaited(BKStore payType) {
    return !requests.empty() && requests.front()->message.payType == static_cast<int>(payType);
}

// The request that an answer is for, unless that was given up.
std::shared_ptr<NetHelper::Request> NetHelper::TakeAnswered(BKStore payType) {
    auto request = IsAwaited(payType) ? TakeFirst() : nullptr;
    if (request && !request->givenUp) return request;
    helperLog.Log("an answer for payType={0} came too late", static_cast<int>(payType));
    return nullptr;
}

void NetHelper::OnS2CGetOrderSucceed(Order order) {
    auto payType = BKStore(order.payType);
    if (IsAwaited(payType) && !order.order.empty()) {  // Services need no name for it.
        int product = requests.front()->message.product;
        if (granted.try_emplace(order.order, product).first->second != product)
            return helperLog.Log("an order for payType={0} came twice", order.payType);
    }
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
    Engine::Need(IAPNet).Send(message);
}

void NetHelper::OnS2CGetReply(BKStore payType, const std::string& orderID, ReceiptAnswer answer) {
    auto reply = ResultReplyFuncDict.find(payType);
    if (reply != ResultReplyFuncDict.end()) reply->second(orderID, answer);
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
