#include "engine/scene/world.h"
#include "native/bridge/java.h"
#include "native/stores/market.h"
#include "native/stores/receipt.h"

using Engine::Json;

namespace Stores::HuaWei {
namespace {

constexpr const char* listener = "HuaWeiIAPListener";
const std::string store = "HuaWei";

// What a message is about. Its text is often JSON itself.
enum Notice {
    Ready = 10100,
    Consumed = 10300,
    Products = 10400,
    Bought = 10500,
    Purchases = 10600,
    History = 10700,
    ConsumeFailed = 20300,
    ProductsFailed = 20400,
    BuyFailed = 20500,
    ScreenOpened = 30100,
};
enum OrderState {
    Failed = -1,
    NetworkError = 30005,
    NoSuchProduct = 40001,
    Canceled = 60000,
    ProductOwned = 60051,
    ProductNotOwned = 60052
};

void Report(Notice notice, const std::string& about) {
    Tell(listener, "OnResultCallback", Coded(notice, about));
}
void ReportList(Notice notice, const Json::Array& items) {
    Report(notice, Json(Json::Object{{"list", items}}).Write());
}

Json Describe(const Payment& payment) {
    return Json::Object{{"product_id", payment.product}, {"price_type", payment.kind},
                        {"payload", payment.order},      {"data", payment.token},
                        {"receipt", ReceiptOf(payment)}, {"is_sub_valid", false}};
}

void QueryProducts(const Java::TextList& ids, int priceType) {
    if (Offline()) return Report(ProductsFailed, Coded(NetworkError, "there is no network"));
    Json::Array details;
    for (const std::string& id : ids)
        if (auto article = Article::Find(id))
            details.push_back(Json::Object{{"product_id", id},
                                           {"price_type", priceType},
                                           {"price", article->PriceText()},
                                           {"micro_price", article->Micros()},
                                           {"currency", article->currency},
                                           {"name", article->title},
                                           {"desc", article->description}});
    ReportList(Products, details);
}

void PurchaseProduct(const std::string& id, int priceType, const std::string& payload) {
    if (!Article::Find(id)) return Report(BuyFailed, Coded(NoSuchProduct, "nobody sells " + id));
    if (Owns(store, id)) return Report(BuyFailed, Coded(ProductOwned, id + " isn't used up"));
    Report(ScreenOpened, "");
    AskToPay({.store = store, .product = id, .kind = priceType, .order = payload},
             [](Outcome outcome, const Payment& payment) {
                 auto answer = outcome == Outcome::Paid ? Coded(Bought, Describe(payment).Write())
                               : outcome == Outcome::Canceled
                                   ? Coded(BuyFailed, Coded(Canceled, "the player changed their mind"))
                                   : Coded(BuyFailed, Coded(Failed, "the payment was refused"));
                 Engine::World::PostMessage(listener, "OnResultCallback", answer);
             });
}

void ObtainPurchases(int priceType) {
    Json::Array owned;
    for (const Payment& payment : Unconsumed(store))
        if (payment.kind == priceType && payment.state == Payment::State::Owned)
            owned.push_back(Describe(payment));
    ReportList(Purchases, owned);
}

void ObtainPurchaseRecord(int priceType) {
    Json::Array records;
    for (const Payment& payment : Ledger().All())
        if (payment.store == store && payment.kind == priceType) records.push_back(Describe(payment));
    ReportList(History, records);
}

void ConsumeProduct(const std::string& data) {
    if (UseUp(store, data))
        Report(Consumed, data);
    else
        Report(ConsumeFailed, Coded(ProductNotOwned, "there is nothing to use up"));
}

}  // namespace

void Register() {
    const std::string name = "com.brasko.vevoz.VEVoz";
    const Java::Methods methods{
        {"QueryIsReady", [] { Report(Ready, ""); }},     {"QueryProducts", &QueryProducts},
        {"PurchaseProduct", &PurchaseProduct},           {"ObtainPurchases", &ObtainPurchases},
        {"ObtainPurchaseRecord", &ObtainPurchaseRecord}, {"ConsumeProduct", &ConsumeProduct}};
    Java::Register(name, {{"New", [=] { return Java::Object(name, methods); }}});
}

}  // namespace Stores::HuaWei
