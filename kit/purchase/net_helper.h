#pragma once

#include <deque>
#include <map>

#include "kit/foundation/time/timer_manager.h"
#include "kit/purchase/bk_store.h"
#include "kit/purchase/product.h"
#include "kit/purchase/xb_net_wrapper.h"

namespace BKPublic::Purchasing {

// Facts of device and product that go with a receipt.
struct ExtraInfo {
    std::string killapp, symbol, currencycode, country, lang, root, device, osver;

    void Fields(auto& io) {
        io("killapp", killapp);
        io("symbol", symbol);
        io("currencycode", currencycode);
        io("country", country);
        io("lang", lang);
        io("root", root);
        io("device", device);
        io("osver", osver);
    }
};

// The road of every purchase between its store and the server: an order before the player pays, the receipt
// afterwards, and the server's word that the player has the goods.
class NetHelper {
public:
    using Order = XB::GS2C::OrderGranted;
    using OrderSucceed = Engine::Delegate<void(const Order& order), struct OrderSucceedName>;
    using OrderFailed = Engine::Delegate<void(OrderError error), struct OrderFailedName>;
    using Replied = Engine::Delegate<void(const std::string& orderID), struct RepliedName>;

    static constexpr float GetOrdetTimeout = 10;

    static inline DeviceType DeviceType = DeviceType::AndroidPhone;
    static inline bool IsJailbroken = false;

    static void SetNetObj(std::shared_ptr<XBNetWrapper> net);  // Starts anew.
    static void ConnectionReplaced();  // No answer can come any more, so all requests fail.

    // An answer doesn't say which request it belongs to. So one request is with the server at a time, and the
    // next one waits until it is answered or was given up. The order's id comes as the store needs it.
    static void GetOrder(BKStore payType, const Product& product, const OrderSucceed& succeed,
                         const OrderFailed& failed);

    // Each store hears of its own orders alone, by the last reply that it handed in.
    static void SendPayResult(BKStore payType, const std::string& receipt, const std::string& orderID,
                              const std::optional<ExtraInfo>& extInfo, const Replied& reply);

    static void SetBirthInfo(const std::string& sArea, const std::string& sCurrencySymbol);
    static void CompleteOrderSteam(int appID, const std::string& itemID, int quantity,
                                   const Engine::Delegate<void(int errorCode)>& callback);

    // What the server answers.
    static void OnS2CGetOrderSucceed(Order order);
    static void OnS2CGetOrderFailed(BKStore payType, OrderError error);
    static void OnS2CGetReply(BKStore payType, const std::string& orderID);
    static void OnS2CCompleteOrderSteamResult(int errorCode);

private:
    struct Request {
        XB::C2GS::GetOrder message;
        OrderSucceed succeed;
        OrderFailed failed;
    };

    static void SendFirst();
    static Request TakeFirst();
    static std::optional<Request> TakeAnswered(BKStore payType);
    static void OnTimerFailed();

    static inline std::shared_ptr<XBNetWrapper> IAPNet;
    static inline std::deque<Request> requests;  // The first one is with the server.
    static inline std::shared_ptr<PubTimer> timer;
    static inline int due = 0;           // Answers that the server still owes on this connection,
    static inline bool skipped = false;  // and whether one came that wasn't for the first request.
    static inline std::map<BKStore, Replied> ResultReplyFuncDict;
    static inline Engine::Delegate<void(int errorCode)> CompleteOrderSteamResult;
};

}  // namespace BKPublic::Purchasing
