#pragma once

#include <map>
#include <optional>

#include "kit/purchase/log_util.h"
#include "kit/purchase/net_helper.h"

namespace BKPublic::Purchasing {

// Tells the server of what was paid in one store. A payment without an order gets a fresh one, and so does
// one whose order the server refuses. That happens once in each run of the app, because some payments are
// refused for good.
class PaidReceipts : public Engine::Object {
public:
    struct Payment {
        std::string id;       // Tells it apart from all others of its store.
        std::string product;  // As the store calls it.
        std::string order;    // In the form that goes to the server, as the receipt.
        std::string receipt;
        std::optional<ExtraInfo> details;
    };

    // Only what the game sells can get an order.
    PaidReceipts(BKStore store, const LogUtil& logger) : store_(store), Logger(logger) {}

    Engine::Delegate<void(const Payment& payment)> onDelivered, onFreshOrder;

    void Report(const Payment& payment);
    void SetProducts(const Products& products);  // All that are known by now.

private:
    void RegainOrder(const Payment& payment);
    void OnAnswer(const std::string& orderID, ReceiptAnswer answer);

    BKStore store_;
    const LogUtil& Logger;
    Products AllProduct;
    std::map<std::string, Payment> reported;         // By order, until the server answers.
    std::map<std::string, std::string> freshOrders;  // By payment; empty while the server is asked.
    std::map<std::string, Payment> unknown;          // They wait for the products.
};

}  // namespace BKPublic::Purchasing
