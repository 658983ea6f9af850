#include "native/stores/zave.h"

#include <algorithm>

#include "engine/device/device_facts.h"
#include "engine/scene/world.h"
#include "native/stores/market.h"
#include "native/stores/receipt.h"

using Engine::Json;
using namespace Stores;

namespace zave {
namespace {

constexpr const char* listener = "AppleStoreIAPListener";
constexpr const char* purchaseFailed = "OnDidPurchaseFailedCallFunc";
const std::string store = "AppleAppStore";

enum ErrorCode { InvalidProduct = 0, NetworkUnreachable = 3 };

void Answer(const std::string& operation, const Json& message) { Tell(listener, operation, message.Write()); }

Json Describe(const Article& article) {
    return Json::Object{{"productID", article.id},
                        {"title", article.title},
                        {"price", article.price},
                        {"currencyCode", article.currency},
                        {"description", article.description},
                        {"localizedCurrencyCode", article.currency},
                        {"countryCode", article.country},
                        {"currencySymbol", article.symbol},
                        {"language", Engine::DeviceFacts::Read().locale},
                        {"identifier", article.country}};
}
Json Failure(int code, const std::string& error) {
    return Json::Object{{"error", error}, {"code", std::to_string(code)}};
}
Json Unpaid(const std::string& productID, const std::string& error) {
    return Json::Object{{"productID", productID}, {"error", error}};
}
void TellBought(const Payment& payment) {
    Json message = Json::Object{{"productID", payment.product}, {"receipt", ReceiptOf(payment)}};
    Engine::World::PostMessage(listener, "OnDidPurchaseSucceedCallFunc", message.Write());
}

}  // namespace

void initManager() {
    for (const Payment& unfinished : Unconsumed(store))
        if (unfinished.state == Payment::State::Owned)
            TellBought(unfinished);
        else
            AwaitApproval(unfinished, &TellBought);
}

void queryProductInfo(const char* productIDs) {
    constexpr const char* failed = "OnQueryProductInfosWithFailed";
    if (Offline()) return Answer(failed, Failure(NetworkUnreachable, "there is no network"));
    auto ids = Json::Parse(productIDs);
    if (!ids || !ids->IsArray()) return Answer(failed, Failure(InvalidProduct, "this is no list"));
    Json::Object found;
    for (const Json& id : ids->Items())
        if (auto article = Article::Find(id.ToText())) found.emplace_back(article->id, Describe(*article));
    Answer("OnQueryProductInfosWithSuccess", found);
}

void querySingleProductInfo(const char* productID) {
    constexpr const char* failed = "OnQuerySingleProductInfosWithFailed";
    auto article = Article::Find(productID);
    if (Offline())
        Answer(failed, Failure(NetworkUnreachable, "there is no network"));
    else if (!article)
        Answer(failed, Failure(InvalidProduct, "nobody sells it"));
    else
        Answer("OnQuerySingleProductInfoWithSuccess", Describe(*article));
}

void purchaseProductID(const char* productID) {
    if (!Article::Find(productID)) return Answer(purchaseFailed, Unpaid(productID, "nobody sells it"));
    if (NeedsApproval() && !Offline()) {
        Answer(purchaseFailed, Unpaid(productID, waitsForApproval));
        return AwaitApproval(
            Ledger().Add({.store = store, .product = productID, .state = Payment::State::Pending}),
            &TellBought);
    }
    AskToPay({.store = store, .product = productID}, [](Outcome outcome, const Payment& payment) {
        if (outcome == Outcome::Paid) return TellBought(payment);
        Json failure = Unpaid(payment.product, outcome == Outcome::Canceled ? "canceled" : "refused");
        Engine::World::PostMessage(listener, purchaseFailed, failure.Write());
    });
}

void finishPurchase(const char* receipt) {
    if (auto payment = PaymentOf(Ledger(), store, receipt)) UseUp(store, payment->token);
}

void restoreCompletedProducts() {
    if (Offline()) return Tell(listener, "OnDidRestoreFailedCallFunc", "there is no network");
    Json::Object receipts;
    for (const Payment& payment : Ledger().All())
        if (payment.store == store && payment.state != Payment::State::Refunded)
            receipts.emplace_back(payment.product, ReceiptOf(payment));
    Answer("OnDidRestoreSucceedCallFunc", receipts);
}

}  // namespace zave
