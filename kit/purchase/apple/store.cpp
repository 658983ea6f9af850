/*
 * Runs the purchase flow between the game and the native library, whose answers arrive as JSON
 * texts in the On... handlers. Initialize asks for product details and the answer fills
 * AllProducts, from which InitiatePurchase picks by buy ID. A purchase first gets an order from
 * the server, then goes to the library, and its receipt is handed to ConsumeHandler whether or not
 * somebody still waits for it. The callbacks are stored members, so an answer reaches those of the
 * latest call of its kind.
 */
#include "kit/purchase/apple/store.h"

#include <algorithm>

#include "kit/purchase/listen.h"
#include "native/stores/zave.h"

using Engine::Json;

namespace BKPublic::Purchasing::Apple {
namespace {

constexpr const char* objectName = "AppleStoreIAPListener";

// Text that can't be parsed becomes an empty value, so the handlers go on with empty fields.
Json Read(const std::string& message) { return Json::Parse(message).value_or(Json()); }

// Native codes 0 to 4 are added to 10000, so 2 gives 10002, CODE_IAPERROR_PAYMENT_NOTALLOWED. A
// code outside that range, such as -1, gives CODE_QUREY_ERROR.
ResultCode CodeOf(int nativeCode) {
    constexpr int first = static_cast<int>(ResultCode::CODE_IAPERROR_INVALID_PRODUCTID);
    return nativeCode >= 0 && nativeCode <= 4 ? ResultCode(first + nativeCode) : ResultCode::CODE_QUREY_ERROR;
}

std::shared_ptr<Product> Describe(int buyID, const DetailItem& detail) {
    auto product = std::make_shared<Product>(buyID);
    product->Price = Money::Of(detail.price);
    product->ProductID = detail.productID;
    product->Title = detail.title;
    // The shown price is put together here from the symbol and the number, so Price has to be set
    // before it.
    product->PriceString = detail.currencySymbol + product->Price.ToText();
    product->Description = detail.description;
    product->ISOCurrencyCode = detail.currencyCode;
    product->LocalizedCurrencyCode = detail.localizedCurrencyCode;
    product->CurrencySymbol = detail.currencySymbol;
    product->CountryCode = detail.countryCode;
    return product;
}

}  // namespace

Store& Store::ShareInstance(const std::string& channel) {
    // Asked before ListenAt, because afterwards the object is there and the first call couldn't be
    // told from later ones.
    bool first = !Engine::SceneObject::Find(objectName);
    auto& store = ListenAt<Store>(objectName);
    // The channel comes before the library's start and ComsumeLocal, as both can need the kept
    // receipts.
    store.ConsumeHandler.SetChannel(channel);
    if (first) {
        store.Logger.Log("Init Apple Store");
        zave::initManager();
        store.ComsumeLocal();
    }
    return store;
}

void Store::Initialize(const std::vector<InitProduct>& products, const InitializeSucceed& succeed,
                       const Failed& failed) {
    Logger.Log("Initialize Products");
    // The list and the callbacks are set before the query, since the answer's handler matches
    // against the one and calls the other.
    InitProducts = products;
    InitializeSucceedCallFunc = succeed;
    InitializeFailedCallFunc = failed;
    Json::Array ids;
    for (const InitProduct& product : products) {
        Logger.Log("product index={0}, sku={1}", ids.size(), product.ProductID);
        ids.push_back(product.ProductID);
    }
    // The library takes the IDs as one JSON array, for example ["a","b"].
    zave::queryProductInfo(Json(ids).Write().c_str());
}

void Store::InitiatePurchase(int buyID, const PurchaseSucceed& succeed, const Failed& failed) {
    Logger.Log("InitiatePurchase buyID={0}", buyID);
    PurchaseSucceedCallFunc = succeed;
    PurchaseFailedCallFunc = failed;
    if (PurchaseHandler.IsRunning()) return Logger.Log("InitiatePurchase Error: Purchasing now,please wait");
    auto product = std::ranges::find(AllProducts, buyID, &Product::BuyID);
    if (product == AllProducts.end())
        return failed(ResultCode::CODE_PRODUCT_NOTFOUND, "not found the buyID=" + std::to_string(buyID));
    // Receipts still kept are sent again before a new payment begins.
    ComsumeLocal();
    PurchaseHandler.Start(
        **product,
        [this](const NetHelper::Order& order) {
            // The order is kept before the library is asked to charge, so that ToConsume can find
            // it when the receipt comes, even after a restart.
            ConsumeHandler.KeepOrder(PurchaseHandler.Bought().ProductID, order.order);
            zave::purchaseProductID(PurchaseHandler.Bought().ProductID.c_str());
            // From here on, details sent with a receipt carry killapp "0" instead of "1".
            ConsumeHandler.IsKill = false;
        },
        [this](OrderError error) {
            // The step is ended before the callback runs, so the caller isn't told of a failure
            // while the purchase still counts as running.
            PurchaseHandler.Stop();
            PurchaseFailedCallFunc(error, "Get order failed when purchasing");
        });
}

void Store::InitiateRestore(const RestoreSucceed& succeed, const Failed& failed) {
    Logger.Log("InitiateRestore");
    RestoreSucceedCallFunc = succeed;
    RestoreFailedCallFunc = failed;
    zave::restoreCompletedProducts();
}

void Store::SetBirthInfo(const Product& product, const std::string& area) const {
    Logger.Log("SetBirthInfo product={0}, area={1}", product.ProductID, area);
    NetHelper::SetBirthInfo(area, product.CurrencySymbol);
}

void Store::OnQueryProductInfosWithSuccess(std::string message) {
    Products found;
    for (const auto& [id, told] : Read(message).Members()) {
        DetailItem detail;
        Engine::ReadValue(told, detail);
        // Several buy IDs may share one store product. If 7 and 9 both name "gold", its single
        // detail yields two products. A detail that was not asked for yields none.
        for (const InitProduct& wanted : InitProducts) {
            if (wanted.ProductID != detail.productID) continue;
            auto product = Describe(wanted.BuyID, detail);
            Logger.Log("detail: productID={0}, title={1}, priceString={2}, currencyCode={3}",
                       product->ProductID, product->Title, product->PriceString, product->ISOCurrencyCode);
            found.push_back(product);
        }
    }
    Logger.Log("OnGetSkuDetailsSucceed Finish length={0}", found.size());
    // The new list replaces the old one whole. ConsumeHandler gets it before the callback, so it
    // is ready for whatever the callback starts.
    AllProducts = found;
    ConsumeHandler.SetProducts(AllProducts);
    if (InitializeSucceedCallFunc) InitializeSucceedCallFunc(AllProducts);
}

void Store::OnQueryProductInfosWithFailed(std::string message) {
    Json failure = Read(message);
    // A code that is no number becomes -1, which CodeOf turns into CODE_QUREY_ERROR.
    int nativeCode = Engine::ParseNumber<int>(failure["code"].ToText()).value_or(-1);
    ResultCode code = CodeOf(nativeCode);
    std::string text = LogText("OnGetDetailInfoFailed:  nativeCode={0}, vesselCode={1}, errorMsg={2} ",
                               nativeCode, static_cast<int>(code), failure["error"].ToText());
    Logger.Log(text);
    if (InitializeFailedCallFunc) InitializeFailedCallFunc(code, text);
}

void Store::OnQuerySingleProductInfoWithSuccess(std::string message) {
    ConsumeHandler.OnDetails(Engine::ReadJson<DetailItem>(message));
}
// A failure has to be passed on too: it sends the waiting receipt without details and moves the
// queue to the next one.
void Store::OnQuerySingleProductInfosWithFailed(std::string) { ConsumeHandler.OnDetails(std::nullopt); }

bool Store::IsPaying(const std::string& productID) const {
    return PurchaseHandler.IsPaying() && PurchaseHandler.Bought().ProductID == productID;
}

// It may be a payment from before the last start, or one that a parent approved since. Its receipt counts,
// though nobody waits for it.
void Store::OnDidPurchaseSucceedCallFunc(std::string message) {
    Json payment = Read(message);
    const std::string& productID = payment["productID"].ToText();
    // The receipt is kept first, before anything depends on a waiting purchase. A repeated receipt
    // or one for another product ends at the next line without a callback.
    bool isNew = ConsumeHandler.ToConsume(productID, payment["receipt"].ToText());
    if (!isNew || !IsPaying(productID)) return;
    PurchaseHandler.Stop();
    if (PurchaseSucceedCallFunc) PurchaseSucceedCallFunc();
}

void Store::OnDidPurchaseFailedCallFunc(std::string message) {
    Json failure = Read(message);
    const std::string &productID = failure["productID"].ToText(), &error = failure["error"].ToText();
    Logger.Log("OnDidPurchaseFailedCallFunc productID={0}, error={1}", productID, error);
    if (!IsPaying(productID)) return;
    if (error == zave::waitsForApproval) {
        // The kept order is not cancelled here, because the receipt may still come once the
        // payment is approved. The other failures below do cancel it.
        PurchaseHandler.LetGo();
        return PurchaseFailedCallFunc(ResultCode::CODE_PRODUCT_DEFERRED, error);
    }
    PurchaseHandler.Stop();
    ConsumeHandler.CancelOrder(productID);
    PurchaseFailedCallFunc(ResultCode::CODE_PRODUCT_ERROR, error);
}

void Store::OnDidRestoreSucceedCallFunc(std::string message) {
    Logger.Log("OnDidRestoreSucceedCallFunc");
    std::map<std::string, std::string> info;
    // Restored receipts go to the callback alone, by product ID, and don't pass through
    // ConsumeHandler.
    for (const auto& [product, receipt] : Read(message).Members()) info[product] = receipt.ToText();
    if (RestoreSucceedCallFunc) RestoreSucceedCallFunc(info);
}

void Store::OnDidRestoreFailedCallFunc(std::string message) {
    Logger.Log("{0}", message);
    if (RestoreFailedCallFunc) RestoreFailedCallFunc(ResultCode::CODE_QUREY_ERROR, message);
}

}  // namespace BKPublic::Purchasing::Apple
