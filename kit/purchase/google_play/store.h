#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "kit/purchase/google_play/consume_all.h"
#include "kit/purchase/google_play/result_code.h"
#include "kit/purchase/purchase_step.h"

namespace BKPublic::Purchasing::GooglePlay {

using InitProduct = Purchasing::InitProduct<ProductType>;

// Buys in the phone's billing service. A payment alone brings no goods: the server learns of it by
// InitiateConsumeAll. What can't be started now is only logged.
class Store : public Engine::Component {
public:
    static Store& Open(const std::string& pubKey);

    // Told to the one who opened the store.
    Engine::Delegate<void()> OnInitializeSucceed;
    Engine::Delegate<void(const Products& products)> OnInitProductSucceed;  // All that are known by now.
    Engine::Delegate<void(int buyID)> OnPurchaseSucceed;
    Engine::Delegate<void(const Result& code)> OnResultCode;

    bool IsInitFinished() const { return isInitFinished; }
    void Initialize(const std::vector<InitProduct>& products);  // Asks the service for their details.
    void InitiatePurchase(int buyID);
    void InitiateConsumeAll();
    void ResetPurchase() { PurchaseHandle.LetGo(); }

    static void Operations(auto& list) {
        list("OnInitSucceed", &Store::OnInitSucceed);
        list("OnInitError", &Store::OnInitError);
        list("OnGetDetailsSucceed", &Store::OnGetDetailsSucceed);
        list("OnGetDetailsError", &Store::OnGetDetailsError);
        list("OnBuySucceed", &Store::OnBuySucceed);
        list("OnBuyCanceled", &Store::OnBuyCanceled);
        list("OnBuyError", &Store::OnBuyError);
        list("OnCloseBuyActivityFinish", &Store::OnCloseBuyActivityFinish);
        list("OnOpenSdk", &Store::OnOpenSdk);
        list("OnQueryCallback", &Store::OnQueryCallback);
        list("OnQueryError", &Store::OnQueryError);
        list("OnConsumeResult", &Store::OnConsumeResult);
        list("OnConsumeError", &Store::OnConsumeError);
        list("OnLog", &Store::OnLog);
    }

private:
    void OnInitSucceed(std::string message);
    void OnInitError(std::string message);
    void OnGetDetailsSucceed(std::string message);
    void OnGetDetailsError(std::string message);
    void OnBuySucceed(std::string message);
    void OnBuyCanceled(std::string message);
    void OnBuyError(std::string message);
    void OnCloseBuyActivityFinish(std::string message);
    void OnOpenSdk(std::string message);
    void OnQueryCallback(std::string message);
    void OnQueryError(std::string message);
    void OnConsumeResult(std::string message);
    void OnConsumeError(std::string message);
    void OnLog(std::string message);

    void Finish(const Result& code, const std::string& toast = "");

    LogUtil Logger{"GooglePlay"};
    Java::Object NativeObj;
    bool isInitFinished = false;
    std::vector<InitProduct> InitProducts;
    Products AllProducts;
    PurchaseStep PurchaseHandle{BKStore::GooglePlay};
    std::string handedOrder;  // The last one that the service was given.
    std::optional<ConsumeAll> ConsumeHandle;
};

}  // namespace BKPublic::Purchasing::GooglePlay
