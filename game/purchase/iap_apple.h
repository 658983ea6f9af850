/*
 * Declares the purchases through Apple's store. Opening and resetting both end in a request for
 * the products, whose answer arrives in one of the two init handlers.
 */
#pragma once

#include "game/purchase/iap_base.h"
#include "kit/purchase/apple/store.h"

namespace DAvevorizi {

class IAPApple : public IAPBase, public StoreProducts {
public:
    void Open() override { AskForProducts(); }
    void Reset() override;
    void LetGo() override { Store().Clear(); }

private:
    using Result = BKPublic::Purchasing::Apple::Result;

    void SDKPurchase(int productId, bool isTestMode) override;

    BKPublic::Purchasing::Apple::Store& Store() const;
    void AskForProducts();
    void OnInitSucceed(const BKPublic::Purchasing::Products& products);
    void OnInitFailed(const Result& code, const std::string& text);
    void OnPurchaseFailed(const Result& code, const std::string& prompt);
    Engine::Routine AskAgain();

    // True while AskAgain waits. Further failures then start no second wait.
    bool asksAgain = false;
};

}  // namespace DAvevorizi
