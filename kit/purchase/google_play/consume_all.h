#pragma once

#include <vector>

#include "kit/purchase/paid_receipts.h"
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
    ConsumeAll(Java::Object native, const LogUtil& logger);

    void ToConsume() const { NativeObj.Call("QueryAll"); }
    void OnQueryResult(const std::vector<QueryItem>& items);
    void SetAllProduct(const Products& products) { receipts.SetProducts(products); }

private:
    void OnDelivered(const PaidReceipts::Payment& payment) const;

    Java::Object NativeObj;
    const LogUtil& Logger;
    PaidReceipts receipts{BKStore::GooglePlay, Logger};
};

}  // namespace BKPublic::Purchasing::GooglePlay
