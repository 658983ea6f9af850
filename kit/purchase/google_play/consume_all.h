#pragma once

#include <map>
#include <set>
#include <vector>

#include "kit/purchase/log_util.h"
#include "kit/purchase/product.h"
#include "native/bridge/java.h"

namespace BKPublic::Purchasing::GooglePlay {

// A purchase that the player paid and the store still holds.
struct QueryItem {
    std::string sku, order, token, receipt;

    void Fields(auto& io) {
        io("sku", sku);
        io("order", order);
        io("token", token);
        io("receipt", receipt);
    }
};

// Brings every paid purchase to the server, also one from before a crash, and uses it up in the store when
// the server has confirmed it. Until then the store keeps it for the next time.
class ConsumeAll : public Engine::Object {
public:
    ConsumeAll(Java::Object native, const LogUtil& logger, const Products& allProducts)
        : NativeObj(std::move(native)), Logger(logger), AllProduct(allProducts) {}

    bool IsRunning = false;  // It waits for the list of purchases.

    void ToConsume();
    void OnQueryResult(const std::vector<QueryItem>& items);

private:
    void RegainOrder(const QueryItem& item);
    void Report(const QueryItem& item, const std::string& order);
    void OnWebValidFinish(const std::string& orderID);

    Java::Object NativeObj;
    const LogUtil& Logger;
    const Products& AllProduct;
    std::map<std::string, QueryItem> reported;  // By order, until the server confirms it.
    std::set<std::string> regaining;            // Tokens of purchases for which an order was asked.
};

}  // namespace BKPublic::Purchasing::GooglePlay
