/*
 * Sells through the HuaWei store, a shared instance that is given its callbacks with each call.
 * Open asks whether the environment is ready; after that the product list is grouped by kind,
 * earlier purchases are consumed and prices are queried kind by kind. A failure that the player
 * can resolve waits for the next InitProducts, while other failures go to OpenAgain. Results of a
 * purchase reach the scripts as IAPErrorCodes.
 */
#include "game/purchase/iap_hua_wei.h"

#include <utility>

#include "frame/base/log.h"
#include "game/purchase/product_list.h"

using namespace BKPublic::Purchasing;

namespace DAvevorizi {
namespace {

// The result holds one of several enums; visit casts whichever it is, so callers needn't tell them
// apart to log a number.
int Number(const HuaWei::Result& code) {
    return std::visit([](auto value) { return static_cast<int>(value); }, code);
}

std::string Name(HuaWei::PriceType type) { return std::string(Engine::EnumName(type)); }

}  // namespace

void IAPHuaWei::Open() {
    if (KnowsProducts()) return AskForProducts();  // Only some prices are missing.
    Log::Info("================= Init IAPHuaWei ======================");
    HuaWei::Store::ShareInstance().GetEnvIsReady({this, &IAPHuaWei::OnGetEnvSuccess},
                                                 {this, &IAPHuaWei::OnGetEnvFailed});
}

void IAPHuaWei::InitProducts(const OnInitProductCallback& action) {
    // The callback is kept before Open runs, so that an answer which Open brings about finds it.
    StoreProducts::InitProducts(action);
    // The exchange lowers needsPlayer, so one failure leads to one Open from here, however often
    // products are asked for.
    if (std::exchange(needsPlayer, false)) Open();
}

void IAPHuaWei::Reset() {
    // Consuming goes by kind, not by product, so the products themselves aren't used; with no
    // kinds yet there is nothing to do.
    for (const auto& [type, products] : initProducts) {
        Log::Info("IAPHuaWei Reset ToConsume: " + Name(type));
        HuaWei::Store::ShareInstance().ToConsume(type, false);
    }
}

void IAPHuaWei::OnGetEnvSuccess() {
    Log::Info("IAPHuaWei OnGetEnvSuccess");
    // Open may succeed more than once. Without this check each success would append every product
    // to its kind again.
    if (initProducts.Count() == 0)
        for (const InitProduct& product : ProductList("huawei").Read<HuaWei::PriceType>())
            initProducts[product.ProductType].push_back(product);
    Reset();
    AskForProducts();
}

void IAPHuaWei::AskForProducts() {
    for (const auto& [type, products] : initProducts) {
        Log::Info(Engine::Format("IAPHuaWei 请求商品信息,类型：{0} 数量：{1}", Name(type), products.size()));
        HuaWei::Store::ShareInstance().QueryProducts(products, type, {this, &IAPHuaWei::OnQuerySucceed},
                                                     {this, &IAPHuaWei::OnQueryFailed});
    }
}

void IAPHuaWei::OnGetEnvFailed(const Result& code, bool hasResolution, const std::string& message) {
    Log::Error(Engine::Format("HuaWei OnGetEnvFailed: code={0}, bool={1}, msg={2}", Number(code),
                              hasResolution, message));
    // The service asks the player for what he can resolve, and again only when he wants to buy there.
    needsPlayer = hasResolution;
    if (!hasResolution) OpenAgain();
}

// The service tells of one kind at a time.
void IAPHuaWei::OnQuerySucceed(const Products&) {
    // The cache is handed on in place of the argument, because OnProducts replaces what it knew:
    // with the argument alone, the second kind would push out the first.
    OnProducts(HuaWei::Store::ShareInstance().GetCacheProduct());
}

void IAPHuaWei::OnQueryFailed(const Result& code, const std::string& message) {
    Log::Warning(Engine::Format("IAPHuaWei OnQueryFailed: code = {0}, msg = {1}", Number(code), message));
    // Only the store's own codes are logged as errors too; an order error stays a warning. Both
    // are tried again.
    if (std::holds_alternative<HuaWei::ResultCode>(code))
        Log::Error(Engine::Format("IAPHuaWei OnResultFailed: code = {0}, msg = {1}", Number(code), message));
    OpenAgain();
}

void IAPHuaWei::SDKPurchase(int productId, bool) {
    HuaWei::Store::ShareInstance().PurchaseProduct(productId, {this, &IAPHuaWei::OnPurchaseSucceed},
                                                   {this, &IAPHuaWei::OnPurchaseFailed},
                                                   {this, &IAPHuaWei::OnOpenSDK});
}

void IAPHuaWei::OnPurchaseSucceed(const std::string& productID) {
    Log::Info(Engine::Format("IAPHuaWei Buy {0} Succeed", productID));
    DoPurchaseCallbackEvent(IAPErrorCode::None);
}

void IAPHuaWei::OnPurchaseFailed(const Result& code, const std::string& prompt) {
    Log::Error(Engine::Format("IAPHuaWei OnPurchaseFailed: code = {0}, prompt = {1}", Number(code), prompt));
    // An order error has its own translation in the base. Any other code goes on as a bare number.
    if (auto* refusal = std::get_if<BKPublic::Purchasing::OrderError>(&code))
        return DoPurchaseOrderError(*refusal);
    DoUndefineErrorCodeCallback(Number(code));
}

void IAPHuaWei::OnOpenSDK() {
    Log::Info("----------- IAPHuaWei Open SDK ----------");
    DoPurchaseCallbackEvent(IAPErrorCode::SDK_Open);
}

}  // namespace DAvevorizi
