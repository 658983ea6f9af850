#include "native/stores/receipt.h"

#include "engine/base/crypto.h"
#include "engine/base/json.h"

using Engine::Json;

namespace Stores {

std::string ReceiptOf(const Payment& payment) {
    if (payment.store == "GooglePlay") {
        constexpr int paid = 0, pending = 4;
        Json data =
            Json::Object{{"productId", payment.product},
                         {"purchaseToken", payment.token},
                         {"purchaseState", payment.state == Payment::State::Pending ? pending : paid}};
        return Json(Json::Object{{"data", data.Write()}}).Write();
    }
    if (payment.store == "MyCard") {
        const auto dash = payment.order.find('-');
        return Json(Json::Object{{"ReturnCode", "1"},
                                 {"ReturnMsg", "OK"},
                                 {"PayResult", "3"},
                                 {"FacTradeSeq", payment.order.substr(0, dash)},
                                 {"Amount", payment.order.substr(dash + 1)},
                                 {"MyCardTradeNo", payment.token}})
            .Write();
    }
    return Engine::ToBase64(payment.product + ' ' + payment.token);
}

std::optional<Payment> PaymentOf(const Ledger& ledger, const std::string& store, const std::string& receipt) {
    for (const Payment& payment : ledger.All())
        if (payment.store == store && ReceiptOf(payment) == receipt) return payment;
    return std::nullopt;
}

}  // namespace Stores
