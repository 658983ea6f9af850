#pragma once

#include <optional>
#include <variant>

#include "engine/scene/component.h"
#include "game/purchase/iap_error_code.h"
#include "kit/purchase/bk_store.h"
#include "kit/purchase/product.h"

namespace DAvevorizi {

using OnPurchCallback = Engine::Delegate<void(int errorCode), struct OnPurchCallbackName>;
using OnInitProductCallback =
    Engine::Delegate<void(BKPublic::Purchasing::Products products), struct OnInitProductCallbackName>;

// Joins one store to the scripts: starts purchases in it, and tells in the scripts' own codes how they went.
class IAPBase : public Engine::Component {
public:
    virtual void Open() = 0;   // The store, or what it still lacks. An error reaches the caller.
    virtual void Reset() = 0;  // Brings purchases to an end that were paid before.
    virtual void LetGo() = 0;  // The next purchase needn't wait for one that the store never answers.

    // The latest callback hears everything, also what comes late of a purchase before.
    void Purchase(int productId, bool isTestMode, const OnPurchCallback& callback);
    void Purchase(const std::string& purchaseData, bool isTestMode, const OnPurchCallback& callback);

protected:
    virtual void SDKPurchase(int productId, bool isTestMode) = 0;

    void DoPurchaseCallbackEvent(IAPErrorCode errorCode) const;
    void DoPurchaseOrderError(BKPublic::Purchasing::OrderError error) const;
    void DoUndefineErrorCodeCallback(int code) const;  // For a number that is no store's own code.

    // What scripts hear for the codes of one store.
    template <class Code>
    using CodeTable = std::initializer_list<std::pair<Code, IAPErrorCode>>;
    template <class Code>
    void DoStoreResult(const std::variant<Code, BKPublic::Purchasing::OrderError>& result,
                       const CodeTable<Code>& table, IAPErrorCode otherwise) const {
        if (auto* refusal = std::get_if<1>(&result)) return DoPurchaseOrderError(*refusal);
        for (auto [code, told] : table)
            if (code == std::get<0>(result)) return DoPurchaseCallbackEvent(told);
        DoPurchaseCallbackEvent(otherwise);
    }

    // After a purchase: two frames later, if the player is online.
    void ResetSoon() { StartRoutine(WaitAndReset()); }

    // For a store that couldn't tell all that it sells. One attempt at a time, each later than the one
    // before, and none without a network.
    void OpenAgain();

private:
    Engine::Routine WaitAndReset();
    Engine::Routine WaitAndOpen();

    OnPurchCallback onPurchCallback;
    float pauseToOpen = 2;
    bool opensAgain = false;
};

// Those who know what their store sells.
class ISDKInitProduct {
public:
    virtual ~ISDKInitProduct() = default;
    virtual void InitProducts(const OnInitProductCallback& action) = 0;
};

// Those who ask their store. Who asks before the answer came hears that one and every later one.
class StoreProducts : public ISDKInitProduct {
public:
    void InitProducts(const OnInitProductCallback& action) override {
        if (products)
            action(*products);
        else
            onSuccedProductCallback = action;
    }

protected:
    bool KnowsProducts() const { return products.has_value(); }
    void OnProducts(const BKPublic::Purchasing::Products& answer) {
        products = answer;
        if (onSuccedProductCallback) onSuccedProductCallback(answer);
    }

private:
    std::optional<BKPublic::Purchasing::Products> products;
    OnInitProductCallback onSuccedProductCallback;
};

}  // namespace DAvevorizi
