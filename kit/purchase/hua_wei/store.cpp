/*
 * Passes requests on to a Java object, whose answers arrive as messages and go to the callbacks
 * kept from the latest request of that kind. GetEnvIsReady has to succeed before QueryProducts,
 * and that before PurchaseProduct, which looks up what to buy in the cache the query filled. A
 * payment goes a longer way: once it succeeds, the store asks for all that is owned, and the
 * receipts in that answer go to the server through Receipts. What the server has confirmed is then
 * consumed, unless ToConsume was told to clear at once.
 */
#include "kit/purchase/hua_wei/store.h"

#include "kit/purchase/define.h"
#include "kit/purchase/listen.h"
#include "kit/purchase/native_result.h"

namespace BKPublic::Purchasing::HuaWei {
namespace {

constexpr const char* className = "com.brasko.vevoz.VEVoz";

void Tell(const auto& callback, const auto&... arguments) {
    if (callback) callback(arguments...);
}

}  // namespace

Store& Store::ShareInstance() {
    auto& store = ListenAt<Store>("HuaWeiIAPListener");
    if (!store.NativeObj) {
        store.Logger.Log("Init HuaWei Store");
        store.NativeObj = Java::CallStatic<Java::Object>(className, "New");
        // The id is the data that OnObtainSucceed put into the report, which is what consuming
        // needs. Were it consumed earlier, a payment whose report failed would no longer be among
        // those that ObtainPurchases lists.
        store.Receipts.onDelivered = [&store](const PaidReceipts::Payment& payment) {
            store.NativeObj.Call("ConsumeProduct", payment.id);
        };
    }
    return store;
}

void Store::GetEnvIsReady(const Engine::Delegate<void()>& envSucceed, const EnvFailed& envFailed) {
    // Until the phone answers, queries and purchases are turned away, even if an earlier check had
    // succeeded.
    IsEnvReady = false;
    EnvSucceedFunc = envSucceed;
    EnvFailedFunc = envFailed;
    NativeObj.Call("QueryIsReady");
}

void Store::QueryProducts(const std::vector<InitProduct>& products, PriceType priceType,
                          const QuerySucceed& succeed, const Failed& failed) {
    QuerySucceedFunc = succeed;
    QueryFailedFunc = failed;
    if (!IsEnvReady) return Logger.Log("Evn is not support iap");
    Java::TextList ids;
    for (const InitProduct& product : products) {
        // Kept because the answer names product ids, while OnQuerySucceed needs the buy id. The
        // list grows with each query until ClearCacheProduct.
        InitProducts.push_back(product);
        ids.push_back(product.ProductID);
    }
    NativeObj.Call("QueryProducts", ids, static_cast<int>(priceType));
}

void Store::PurchaseProduct(int buyID, const PurchaseSucceed& succeed, const Failed& failed,
                            const Engine::Delegate<void()>& sdkOpened) {
    PurchaseSucceedFunc = succeed;
    PurchaseFailedFunc = failed;
    PurchaseOpenFunc = sdkOpened;
    if (!IsEnvReady) return Logger.Log("Evn is not support iap");
    if (PurchaseHandle.IsRunning()) return Logger.Log("PurchaseProduct Error: Purchasing now,please wait");
    auto product = AllProducts.find(buyID);
    if (product == AllProducts.end())
        return Logger.Log("invalid productID={0},Invoke QueryProducts first", buyID);
    PurchaseHandle.Start(
        *product->second,
        [this](const NetHelper::Order& order) {
            const Product& bought = PurchaseHandle.Bought();
            // The order goes along with the payment and comes back as its payload, so
            // OnObtainSucceed can name it to the server without looking it up here.
            NativeObj.Call("PurchaseProduct", bought.ProductID, static_cast<int>(bought.Type), order.order);
        },
        [this](OrderError error) {
            PurchaseHandle.Stop();
            Tell(PurchaseFailedFunc, error, "Get order failed when purchasing");
        });
}

void Store::ToConsume(PriceType priceType, bool sdkClear) {
    Logger.Log("ToConsume PriceType={0}", Engine::EnumName(priceType));
    // The answer doesn't carry this choice, so it waits here for OnObtainSucceed.
    SdkClear = sdkClear;
    NativeObj.Call("ObtainPurchases", static_cast<int>(priceType));
}

void Store::ObtainPurchaseRecord(PriceType priceType, const RecordSucceed& succeed, const Failed& failed) {
    RecordSucceedFunc = succeed;
    RecordFailedFunc = failed;
    NativeObj.Call("ObtainPurchaseRecord", static_cast<int>(priceType));
}

void Store::ShowSubscription(const std::string& packageName, const std::string& appID,
                             const std::string& productID) {
    NativeObj.Call("ShowSubscription", Java::CurrentActivity(), packageName, appID, productID);
}

Products Store::GetCacheProduct() const {
    Products products;
    for (const auto& [buyID, product] : AllProducts) products.push_back(product);
    return products;
}

// Afterwards PurchaseProduct finds nothing until another query has succeeded. The answer to a
// query still under way is dropped too, since its product ids no longer lead to a buy id.
void Store::ClearCacheProduct() {
    InitProducts.clear();
    AllProducts.clear();
}

// A message is a code and a text, and the code decides how the text is read: as one item, as a
// list, as a further code with its own message, or as the plain words of an exception. A code
// without a case here does nothing.
void Store::OnResultCallback(std::string message) {
    using enum NativeCode;
    using enum ResultCode;
    auto [code, msg] = NativeResult::Read(message);
    switch (NativeCode(code)) {
        case REQ_CODE_ENV_SUCCEED:
            // Set before the callback, which may want to query products right away.
            IsEnvReady = true;
            return Tell(EnvSucceedFunc);
        case REQ_CODE_ENV_FAILED: {
            auto failure = Engine::ReadJson<EnvFailedItem>(msg);
            return Tell(EnvFailedFunc, failure.code, failure.has_resolution, failure.msg);
        }
        case REQ_CODE_ENV_FAILED_EXTERNAL:
            return Tell(EnvFailedFunc, CODE_ERROR_EVN_FAILED_CATCH_EXCEPTION, false, msg);

        case CODE_QUERY_SUCCEED:
            return OnQuerySucceed(ReadList<DetailItem>(msg));
        case CODE_QUERY_FAILED: {
            // The outer code said that the query failed. The inner one, read from the text, is the
            // service's own number for the reason.
            auto failure = NativeResult::Read(msg);
            return Tell(QueryFailedFunc, failure.code, failure.msg);
        }
        case CODE_QUERY_SUCCEED_EXTERNAL:
            return Tell(QueryFailedFunc, CODE_ERROR_QUERY_SUCCEED_CATCH_EXCEPTION, msg);
        case CODE_QUERY_FAILED_EXTERNAL:
            return Tell(QueryFailedFunc, CODE_ERROR_QUERY_FAILED_CATCH_EXCEPTION, msg);

        case CODE_ACTIVITY_OPEND:
            return Tell(PurchaseOpenFunc);
        case CODE_PURCHASE_SUCCEED:
            return OnPurchaseSucceed(Engine::ReadJson<PurchaseItem>(msg));
        case CODE_PURCHASE_FAILED: {
            auto failure = NativeResult::Read(msg);
            return OnPurchaseFailed(failure.code, failure.msg);
        }
        case CODE_PURCHASE_SUCCEED_EXTERNAL:
            return OnPurchaseFailed(static_cast<int>(CODE_ERROR_PURCHASE_SUCCEED_CATCH_EXCEPTION), msg);
        case CODE_PURCHASE_FAILED_EXTERNAL:
            return OnPurchaseFailed(static_cast<int>(CODE_ERROR_PURCHASE_FAILED_CATCH_EXCEPTION), msg);

        case CODE_OBTAIN_SUCCEED:
            return OnObtainSucceed(ReadList<PurchaseItem>(msg));
        // Nobody is told, and nothing was consumed, so the next ToConsume asks for the same
        // payments again.
        case CODE_OBTAIN_FAILED: {
            auto failure = NativeResult::Read(msg);
            return Logger.Log("OnObtainFailed code={0}, msg={1}", failure.code, failure.msg);
        }
        case CODE_CONSUME_SUCCEED:
            return Logger.Log("Callback: OnConsumeSucceed succeed");
        case CODE_CONSUME_FAILED: {
            auto failure = NativeResult::Read(msg);
            return Logger.Log("Consume failed code={0}, msg={1}", failure.code, failure.msg);
        }
        case CODE_CONSUME_FAILED_EXTERNAL:
        case CODE_OBTAIN_FAILED_EXTERNAL:
        case CODE_OBTAIN_SUCCEED_EXTERNAL:
            return Logger.Log("Consume failed External:{0}", msg);

        case CODE_OBTAINRECODE_SUCCEED:
            return Tell(RecordSucceedFunc, ReadList<PurchaseItem>(msg));
        case CODE_OBTAINRECODE_FAILED: {
            auto failure = NativeResult::Read(msg);
            return Tell(RecordFailedFunc, failure.code,
                        LogText("nativeCode={0}, msg={1}", failure.code, failure.msg));
        }
        case CODE_OBTAINRECODE_SUCCEED_EXTERNAL:
            return Tell(RecordFailedFunc, CODE_ERROR_RECORD_SUCCEED_CATCH_EXCEPTION, msg);
        case CODE_OBTAINRECODE_FAILED_EXTERNAL:
            return Tell(RecordFailedFunc, CODE_ERROR_RECORD_FAILED_CATCH_EXCEPTION, msg);
    }
}

void Store::OnQuerySucceed(const std::vector<DetailItem>& details) {
    Products found;
    for (const DetailItem& detail : details) {
        int buyID = 0;  // Of several that sell the same, the last one counts.
        // If buy ids 1 and 2 both want the same product id, the loop ends with 2, and 1 gets no
        // product from this answer. As 0 means that none matched, it can't serve as a buy id.
        for (const InitProduct& wanted : InitProducts)
            if (wanted.ProductID == detail.product_id) buyID = wanted.BuyID;
        if (buyID == 0) {
            Logger.Log("nobody asked for {0}", detail.product_id);
            continue;
        }
        auto product = std::make_shared<Product>(buyID);
        product->ProductID = detail.product_id;
        product->Title = detail.name;
        product->PriceString = detail.price;
        product->Description = detail.desc;
        product->ISOCurrencyCode = detail.currency;
        product->Price = Money::OfMicros(detail.micro_price);
        product->Type = ProductType(detail.price_type);
        AllProducts[buyID] = product;
        found.push_back(product);
    }
    // Receipts gets the whole cache, not just this answer: after one query for buy id 1 and
    // another for 2 it is handed both, while the second caller hears of 2 alone.
    Receipts.SetProducts(GetCacheProduct());
    Tell(QuerySucceedFunc, found);
}

// The service may tell of a payment twice, or when nobody waits for it any more.
void Store::OnPurchaseSucceed(const PurchaseItem& item) {
    // Comes before the checks below, because what was paid has to reach the server even when this
    // message is a repeat or no purchase waits for it.
    ToConsume(PriceType(item.price_type), false);
    // For a receipt R, insert gives true the first time and false the second, so a repeat goes no
    // further. An empty receipt can't be compared and counts as new.
    bool isNew = item.receipt.empty() || heardReceipts.insert(item.receipt).second;
    // A late payment for another product must not end the purchase that is under way now.
    if (!isNew || !PurchaseHandle.IsPaying() || item.product_id != PurchaseHandle.Bought().ProductID) return;
    PurchaseHandle.Stop();
    Tell(PurchaseSucceedFunc, item.product_id);
}

void Store::OnPurchaseFailed(int code, const std::string& message) {
    if (!PurchaseHandle.IsPaying()) return;
    ToConsume(PriceType(PurchaseHandle.Bought().Type), false);  // It may own what it wanted to buy.
    PurchaseHandle.Stop();
    Tell(PurchaseFailedFunc, code, LogText("nativeCode={0}, msg={1}", code, message));
}

void Store::OnObtainSucceed(const std::vector<PurchaseItem>& items) {
    Logger.Log("OnObtainSucceed length={0}", items.size());
    for (const PurchaseItem& item : items) {
        Logger.Log("product_id={0}, price_type={1}, payload={2}", item.product_id, item.price_type,
                   item.payload);
        // Clearing needs only the data. Otherwise an item without a receipt is passed over,
        // neither reported nor consumed, as there is nothing to show the server.
        if (SdkClear)
            NativeObj.Call("ConsumeProduct", item.data);
        else if (!item.receipt.empty())
            Receipts.Report({.id = item.data,
                             .product = item.product_id,
                             .order = item.payload,
                             .receipt = Cryptography::Des::EncryptWithUtf8(item.receipt, Define::ENC_STR())});
    }
}

}  // namespace BKPublic::Purchasing::HuaWei
