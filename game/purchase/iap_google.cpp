/*
 * Sells through Google Play. Open hooks four events of the store object to this adapter, and once
 * the service is initialized the product list is sent to it in batches. The answers go to
 * StoreProducts, which hands them to the scripts. A purchase raises a flag, and the first result
 * takes it down and is told as an IAPErrorCode. A service that isn't initialized, or prices that
 * are missing, lead to OpenAgain.
 */
#include "game/purchase/iap_google.h"

#include "frame/base/log.h"
#include "game/purchase/product_list.h"
#include "game/purchase/store_accounts.h"

using namespace BKPublic::Purchasing;

namespace DAvevorizi {

void IAPGoogle::Open() {
    // KnowsProducts has to be asked first: on the first call m_IAPCore isn't set yet, and products
    // can only have come through it.
    if (KnowsProducts() && m_IAPCore->IsInitFinished()) {  // Only some prices are missing.
        StartRoutine(AskForProducts());
        return;
    }
    m_IAPCore = GooglePlay::Store::Open(storeAccounts->googlePlayKey);
    m_IAPCore->OnInitializeSucceed = {this, &IAPGoogle::OnInitializeSucceed};
    m_IAPCore->OnInitProductSucceed = {this, &IAPGoogle::OnProducts};
    m_IAPCore->OnPurchaseSucceed = {this, &IAPGoogle::OnPurchaseSucceed};
    m_IAPCore->OnResultCode = {this, &IAPGoogle::OnResultCode};
}

void IAPGoogle::SDKPurchase(int productId, bool) {
    if (!m_IAPCore->IsInitFinished()) return DoPurchaseCallbackEvent(IAPErrorCode::SDK_UnInit);
    isWaitPurchaseCallback = true;
    m_IAPCore->InitiatePurchase(productId);
}

void IAPGoogle::OnInitializeSucceed() {
    Log::Info("------------------ Google Pay InitializedSucced ------------------");
    StartRoutine(AskForProducts());
    ResetSoon();  // Somebody may have been paying when the service failed.
}

// The service takes few products at a time.
Engine::Routine IAPGoogle::AskForProducts() {
    constexpr std::size_t most = 11;
    auto products = ProductList("google").Read<BKPublic::Purchasing::ProductType>();
    for (std::size_t first = 0; first < products.size(); first += most) {
        auto begin = products.begin() + static_cast<std::ptrdiff_t>(first);
        // With 25 products the batches hold 11, 11 and 3; the minimum keeps the last one within
        // the list.
        auto count = std::min(most, products.size() - first);
        m_IAPCore->Initialize({begin, begin + static_cast<std::ptrdiff_t>(count)});
        co_await Engine::NextFrame{};
    }
}

void IAPGoogle::OnPurchaseSucceed(int buyID) {
    Log::Info(Engine::Format("Google Pay OnPurchaseSucceed = {0}", buyID));
    // Taken down so that a result code that comes after the payment isn't told as a second answer.
    isWaitPurchaseCallback = false;
    DoPurchaseCallbackEvent(IAPErrorCode::None);
    ResetSoon();
}

// The purchase before may still be unreported, however this one ended. Missing prices end none.
void IAPGoogle::OnResultCode(const GooglePlay::Result& code) {
    bool lacksPrices = code == GooglePlay::Result(GooglePlay::ResultCode::CODE_ERROR_GET_UNKNOWN);
    if (lacksPrices || !m_IAPCore->IsInitFinished()) OpenAgain();
    if (code != GooglePlay::Result(GooglePlay::ResultCode::CODE_OPEN_SDK)) ResetSoon();
    // Missing prices return before the exchange, so they leave the flag up for the purchase that
    // still waits.
    if (lacksPrices || !std::exchange(isWaitPurchaseCallback, false)) return;
    if (auto* refusal = std::get_if<OrderError>(&code)) return DoPurchaseOrderError(*refusal);
    auto own = std::get<GooglePlay::ResultCode>(code);
    if (own == GooglePlay::ResultCode::CODE_OPEN_SDK) return DoPurchaseCallbackEvent(IAPErrorCode::SDK_Open);
    Engine::Log::Error(Engine::Format("google 充值错误码的特殊处理：{0}", static_cast<int>(own)));
    DoUndefineErrorCodeCallback(static_cast<int>(own));
}

}  // namespace DAvevorizi
