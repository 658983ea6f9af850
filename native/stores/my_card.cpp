#include "engine/scene/world.h"
#include "native/bridge/java.h"
#include "native/stores/market.h"
#include "native/stores/receipt.h"

namespace Stores::MyCard {

// The authorisation code names the order that the game's server has announced, and behind a "-" its price.
void Register() {
    auto start = [](const Java::Object& /*activity*/, const std::string& listener, bool sandbox,
                    const std::string& code) {
        if (sandbox != storeSettings->testPayments)
            return Tell(listener, "PayCompleted",
                        R"({"ReturnCode": "0", "ReturnMsg": "another environment has this payment"})");
        Tell(listener, "OnSDKOpened", "");
        AskToPay({.store = "MyCard", .order = code}, [=](Outcome outcome, const Payment& payment) {
            if (outcome == Outcome::Paid)
                Engine::World::PostMessage(listener, "PayCompleted", ReceiptOf(payment));
            else if (outcome == Outcome::Canceled)
                Engine::World::PostMessage(listener, "PayCancel", "");
            else
                Engine::World::PostMessage(listener, "PayCompleted",
                                           R"({"ReturnCode": "0", "ReturnMsg": "refused"})");
        });
    };
    Java::Register("com.brasko.mycard.MyCardActivity", {{"StartPayment", start}});
}

}  // namespace Stores::MyCard
