/*
 * Reports the purchases found by a query to the server and consumes each in the store once
 * PaidReceipts tells of its delivery. The purchase token serves as the payment's ID all the way,
 * because the store needs it at the end.
 */
#include "kit/purchase/google_play/consume_all.h"

#include "kit/purchase/define.h"

using Engine::Json;

namespace BKPublic::Purchasing::GooglePlay {
namespace {

// A receipt holds the purchase's data as a text of its own.
bool IsPending(const std::string& receipt, const LogUtil& logger) {
    constexpr int pending = 4;
    auto data = Json::Parse(Json::Parse(receipt).value_or(Json())["data"].ToText());
    if (!data) {
        // Unreadable data counts as not pending, so such a purchase is still reported.
        logger.Log("Try to get purchaseState Failed");
        return false;
    }
    const Json& state = (*data)["purchaseState"];
    // The state may be a number or a text: 4 and "4" both count as pending.
    return state.ToInteger(Engine::ParseNumber<int>(state.ToText()).value_or(0)) == pending;
}

}  // namespace

// The logger is held by reference and has to outlive this object.
ConsumeAll::ConsumeAll(Java::Object native, const LogUtil& logger)
    : NativeObj(std::move(native)), Logger(logger) {
    receipts.onDelivered = {this, &ConsumeAll::OnDelivered};
}

void ConsumeAll::OnQueryResult(const std::vector<QueryItem>& items) {
    for (const QueryItem& item : items)
        if (!item.receipt.empty() && !IsPending(item.receipt, Logger))
            receipts.Report({.id = item.token,
                             .product = item.sku,
                             .order = item.order,
                             .receipt = Cryptography::Des::Encrypt(item.receipt, Define::ENC_STR())});
}

void ConsumeAll::OnDelivered(const PaidReceipts::Payment& payment) const {
    NativeObj.Call("Consume", Java::TextList{payment.product}, Java::TextList{payment.id});
}

}  // namespace BKPublic::Purchasing::GooglePlay
