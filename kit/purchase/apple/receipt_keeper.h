#pragma once

#include <deque>
#include <optional>
#include <set>

#include "kit/purchase/apple/detail_item.h"
#include "kit/purchase/kept_receipts.h"
#include "kit/purchase/paid_receipts.h"

namespace BKPublic::Purchasing::Apple {

// Brings receipts to the server. They lie in the device's key store from the payment on, until the server has
// confirmed them. The store holds the payment just as long, for a key store may be put back to an older copy.
class ReceiptKeeper : public Engine::Object {
public:
    ReceiptKeeper();

    void SetChannel(const std::string& channel);  // Before everything else.

    // The player is about to pay for it. That may take days, when a parent has to approve it.
    void KeepOrder(const std::string& productID, const std::string& order);
    void CancelOrder(const std::string& productID) { kept->Cancel(productID); }
    bool ToConsume(const std::string& productID, const std::string& receipt);  // False for an old one.
    void ToConsumeLocal();
    // A payment whose order went to another one gets an order of its own. That needs the list of products.
    void SetProducts(const Products& products) { receipts.SetProducts(products); }

    // The product's details came, or didn't. They go with its receipt.
    void OnDetails(const std::optional<DetailItem>& detail);

    bool IsKill = true;  // No payment was started since the app was.

private:
    using Entry = KeptReceipts::Entry;

    void Send(const Entry& entry, const std::optional<DetailItem>& detail);
    void OnFreshOrder(const PaidReceipts::Payment& payment);
    void OnDelivered(const PaidReceipts::Payment& payment);

    LogUtil Logger{"Apple Purchase"};
    std::string channel;
    std::optional<KeptReceipts> kept;
    PaidReceipts receipts{BKStore::AppleAppStore, Logger};
    std::deque<std::string> waitForDetails;  // Receipts,
    std::set<std::string> heard;             // and all that the library told of.
};

}  // namespace BKPublic::Purchasing::Apple
