/*
 * Declares the store component that links three parts: the purchase in progress, the products the
 * library described, and the receipts on their way to the server. Calls from the game start work
 * in the library, and its answers come back by name through the table in Operations. Products have
 * to be loaded by Initialize before one can be bought. A purchase's callback and its receipt take
 * separate ways, so letting go of the first doesn't lose the second.
 */
#pragma once

#include <map>
#include <variant>

#include "engine/scene/component.h"
#include "kit/purchase/apple/receipt_keeper.h"
#include "kit/purchase/log_util.h"
#include "kit/purchase/purchase_step.h"

namespace BKPublic::Purchasing::Apple {

enum class ResultCode {
    CODE_QUREY_ERROR = 1001,
    CODE_PRODUCT_ERROR = 2001,
    CODE_PRODUCT_NOTFOUND = 2002,
    CODE_PRODUCT_DEFERRED = 2003,  // A parent has to approve the payment.
    CODE_RESTORE_ERROR = 3001,
    CODE_ERROR_GETORDER_FAILED = 4001,
    CODE_ERROR_GET_UNKNOWN = 5999,
    // CodeOf adds the library's code to this value, so the five entries from here on must stay
    // consecutive and in this order.
    CODE_IAPERROR_INVALID_PRODUCTID = 10000,
    CODE_IAPERROR_PAYMENT_CANCELLED = 10001,
    CODE_IAPERROR_PAYMENT_NOTALLOWED = 10002,
    CODE_IAPERROR_NETWORK_UNREACHABLE = 10003,
    CODE_IAPERROR_OTHER = 10004,
};
using Result = std::variant<ResultCode, OrderError>;
using InitProduct = Purchasing::InitProduct<ProductType>;

// Buys in the phone's own store, through its native library. The receipt is kept until the server has
// confirmed it.
class Store : public Engine::Component {
public:
    using InitializeSucceed = Engine::Delegate<void(const Products& products)>;
    using PurchaseSucceed = Engine::Delegate<void()>;
    using RestoreSucceed = Engine::Delegate<void(const std::map<std::string, std::string>& info)>;
    using Failed = Engine::Delegate<void(const Result& code, const std::string& text)>;

    // There is one. Each channel has its own receipts.
    static Store& ShareInstance(const std::string& channel);

    // Each replaces the callbacks of the call before.
    void Initialize(const std::vector<InitProduct>& products, const InitializeSucceed& succeed,
                    const Failed& failed);
    // The buyID is looked up among the products of the last successful query. An unknown one fails
    // at once with CODE_PRODUCT_NOTFOUND, and a call during a running purchase is only logged.
    void InitiatePurchase(int buyID, const PurchaseSucceed& succeed, const Failed& failed);
    // On success the map holds the receipt for each product ID.
    void InitiateRestore(const RestoreSucceed& succeed, const Failed& failed);

    void SetBirthInfo(const Product& product, const std::string& area) const;
    void ComsumeLocal() { ConsumeHandler.ToConsumeLocal(); }  // Sends the server what is kept.
    // Gives up waiting for the current purchase. Kept orders and receipts stay, so a late payment
    // is still sent.
    void Clear() { PurchaseHandler.LetGo(); }

    // Pairs message names with their handlers. The names are plain text that the compiler can't
    // check, so renaming a method doesn't require changing its text.
    static void Operations(auto& list) {
        list("OnQueryProductInfosWithSuccess", &Store::OnQueryProductInfosWithSuccess);
        list("OnQueryProductInfosWithFailed", &Store::OnQueryProductInfosWithFailed);
        list("OnQuerySingleProductInfoWithSuccess", &Store::OnQuerySingleProductInfoWithSuccess);
        list("OnQuerySingleProductInfosWithFailed", &Store::OnQuerySingleProductInfosWithFailed);
        list("OnDidPurchaseSucceedCallFunc", &Store::OnDidPurchaseSucceedCallFunc);
        list("OnDidPurchaseFailedCallFunc", &Store::OnDidPurchaseFailedCallFunc);
        list("OnDidRestoreSucceedCallFunc", &Store::OnDidRestoreSucceedCallFunc);
        list("OnDidRestoreFailedCallFunc", &Store::OnDidRestoreFailedCallFunc);
        list("OnLog", &Store::OnLog);
    }

private:
    // True only while a payment is under way for this very product. Answers about other products
    // then leave the current purchase alone.
    bool IsPaying(const std::string& productID) const;

    void OnQueryProductInfosWithSuccess(std::string message);
    void OnQueryProductInfosWithFailed(std::string message);
    void OnQuerySingleProductInfoWithSuccess(std::string message);
    void OnQuerySingleProductInfosWithFailed(std::string message);
    void OnDidPurchaseSucceedCallFunc(std::string message);
    void OnDidPurchaseFailedCallFunc(std::string message);
    void OnDidRestoreSucceedCallFunc(std::string message);
    void OnDidRestoreFailedCallFunc(std::string message);
    void OnLog(std::string message) { Logger.Log(message); }

    LogUtil Logger{"Apple Purchase"};
    // Holds one purchase at a time, as InitiatePurchase refuses while it runs.
    PurchaseStep PurchaseHandler{BKStore::AppleAppStore};
    // What the last Initialize asked for. It ties the library's product IDs to the game's buy IDs.
    std::vector<InitProduct> InitProducts;
    // Empty until the first details arrive.
    Products AllProducts;
    ReceiptKeeper ConsumeHandler;

    InitializeSucceed InitializeSucceedCallFunc;
    PurchaseSucceed PurchaseSucceedCallFunc;
    RestoreSucceed RestoreSucceedCallFunc;
    Failed InitializeFailedCallFunc, PurchaseFailedCallFunc, RestoreFailedCallFunc;
};

}  // namespace BKPublic::Purchasing::Apple
