#pragma once

#include <deque>
#include <map>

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

enum class ReceiptAnswer { Delivered, Refused };

// The road of every purchase between its store and the server: an order before the player pays, the receipt
// afterwards, and the server's word that the player has the goods.
class NetHelper {
public:
    using Order = XB::GS2C::OrderGranted;
    using OrderSucceed = Engine::Delegate<void(const Order& order), struct OrderSucceedName>;
    using OrderFailed = Engine::Delegate<void(OrderError error), struct OrderFailedName>;
    using Replied = Engine::Delegate<void(const std::string& orderID, ReceiptAnswer), struct RepliedName>;

    static constexpr float GetOrdetTimeout = 10;  // So long a player waits,
    static constexpr float LongestAnswer = 60;    // and so long one who has paid, because nobody watches.

    static inline DeviceType DeviceType = DeviceType::AndroidPhone;
    static inline bool IsJailbroken = false;

    static void SetNetObj(std::shared_ptr<XBNetWrapper> net);  // Starts anew.
    static void ConnectionReplaced();  // No answer can come any more, so all requests fail.

    // An answer doesn't say which request it belongs to. So one request is with the server at a time, and the
    // next one waits until that is answered, even when its player was told before that it failed. Only a
    // server that is silent for LongestAnswer has lost it. The order's id comes as the store needs it.
    enum class Paid { No, Yes };
    static void GetOrder(BKStore payType, const Product& product, const OrderSucceed& succeed,
                         const OrderFailed& failed, Paid paid = Paid::No);

    // Each store hears of its own orders alone, by the last reply that it handed in.
    static void SendPayResult(BKStore payType, const std::string& receipt, const std::string& orderID,
                              const std::optional<ExtraInfo>& extInfo, const Replied& reply);

    static void SetBirthInfo(const std::string& sArea, const std::string& sCurrencySymbol);
    static void CompleteOrderSteam(int appID, const std::string& itemID, int quantity,
                                   const Engine::Delegate<void(int errorCode)>& callback);

    // What the server answers.
    static void OnS2CGetOrderSucceed(Order order);
    static void OnS2CGetOrderFailed(BKStore payType, OrderError error);
    static void OnS2CGetReply(BKStore payType, const std::string& orderID, ReceiptAnswer answer);
    static void OnS2CCompleteOrderSteamResult(int errorCode);

private:
    struct Request {
        XB::C2GS::GetOrder message;
        OrderSucceed succeed;
        OrderFailed failed;
        bool givenUp = false;
    };

    static void SendFirst();
    static bool IsAwaited(BKStore payType);
    static std::shared_ptr<Request> TakeFirst();
    static std::shared_ptr<Request> TakeAnswered(BKStore payType);
    static void GiveUp(Request& request);

    static inline std::shared_ptr<XBNetWrapper> IAPNet;
    static inline std::deque<std::shared_ptr<Request>> requests;  // The first one is with the server.
    static inline std::map<std::string, int> granted;  // Orders of this connection, and for what product.
    static inline std::map<BKStore, Replied> ResultReplyFuncDict;
    static inline Engine::Delegate<void(int errorCode)> CompleteOrderSteamResult;
};

}  // namespace BKPublic::Purchasing
