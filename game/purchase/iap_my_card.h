/*
 * The adapter for MyCard. It implements ISDKInitProduct itself, without StoreProducts, because its
 * prices come from a list and no answer has to be awaited.
 */
#pragma once

#include "game/purchase/iap_base.h"
#include "kit/purchase/my_card/store.h"

namespace DAvevorizi {

class IAPMyCard : public IAPBase, public ISDKInitProduct {
public:
    void Open() override;
    // Needs the store that Open makes.
    void Reset() override { store->ToCosume(); }
    void LetGo() override { store->Clear(); }
    void InitProducts(const OnInitProductCallback& action) override;

private:
    void SDKPurchase(int productId, bool isTestMode) override;
    void OnPurchaseResult(const BKPublic::Purchasing::MyCard::Result& code, const std::string& text);

    Engine::Ref<BKPublic::Purchasing::MyCard::Store> store;
};

}  // namespace DAvevorizi
