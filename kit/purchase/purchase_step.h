#pragma once

#include "kit/purchase/net_helper.h"

namespace BKPublic::Purchasing {

// The one purchase that a store has under way, from the request for its order to the result of the payment.
class PurchaseStep {
public:
    explicit PurchaseStep(BKStore store) : store_(store) {}

    bool IsRunning() const { return bought_ != nullptr; }
    const Product& Bought() const { return Engine::Need(bought_); }

    // Neither is called after the purchase was stopped.
    void Start(const Product& product, const NetHelper::OrderSucceed& succeed,
               const NetHelper::OrderFailed& failed) {
        bought_ = std::make_shared<Product>(product);
        auto unlessStopped = [purchase = std::weak_ptr(bought_)](const auto& tell) {
            return [=](const auto& answer) {
                if (!purchase.expired()) tell(answer);
            };
        };
        NetHelper::GetOrder(store_, product, unlessStopped(succeed), unlessStopped(failed));
    }
    void Stop() { bought_ = nullptr; }

private:
    BKStore store_;
    std::shared_ptr<Product> bought_;
};

}  // namespace BKPublic::Purchasing
