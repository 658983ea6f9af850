#pragma once

#include <deque>
#include <optional>
#include <set>

#include "kit/purchase/apple/detail_item.h"
#include "kit/purchase/kept_receipts.h"
#include "kit/purchase/log_util.h"
#include "kit/purchase/product.h"

namespace BKPublic::Purchasing::Apple {

// Brings receipts to the server. They lie in the device's key store from the payment on, until the server has
// confirmed them.
class ReceiptKeeper : public Engine::Object {
public:
    explicit ReceiptKeeper(const Products& allProducts) : AllProducts(allProducts) {}

    void SetChannel(const std::string& channel);  // Before everything else.

    // The player is about to pay for it. That may take days, when a parent has to approve it.
    void KeepOrder(const std::string& productID, const std::string& order) const;
    void ToConsume(const std::string& productID, const std::string& receipt);
    void ToConsumeLocal();

    // A payment whose order went to another one gets an order of its own. That needs the list of products.
    void RegainOrders();

    // The product's details came, or didn't. They go with its receipt.
    void OnDetails(const std::optional<DetailItem>& detail);

    bool IsKill = true;  // No payment was started since the app was.

private:
    using Entry = KeptReceipts::Entry;

    void Send(const Entry& entry, const std::optional<DetailItem>& detail);
    void RegainOrder(const Entry& entry, const std::optional<DetailItem>& detail);
    void OnSendPayResultReply(const std::string& orderID);
    KeptReceipts Kept() const { return {receiptKey, orderKey}; }

    LogUtil Logger{"Apple Purchase"};
    const Products& AllProducts;
    std::string orderKey, receiptKey;
    std::deque<std::string> waitForDetails;  // Receipts,
    std::set<std::string> regaining;         // and those for which an order was asked.
};

}  // namespace BKPublic::Purchasing::Apple
