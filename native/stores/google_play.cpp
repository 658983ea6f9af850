#include "engine/scene/world.h"
#include "native/bridge/java.h"
#include "native/stores/market.h"
#include "native/stores/receipt.h"

using Engine::Json;

namespace Stores::GooglePlay {
namespace {

constexpr const char* listener = "GooglePlayIAPListener";
const std::string store = "GooglePlay";

enum BillingCode {
    UserCanceled = 1,
    ServiceUnavailable = 2,
    BillingUnavailable = 3,
    ItemUnavailable = 4,
    Failed = 6,
    ItemAlreadyOwned = 7
};

std::string List(const Json::Array& items) { return Json(Json::Object{{"list", items}}).Write(); }

Json Describe(const Payment& payment) {
    return Json::Object{{"sku", payment.product},
                        {"order", payment.order},
                        {"token", payment.token},
                        {"receipt", ReceiptOf(payment)}};
}

void GetDetails(const Java::TextList& skus) {
    if (Offline())
        return Tell(listener, "OnGetDetailsError", Coded(ServiceUnavailable, "there is no network"));
    Json::Array details;
    for (const std::string& sku : skus)
        if (auto article = Article::Find(sku))
            details.push_back(Json::Object{{"sku", sku},
                                           {"title", article->title},
                                           {"price", article->PriceText()},
                                           {"price_currency_code", article->currency},
                                           {"description", article->description},
                                           {"price_amount_micros", std::to_string(article->Micros())}});
    Tell(listener, "OnGetDetailsSucceed", List(details));
}

void BuyOne(const std::string& sku, const std::string& order) {
    if (!Article::Find(sku))
        return Tell(listener, "OnBuyError", Coded(ItemUnavailable, "nobody sells " + sku));
    if (Owns(store, sku))
        return Tell(listener, "OnBuyError", Coded(ItemAlreadyOwned, sku + " isn't used up"));
    Tell(listener, "OnOpenSdk", Coded(0, ""));
    AskToPay({.store = store, .product = sku, .order = order}, [](Outcome outcome, const Payment& payment) {
        if (outcome == Outcome::Paid)
            Engine::World::PostMessage(listener, "OnBuySucceed", Describe(payment).Write());
        else if (outcome == Outcome::Canceled)
            Engine::World::PostMessage(listener, "OnBuyCanceled", Coded(UserCanceled, ""));
        else
            Engine::World::PostMessage(listener, "OnBuyError", Coded(Failed, "the payment was refused"));
    });
}

void QueryAll() {
    Json::Array owned;
    for (const Payment& payment : Unconsumed(store)) owned.push_back(Describe(payment));
    Tell(listener, "OnQueryCallback", List(owned));
}

void Consume(const Java::TextList& skus, const Java::TextList& tokens) {
    Json::Array succeed, failed;
    for (std::size_t i = 0; i < skus.size(); ++i)
        (UseUp(store, tokens.at(i)) ? succeed : failed)
            .push_back(Json::Object{{"sku", skus[i]}, {"token", tokens[i]}});
    Tell(listener, "OnConsumeResult", Json(Json::Object{{"failed", failed}, {"succeed", succeed}}).Write());
}

}  // namespace

void Register() {
    const std::string name = "com.brasko.vessel.googleplay.GoogleIAPForVessel";
    const Java::Methods methods{
        {"GetDetails", &GetDetails}, {"BuyOne", &BuyOne}, {"QueryAll", &QueryAll}, {"Consume", &Consume}};
    Java::Register(name, {{"New", [=](const std::string& publicKey) {
                               if (publicKey.empty())
                                   Tell(listener, "OnInitError",
                                        Coded(BillingUnavailable, "there is no key"));
                               else
                                   Tell(listener, "OnInitSucceed", "");
                               return Java::Object(name, methods);
                           }}});
}

}  // namespace Stores::GooglePlay
