/*
 * Sells through MyCard, with prices from the game's own list. Open makes the store and gives it
 * those prices; InitProducts reads them again, adds the currency and answers at once. The result
 * of a purchase is translated by DoStoreResult, and a success also leads to ResetSoon.
 */
#include "game/purchase/iap_my_card.h"

#include "frame/base/log.h"
#include "game/purchase/product_list.h"
#include "kit/purchase/error_prompt.h"

using namespace BKPublic::Purchasing;

namespace DAvevorizi {

// Cards pay also for what isn't in the list: the server knows its price.
void IAPMyCard::Open() {
    store = MyCard::Store::Open();
    // ProductList throws if the list is missing or a line can't be read. Caught here, the error
    // leaves the store open, only without prices.
    try {
        store->SetProducts(ProductList("mycard").ReadPrices());
    } catch (const Engine::Error& error) {
        Log::Error("[MyCard] {0}", error.what());
    }
}

void IAPMyCard::InitProducts(const OnInitProductCallback& action) {
    auto products = ProductList("mycard").ReadPrices();
    // The products are shared pointers, so what is set here reaches both the store and the
    // callback.
    for (const auto& product : products) {
        product->ISOCurrencyCode = "TWD";
        product->CurrencySymbol = "NT$";
        product->PriceString = "NT$ " + product->Price.ToText();
    }
    store->SetProducts(products);
    action(products);
}

void IAPMyCard::SDKPurchase(int productId, bool isTestMode) {
    store->InitiatePurchase(productId, isTestMode, {this, &IAPMyCard::OnPurchaseResult});
}

void IAPMyCard::OnPurchaseResult(const MyCard::Result& code, const std::string& text) {
    auto [number, prompt] = std::visit(
        [](auto value) {
            return std::pair(static_cast<int>(value),
                             BKPublic::Purchasing::ErrorPrompt::Instance()->Get(value));
        },
        code);
    Log::Error(Engine::Format("----[MyCard] OnPurchaseResult resultCode={0}, msg={1}, prompt={2}----", number,
                              text, prompt.empty() ? text : prompt));
    // A code that isn't in the table is told as SDK_Unknown; an order error never gets as far as
    // the table.
    DoStoreResult(code,
                  {{MyCard::Code::Succeed, IAPErrorCode::None},
                   {MyCard::Code::Failed, IAPErrorCode::SDK_Failed},
                   {MyCard::Code::Cancel, IAPErrorCode::SDK_Cancel},
                   {MyCard::Code::OpenSDK, IAPErrorCode::SDK_Open}},
                  IAPErrorCode::SDK_Unknown);
    if (code == MyCard::Result(MyCard::Code::Succeed)) ResetSoon();
}

}  // namespace DAvevorizi
