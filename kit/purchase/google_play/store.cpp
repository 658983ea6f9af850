/*
 * Connects the game to the billing service through a Java object that answers by named messages.
 * After Open, OnInitSucceed has to arrive before products can be loaded, bought or consumed.
 * Details fill AllProducts, a purchase takes an order from the server and passes it to the
 * service, and the outcome goes to the public delegates. Reporting a payment to the server is a
 * separate path: a query lists the purchases the service holds, and ConsumeHandle handles them.
 */
#include "kit/purchase/google_play/store.h"

#include <algorithm>

#include "kit/purchase/error_prompt.h"
#include "kit/purchase/listen.h"
#include "kit/purchase/native_result.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::Purchasing::GooglePlay {
namespace {

// A product as the service describes it. The price is a finished text to show, while the micros
// carry the amount to reckon with.
struct DetailItem {
    std::string sku, title, price, price_currency_code, description;
    Engine::Json price_amount_micros;
    void Fields(auto& io) {
        io("sku", sku);
        io("title", title);
        io("price", price);
        io("price_currency_code", price_currency_code);
        io("description", description);
        io("price_amount_micros", price_amount_micros);
    }
};

// The number is cast unchecked, so the result may be a value that the enum doesn't name.
ResultCode CodeOf(const std::string& message) { return ResultCode(NativeResult::Read(message).code); }

}  // namespace

Store& Store::Open(const std::string& pubKey) {
    auto& store = ListenAt<Store>("GooglePlayIAPListener");
    // Opening again is harmless for the prompts, since the first text registered for a code stays.
    ErrorPrompt::Instance()->Register(ResultCode::CODE_ERROR_INIT_V3_NOT_SUPPORT,
                                      "未安装或未登录google play商店，请安装并登录google play商店重试");
    ErrorPrompt::Instance()->Register(ResultCode::CODE_ERROR_INIT_CLIENT_NOT_SUPPORT,
                                      "未安装google play服务或google play商店，请安装后重试");
    // The store starts afresh: until the new native object reports success, requests are turned
    // away and no product is known.
    store.isInitFinished = false;
    store.InitProducts.clear();
    store.AllProducts.clear();
    store.NativeObj =
        Java::CallStatic<Java::Object>("com.brasko.vessel.googleplay.GoogleIAPForVessel", "New", pubKey);
    // Built anew with each native object, because it sends its queries and consumptions to the one
    // it was given.
    store.ConsumeHandle.emplace(store.NativeObj, store.Logger);
    return store;
}

void Store::Initialize(const std::vector<InitProduct>& products) {
    Logger.Log("Initialize Store");
    if (!isInitFinished) return Logger.Log("Initialize in failed!!!");
    Java::TextList skus;
    for (const InitProduct& product : products) {
        Logger.Log("product index={0}, sku={1}", skus.size(), product.ProductID);
        skus.push_back(product.ProductID);
        // The wanted products add up over several calls without duplicates, while the query names
        // only those of this call. After [a] and then [a, b] the list holds a and b.
        if (!std::ranges::count(InitProducts, product)) InitProducts.push_back(product);
    }
    NativeObj.Call("GetDetails", skus);
}

void Store::InitiatePurchase(int buyID) {
    if (!isInitFinished) return Logger.Log("Initialize in failed!!!");
    if (PurchaseHandle.IsRunning()) return Logger.Log("InitiatePurchase Error: Purchasing now,please wait");
    // Only products whose details have arrived can be bought, as the purchase needs the service's
    // product ID.
    auto product = std::ranges::find(AllProducts, buyID, &Product::BuyID);
    if (product == AllProducts.end()) return Logger.Log("invalid buyID={0},Invoke Initialize first", buyID);

    PurchaseHandle.Start(
        **product,
        [this](const NetHelper::Order& order) {
            // Noted before the service is called, so that OnBuySucceed can tell this purchase from
            // an earlier one.
            handedOrder = order.order;
            NativeObj.Call("BuyOne", PurchaseHandle.Bought().ProductID, order.order);
        },
        [this](OrderError error) { Finish(error); });
}

void Store::InitiateConsumeAll() {
    if (!isInitFinished) return Logger.Log("Initialize in failed!!!");
    ConsumeHandle->ToConsume();
}

// Ends a purchase that brought no success. The step stops before the delegate is told, so the
// listener doesn't meet a purchase that still counts as running. An empty toast shows nothing.
void Store::Finish(const Result& code, const std::string& toast) {
    if (!toast.empty()) UI::TipsManager::Instance()->EasyShowPrompt(toast);
    PurchaseHandle.Stop();
    OnResultCode(code);
}

void Store::OnInitSucceed(std::string) {
    isInitFinished = true;
    OnInitializeSucceed();
}

void Store::OnInitError(std::string message) {
    auto [code, msg] = NativeResult::Read(message);
    Logger.Log("OnInitError: code={0}, msg={1}", code, msg);
    // A failure can also follow an earlier success, and then requests are refused again.
    isInitFinished = false;
    OnResultCode(ResultCode(code));
}

void Store::OnGetDetailsSucceed(std::string message) {
    auto details = ReadList<DetailItem>(message);
    Logger.Log("OnGetSkuDetailsSucceed Finish length={0}", details.size());
    for (const DetailItem& detail : details)
        for (const InitProduct& wanted : InitProducts) {
            if (wanted.ProductID != detail.sku) continue;
            auto product = std::make_shared<Product>(wanted.BuyID);
            product->ProductID = detail.sku;
            product->Title = detail.title;
            product->PriceString = detail.price;
            product->Description = detail.description;
            product->ISOCurrencyCode = detail.price_currency_code;
            // A micro is a millionth of the currency unit, so 4990000 stands for 4.99.
            product->Price = Money::OfMicros(detail.price_amount_micros);
            Logger.Log("detail: sku={0}, title={1}, priceString={2}, Des={3}, currencyCode={4}", detail.sku,
                       detail.title, detail.price, detail.description, detail.price_currency_code);
            // A repeated detail replaces the product with the same buy ID and product ID. Others
            // stay, so products from earlier queries remain on sale.
            std::erase_if(AllProducts, [&](const auto& known) {
                return known->BuyID == wanted.BuyID && known->ProductID == wanted.ProductID;
            });
            AllProducts.push_back(product);
        }
    // The consumer gets the full list before the listener is told, who may start consuming right
    // away.
    ConsumeHandle->SetAllProduct(AllProducts);
    OnInitProductSucceed(AllProducts);
}

void Store::OnGetDetailsError(std::string message) {
    auto [code, msg] = NativeResult::Read(message);
    Logger.Log("OnGetSkuDetailsError: GP_Code={0}, Msg={1}", code, msg);
    // The service's own code is only logged. The listener gets one general code for any failed
    // query.
    OnResultCode(ResultCode::CODE_ERROR_GET_UNKNOWN);
}

// A payment that nobody waits for any more goes to the server all the same.
void Store::OnBuySucceed(std::string message) {
    auto item = Engine::ReadJson<QueryItem>(message);
    // A message without an order is accepted for the current purchase. Otherwise the orders must
    // match: with "B" handed over, a late success for "A" is not taken for it and goes to
    // InitiateConsumeAll.
    bool awaited = PurchaseHandle.IsPaying() && (item.order.empty() || item.order == handedOrder);
    if (!awaited) return InitiateConsumeAll();
    // The payment was awaited but names another product, so the purchase ends with an error code
    // and not as a success.
    if (item.sku != PurchaseHandle.Bought().ProductID) return Finish(ResultCode::CODE_ERROR_BUY_UNKNOWN);
    UI::TipsManager::Instance()->EasyShowPrompt("支付成功");
    // Copied before Stop, so that nothing is read from a purchase already ended.
    int buyID = PurchaseHandle.Bought().BuyID;
    PurchaseHandle.Stop();
    // The server hasn't been told of the payment at this point. The listener has to call
    // InitiateConsumeAll for that.
    OnPurchaseSucceed(buyID);
}

void Store::OnBuyCanceled(std::string) {
    // Without a payment under way the message is dropped, so a late one can't end anything.
    if (PurchaseHandle.IsPaying()) Finish(ResultCode::CODE_ERROR_BUY_CANCLED, "支付已被取消");
}

void Store::OnBuyError(std::string message) {
    if (PurchaseHandle.IsPaying()) Finish(CodeOf(message), "发生错误，请联系客服处理");
}

void Store::OnCloseBuyActivityFinish(std::string message) {
    // Closing the window counts only if the player cancelled. If OnBuyCanceled has already ended
    // the purchase, this adds no second result. No toast is shown here.
    if (PurchaseHandle.IsPaying() && CodeOf(message) == ResultCode::USER_CANCELED)
        Finish(ResultCode::CODE_ERROR_BUY_CANCLED);
}

void Store::OnOpenSdk(std::string) { OnResultCode(ResultCode::CODE_OPEN_SDK); }

void Store::OnQueryCallback(std::string message) {
    // The answer to QueryAll. Purchases that are paid go on from here to the server.
    ConsumeHandle->OnQueryResult(ReadList<QueryItem>(message));
}

void Store::OnQueryError(std::string message) {
    auto [code, msg] = NativeResult::Read(message);
    // Nothing is lost by only logging: the purchases stay with the service and the next query can
    // find them.
    Logger.Log("OnQueryError: code={0}, msg={1}", code, msg);
}

// What wasn't used up stays in the store until the next time.
void Store::OnConsumeResult(std::string) { Logger.Log("OnConsumeResult"); }

void Store::OnConsumeError(std::string message) {
    auto [code, msg] = NativeResult::Read(message);
    // The purchase remains in the store although the server has confirmed it, so a later query may
    // report it once more.
    Logger.Log("OnConsumeError: code={0}, msg={1}", code, msg);
}

void Store::OnLog(std::string message) { Logger.Log(message); }

}  // namespace BKPublic::Purchasing::GooglePlay
