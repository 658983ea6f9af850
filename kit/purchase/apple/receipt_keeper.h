#pragma once

#include <deque>
#include <optional>

#include "kit/purchase/apple/detail_item.h"
#include "kit/purchase/kept_receipts.h"
#include "kit/purchase/log_util.h"

namespace BKPublic::Purchasing::Apple {

// Brings receipts to the server. Order and receipt lie in the device's key store from the payment on, until
// the server has confirmed them.
class ReceiptKeeper : public Engine::Object {
public:
    void SetChannel(const std::string& channel);  // Before everything else.

    void KeepOrder(const std::string& order) const;  // The one that is being paid.
    void ToConsume(const std::string& productID, const std::string& receipt);
    void ToConsumeLocal();

    // The product's details came, or didn't. They go with its receipt.
    void OnDetails(const std::optional<DetailItem>& detail);

    bool IsKill = true;  // No payment was started since the app was.

private:
    void Send(const KeptReceipts::Entry& entry, const std::optional<DetailItem>& detail);
    void OnSendPayResultReply(const std::string& orderID);
    KeptReceipts Kept() const { return {receiptKey, orderKey}; }

    LogUtil Logger{"Apple Purchase"};
    std::string orderKey, receiptKey;
    std::deque<KeptReceipts::Entry> waitForDetails;
};

}  // namespace BKPublic::Purchasing::Apple
