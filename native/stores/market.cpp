#include "native/stores/market.h"

#include <algorithm>
#include <random>

#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/scene/world.h"
#include "native/bridge/phone_thread.h"

namespace Stores {
namespace {

enum class PlayersAnswer { Pay, Cancel, Refuse, Silent };

struct PaymentProfile {
    struct Payment {
        PlayersAnswer answer = PlayersAnswer::Pay;
        float seconds = 0.1f, slow = 0, approval = 0, again = 0, silent = 0;

        void Fields(auto& io) {
            io("answer", answer);
            io("seconds", seconds);
            io("slow", slow);
            io("approval", approval);
            io("again", again);
            io("silent", silent);
        }
    };
    Payment payment;

    void Fields(auto& io) { io("payment", payment); }
};
const Engine::SettingsGroup<PaymentProfile> profile("device", Engine::Gaps::Allowed);

bool Happens(float chance) {
    std::random_device random;
    return std::bernoulli_distribution(chance)(random);
}

}  // namespace

bool Offline() { return Engine::Application::Network() == Engine::Reachability::None; }

// Half of the time passes before the money moves, half before the game hears of it.
void AskToPay(const Payment& payment, const std::function<void(Outcome, const Payment&)>& answered) {
    auto [answer, seconds, slow, approval, again, silent] = profile->payment;
    if (Offline()) answer = PlayersAnswer::Refuse;
    if (answer == PlayersAnswer::Silent || Happens(silent)) return;
    if (Happens(slow)) seconds += 4;  // The store is free again before, and the player buys something else.
    auto settle = [=, ledger = Ledger()] {
        Payment paid = payment;
        auto outcome = answer == PlayersAnswer::Cancel   ? Outcome::Canceled
                       : answer == PlayersAnswer::Refuse ? Outcome::Refused
                                                         : Outcome::Paid;
        if (outcome == Outcome::Paid) paid = ledger.Add(paid);
        Java::PhoneThread::Run([=] { answered(outcome, paid); }, seconds / 2);
        if (again > 0) Java::PhoneThread::Run([=] { answered(outcome, paid); }, seconds / 2 + again);
    };
    Java::PhoneThread::Run(settle, seconds / 2);
}

bool NeedsApproval() { return profile->payment.approval > 0; }

void AwaitApproval(const Payment& payment, const std::function<void(const Payment&)>& approved) {
    auto approve = [=, ledger = Ledger(), seconds = profile->payment.seconds] {
        ledger.Change(payment, Payment::State::Owned);
        Java::PhoneThread::Run([=] { approved(payment); }, seconds / 2);
    };
    Java::PhoneThread::Run(approve, profile->payment.approval);
}

void Tell(const std::string& object, const std::string& operation, const std::string& text) {
    Java::PhoneThread::Run([=] { Engine::World::PostMessage(object, operation, text); },
                           profile->payment.seconds / 2);
}
std::string Coded(int code, const std::string& message) {
    return Engine::Json(Engine::Json::Object{{"code", code}, {"msg", message}}).Write();
}

std::vector<Payment> Unconsumed(const std::string& store) {
    auto payments = Ledger().All();
    std::erase_if(payments, [&](const Payment& payment) {
        return payment.store != store ||
               (payment.state != Payment::State::Owned && payment.state != Payment::State::Pending);
    });
    return payments;
}

bool Owns(const std::string& store, const std::string& product) {
    return std::ranges::count(Unconsumed(store), product, &Payment::product) > 0;
}

bool UseUp(const std::string& store, const std::string& token) {
    for (const Payment& payment : Unconsumed(store)) {
        if (payment.token != token || payment.state != Payment::State::Owned) continue;
        Ledger().Change(payment, Payment::State::Consumed);
        return true;
    }
    return false;
}

}  // namespace Stores
