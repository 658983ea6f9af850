/*
 * The adapter for the HuaWei store. It keeps the products by kind and remembers whether the player
 * has to help, while the store is a shared instance that it doesn't own.
 */
#pragma once

#include "engine/base/ordered_map.h"
#include "game/purchase/iap_base.h"
#include "kit/purchase/hua_wei/store.h"

namespace DAvevorizi {

class IAPHuaWei : public IAPBase, public StoreProducts {
public:
    void Open() override;
    void Reset() override;
    // More than the base does: asking for products is also the moment to call Open again if
    // needsPlayer is up.
    void InitProducts(const OnInitProductCallback& action) override;
    void LetGo() override { BKPublic::Purchasing::HuaWei::Store::ShareInstance().ResetPurchase(); }

private:
    using InitProduct = BKPublic::Purchasing::HuaWei::InitProduct;
    using PriceType = BKPublic::Purchasing::HuaWei::PriceType;
    using Result = BKPublic::Purchasing::HuaWei::Result;

    void SDKPurchase(int productId, bool isTestMode) override;

    void AskForProducts();
    void OnGetEnvSuccess();
    void OnGetEnvFailed(const Result& code, bool hasResolution, const std::string& message);
    void OnQuerySucceed(const BKPublic::Purchasing::Products& products);
    void OnQueryFailed(const Result& code, const std::string& message);
    void OnPurchaseSucceed(const std::string& productID);
    void OnPurchaseFailed(const Result& code, const std::string& prompt);
    void OnOpenSDK();

    // Each kind is one query and one call to consume. The map stays filled after the first
    // success, so later attempts needn't read the list again.
    Engine::OrderedMap<PriceType, std::vector<InitProduct>>
        initProducts;          // Empty until the service is ready.
    bool needsPlayer = false;  // To log in, for example.
};

}  // namespace DAvevorizi
