#include "kit/purchase/paid_receipts.h"

#include <algorithm>

namespace BKPublic::Purchasing {

void PaidReceipts::SetProducts(const Products& products) {
    AllProduct = products;
    for (const auto& [id, payment] : std::exchange(unknown, {})) RegainOrder(payment);
}

void PaidReceipts::Report(const Payment& payment) {
    auto fresh = freshOrders.find(payment.id);
    const std::string order = fresh == freshOrders.end() ? payment.order : fresh->second;
    if (order.empty()) return RegainOrder(payment);
    reported[order] = payment;
    NetHelper::SendPayResult(store_, payment.receipt, order, payment.details,
                             {this, &PaidReceipts::OnAnswer});
}

void PaidReceipts::RegainOrder(const Payment& payment) {
    if (freshOrders.contains(payment.id)) return;
    auto product = std::ranges::find(AllProduct, payment.product, &Product::ProductID);
    if (product == AllProduct.end()) {
        unknown[payment.id] = payment;
        return;
    }
    Logger.Log("RegainOrder productID:{0}", payment.product);
    freshOrders[payment.id] = "";
    Engine::Ref<PaidReceipts> self = this;
    NetHelper::GetOrder(
        store_, **product,
        [=](const NetHelper::Order& order) {
            if (!self) return;
            self->Logger.Log("RegainOrder Success!");
            self->freshOrders[payment.id] = order.order;
            Payment renewed = payment;
            renewed.order = order.order;
            if (self->onFreshOrder) self->onFreshOrder(renewed);
            self->Report(renewed);
        },
        [=](OrderError error) {
            if (!self) return;
            self->Logger.Log("RegainOrderFailed payType:{0} errCode:{1}", static_cast<int>(self->store_),
                             static_cast<int>(error));
            self->freshOrders.erase(payment.id);
        },
        NetHelper::Paid::Yes);
}

void PaidReceipts::OnAnswer(const std::string& orderID, ReceiptAnswer answer) {
    auto answered = reported.extract(orderID);
    if (!answered) return;
    if (answer == ReceiptAnswer::Refused) return RegainOrder(answered.mapped());
    onDelivered(answered.mapped());
}

}  // namespace BKPublic::Purchasing
