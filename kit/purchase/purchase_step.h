#pragma once

#include "engine/scene/world.h"
#include "kit/purchase/net_helper.h"

namespace BKPublic::Purchasing {

// The one purchase that a store has under way, from the request for its order to the result of the payment.
class PurchaseStep {
public:
    explicit PurchaseStep(BKStore store) : store_(store) {}

    bool IsRunning() const {
        return stage_ == Stage::Ordering || stage_ == Stage::Paying ||
               (stage_ == Stage::LetGo && IsOpening());
    }
    const Product& Bought() const { return Engine::Need(bought_); }

    // Neither is called after the purchase was stopped.
    void Start(const Product& product, const NetHelper::OrderSucceed& succeed,
               const NetHelper::OrderFailed& failed) {
        latest_ = bought_ = std::make_shared<Product>(product);
        stage_ = Stage::Ordering;
        auto isWanted = [this, purchase = latest_] {
            return !purchase.expired() && (stage_ == Stage::Ordering || latest_.lock() == bought_);
        };
        NetHelper::GetOrder(
            store_, product,
            [=, this](const NetHelper::Order& order) {
                if (!isWanted()) return;
                stage_ = Stage::Paying;
                payingSince_ = Now();
                succeed(order);
            },
            [=](OrderError error) {
                if (isWanted()) failed(error);
            });
    }
    void Stop() {
        stage_ = Stage::None;
        bought_ = nullptr;
    }

    // What a store tells before it was handed the order is about an earlier purchase. Such news may come
    // twice or late.
    bool IsPaying() const { return stage_ == Stage::Paying || stage_ == Stage::LetGo; }

    // The store may never answer, so the next purchase needn't wait for it. Until then an answer still
    // counts, and an order that is on its way still leads to the store, unless the player buys something else
    // by then, here or in another store. But while the store's screen is opening, players tap again who want
    // to pay once.
    void LetGo() { stage_ = IsPaying() ? Stage::LetGo : Stage::None; }

private:
    enum class Stage { None, Ordering, Paying, LetGo };

    static double Now() { return Engine::World::Current().time.unscaledSinceStart; }
    bool IsOpening() const {
        constexpr double longestOpening = 2;
        return Now() < payingSince_ + longestOpening;
    }

    BKStore store_;
    Stage stage_ = Stage::None;
    double payingSince_ = 0;
    std::shared_ptr<Product> bought_;
    static inline std::weak_ptr<Product> latest_;  // Of all stores.
};

}  // namespace BKPublic::Purchasing
