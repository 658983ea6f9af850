#pragma once

#include <map>
#include <set>
#include <variant>

#include "engine/scene/component.h"
#include "kit/purchase/hua_wei/codes.h"
#include "kit/purchase/hua_wei/items.h"
#include "kit/purchase/log_util.h"
#include "kit/purchase/paid_receipts.h"
#include "kit/purchase/purchase_step.h"
#include "native/bridge/java.h"

namespace BKPublic::Purchasing::HuaWei {

using InitProduct = Purchasing::InitProduct<PriceType>;

// Numbers of the service itself, told apart from what the bridge makes of an exception and from the server's
// refusal.
using Result = std::variant<int, ResultCode, OrderError>;

// Buys in Huawei's service. It keeps what was paid until the server has confirmed the purchase's order. What
// can't be started now is only logged.
class Store : public Engine::Component {
public:
    using Failed = Engine::Delegate<void(const Result& code, const std::string& message)>;
    using EnvFailed =
        Engine::Delegate<void(const Result& code, bool has_resolution, const std::string& message)>;
    using QuerySucceed = Engine::Delegate<void(const Products& products)>;
    using PurchaseSucceed = Engine::Delegate<void(const std::string& productID)>;
    using RecordSucceed = Engine::Delegate<void(const std::vector<PurchaseItem>& records)>;

    static Store& ShareInstance();  // There is one.

    // Each replaces the callbacks of the call before. Everything else needs a phone and an account that are
    // ready.
    void GetEnvIsReady(const Engine::Delegate<void()>& envSucceed, const EnvFailed& envFailed);
    void QueryProducts(const std::vector<InitProduct>& products, PriceType priceType,
                       const QuerySucceed& succeed, const Failed& failed);
    void PurchaseProduct(int buyID, const PurchaseSucceed& succeed, const Failed& failed,
                         const Engine::Delegate<void()>& sdkOpened);
    void ObtainPurchaseRecord(PriceType priceType, const RecordSucceed& succeed, const Failed& failed);

    // Tells the server of all that is paid and not yet consumed. With `sdkClear` it is consumed at once, and
    // the server hears nothing.
    void ToConsume(PriceType priceType, bool sdkClear);

    void ShowSubscription(const std::string& packageName, const std::string& appID,
                          const std::string& productID);

    Products GetCacheProduct() const;
    void ResetPurchase() { PurchaseHandle.LetGo(); }
    void ClearCacheProduct();

    static void Operations(auto& list) {
        list("OnResultCallback", &Store::OnResultCallback);
        list("OnCloseBuyActivityFinish", &Store::OnCloseBuyActivityFinish);
        list("OnLog", &Store::OnLog);
    }

private:
    void OnResultCallback(std::string message);
    void OnCloseBuyActivityFinish(std::string) { Logger.Log("OnCloseBuyActivityFinish"); }
    void OnLog(std::string message) { Logger.Log(message); }

    void OnQuerySucceed(const std::vector<DetailItem>& details);
    void OnPurchaseSucceed(const PurchaseItem& item);
    void OnPurchaseFailed(int code, const std::string& message);
    void OnObtainSucceed(const std::vector<PurchaseItem>& items);

    LogUtil Logger{"HuaWei Purchase"};
    Java::Object NativeObj;
    bool IsEnvReady = false;
    PurchaseStep PurchaseHandle{BKStore::HuaWei};
    std::vector<InitProduct> InitProducts;
    std::map<int, std::shared_ptr<Product>> AllProducts;  // By buy id.

    bool SdkClear = false;
    PaidReceipts Receipts{BKStore::HuaWei, Logger};
    std::set<std::string> heardReceipts;

    Engine::Delegate<void()> EnvSucceedFunc, PurchaseOpenFunc;
    EnvFailed EnvFailedFunc;
    QuerySucceed QuerySucceedFunc;
    PurchaseSucceed PurchaseSucceedFunc;
    RecordSucceed RecordSucceedFunc;
    Failed QueryFailedFunc, PurchaseFailedFunc, RecordFailedFunc;
};

}  // namespace BKPublic::Purchasing::HuaWei
